import { Select, type SelectProps } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { stockQueries, type Warehouse } from '../../../api/stock/inventory';
import { useInventoryText } from './useInventoryText';

interface WarehouseSelectProps extends Omit<SelectProps, 'data' | 'value' | 'onChange'> {
  value: number | null;
  onChange: (id: number | null) => void;
  /** Filters the options; by default, only active warehouses are offered. */
  offers?: (warehouse: Warehouse) => boolean;
}

const isActive = ({ active }: Warehouse) => active;

/** Options are labelled like "MAIN · Main warehouse". */
export function WarehouseSelect({ value, onChange, offers = isActive, ...select }: WarehouseSelectProps) {
  const { warehouseName, errorText } = useInventoryText();
  const { data, error, refetch } = useQuery(stockQueries.warehouses());
  return (
    <Select
      allowDeselect={false}
      error={error && !data ? errorText(error) : undefined}
      onDropdownOpen={() => error && void refetch()}
      {...select}
      data={(data ?? []).filter(offers).map(({ id, code, name_bn }) => ({
        value: String(id),
        label: `${code} · ${warehouseName(name_bn)}`,
      }))}
      value={value === null ? null : String(value)}
      onChange={(id) => onChange(id === null ? null : Number(id))}
    />
  );
}
