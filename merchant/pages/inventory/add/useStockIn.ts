import { useQueryClient } from '@tanstack/react-query';
import { currentOwner } from '../../../../common/calls/owner';
import { UnsureError } from '../../../../common/calls/sendOnce';
import type { Change } from '../../../../common/office/calls/defineChange';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { stockQueries } from '../../../api/stock/inventory';
import { type NewStockReceipt, stockChanges } from '../../../api/stock/stockChanges';
import { findItemByCode, type PickedItem } from '../shared/codeMatches';

const EMPTY_RECEIPT = {
  item: null as PickedItem | null,
  qty: '1.0000',
  unit_cost: '0.0000',
  note: '',
  /** Both only for items that are tracked by lot. */
  lot_no: '',
  expiry_date: '',
};

interface StockInInput extends Omit<NewStockReceipt, 'product_id' | 'variant_id'> {
  item: PickedItem | null;
}

/** Form to book received goods. Its state belongs to the page, so that it survives switching tabs. */
export function useStockIn() {
  const queryClient = useQueryClient();
  const { stockIn } = stockChanges;
  const change: Change<StockInInput, unknown> = {
    invalidates: stockIn.invalidates as () => [],
    async run({ item, ...goods }, options) {
      const startedBy = currentOwner();
      const found =
        item && item.productId === 0
          ? findItemByCode(await queryClient.ensureQueryData(stockQueries.products(item.label)), item.label)
          : item;
      // The user has switched companies meanwhile, and the goods would be booked in the new one.
      if (currentOwner() !== startedBy) throw new UnsureError();
      return stockIn.run(
        { product_id: found?.productId ?? 0, variant_id: found?.variantId ?? 0, ...goods },
        options,
      );
    },
  };
  return useRecordForm({
    record: EMPTY_RECEIPT,
    change,
    input: (_, { item, qty, unit_cost, note, lot_no, expiry_date }) => ({
      item,
      qty: qty.trim(),
      unit_cost: unit_cost.trim(),
      ...(note.trim() && { note: note.trim() }),
      ...(lot_no.trim() && { lot_no: lot_no.trim(), ...(expiry_date && { expiry_date }) }),
    }),
    keepForNext: [],
  });
}
