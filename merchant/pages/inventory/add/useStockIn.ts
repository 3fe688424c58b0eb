import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { stockChanges } from '../../../api/stock/stockChanges';
import type { PickedItem } from '../shared/InventoryProductPicker';

const NO_GOODS = {
  item: null as PickedItem | null,
  qty: '1.0000',
  unit_cost: '0.0000',
  note: '',
  /** Both only where the item is kept by lot. */
  lot_no: '',
  expiry_date: '',
};

/** The goods that are being booked. They belong to the page: what was typed stays while other tabs are open. */
export function useStockIn() {
  return useRecordForm({
    record: NO_GOODS,
    change: stockChanges.stockIn,
    input: (_, { item, qty, unit_cost, note, lot_no, expiry_date }) => ({
      product_id: item?.productId ?? 0,
      variant_id: item?.variantId ?? 0,
      qty: qty.trim(),
      unit_cost: unit_cost.trim(),
      ...(note.trim() && { note: note.trim() }),
      ...(lot_no.trim() && { lot_no: lot_no.trim(), ...(expiry_date && { expiry_date }) }),
    }),
    next: [],
  });
}
