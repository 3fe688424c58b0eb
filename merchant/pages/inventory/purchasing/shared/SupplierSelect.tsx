import { type RecordPickerProps, SearchedList } from '../../../../../common/office/choices/SearchedList';
import type { Supplier } from '../../../../api/stock/purchasing';

interface SupplierSelectProps extends RecordPickerProps {
  suppliers: readonly Pick<Supplier, 'id' | 'name'>[];
}

export const SupplierSelect = ({ suppliers, ...select }: SupplierSelectProps) => (
  <SearchedList {...select} data={suppliers.map(({ id, name }) => ({ value: id, label: name }))} />
);
