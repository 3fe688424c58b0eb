import { isValidAmount } from '../../../../../common/office/values/amounts';
import type { NewPurchaseOrder, PurchaseOrderDetail } from '../../../../api/stock/purchasing';
import { itemCode } from '../../../../shared/stock/itemCode';

export interface FormLine {
  key: number;
  item: { productId: number; variantId: number } | null;
  qty: string;
  cost: string;
  /** Of a line that the order already had: its item can be removed, not swapped. */
  fixedLabel?: string;
}

export interface OrderValues {
  supplier: number | null;
  /** YYYY-MM-DD, or empty. */
  date: string;
  note: string;
  lines: FormLine[];
}

export const emptyLine = (key: number): FormLine => ({ key, item: null, qty: '', cost: '' });
export const NEW_ORDER: OrderValues = { supplier: null, date: '', note: '', lines: [emptyLine(0)] };

export const valuesOf = (order: PurchaseOrderDetail): OrderValues => ({
  supplier: order.supplier_id,
  date: order.expected_date ?? '',
  note: order.note ?? '',
  lines: order.lines.map((line) => ({
    key: line.id,
    item: { productId: line.product_id, variantId: line.variant_id ?? 0 },
    qty: String(Number(line.qty_ordered)),
    cost: String(Number(line.unit_cost)),
    fixedLabel: itemCode(line),
  })),
});

const isWhole = ({ item, qty, cost }: FormLine) =>
  item !== null && isValidAmount(qty) && Number(qty) > 0 && isValidAmount(cost);

export const isReady = ({ supplier, lines }: OrderValues, locked: boolean) =>
  supplier !== null && (locked || (lines.length > 0 && lines.every(isWhole)));

export const sentLines = (lines: readonly FormLine[]): NewPurchaseOrder['lines'] =>
  lines.flatMap(({ item, qty, cost }) =>
    item
      ? [{ product_id: item.productId, variant_id: item.variantId, qty: qty.trim(), unit_cost: cost.trim() }]
      : [],
  );

/** What is sent of an order that is there already. */
export const changedFields = ({ supplier, date, note, lines }: OrderValues, locked: boolean) => ({
  expected_date: date || null,
  note: note.trim() || null,
  ...(!locked && supplier !== null && { supplier_id: supplier, lines: sentLines(lines) }),
});
