import { Select, type SelectProps } from '@mantine/core';
import type { Supplier } from '../../../../api/stock/purchasing';

interface SupplierSelectProps extends Omit<SelectProps, 'data' | 'value' | 'onChange'> {
  suppliers: readonly Pick<Supplier, 'id' | 'name'>[];
  value: number | null;
  onChange: (id: number | null) => void;
}

export const SupplierSelect = ({ suppliers, value, onChange, ...select }: SupplierSelectProps) => (
  <Select
    searchable
    openOnFocus={false}
    allowDeselect={false}
    {...select}
    data={suppliers.map(({ id, name }) => ({ value: String(id), label: name }))}
    value={value === null ? null : String(value)}
    onChange={(id) => onChange(id === null ? null : Number(id))}
  />
);
