import { type RecordPickerProps, SearchSelect } from '../../../../../common/office/choices/SearchSelect';
import type { Supplier } from '../../../../api/stock/purchasing';

interface SupplierSelectProps extends RecordPickerProps {
  suppliers: readonly Pick<Supplier, 'id' | 'name'>[];
}

export const SupplierSelect = ({ suppliers, ...select }: SupplierSelectProps) => (
  <SearchSelect {...select} data={suppliers.map(({ id, name }) => ({ value: id, label: name }))} />
);
