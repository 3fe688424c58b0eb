import { isPlainDecimal } from '../../../../../common/office/values/amounts';
import type { NewPurchaseOrder, PurchaseOrderDetail } from '../../../../api/stock/purchasing';
import type { PickedItem } from '../../shared/codeMatches';
import { itemCode } from '../../shared/itemCode';

export interface FormLine {
  key: number;
  item: PickedItem | null;
  qty: string;
  cost: string;
}

/** Named as in the API, so that its errors are assigned to the fields. */
export interface OrderValues {
  supplier_id: number | null;
  /** YYYY-MM-DD, or empty. */
  expected_date: string;
  note: string;
  lines: FormLine[];
}

export const emptyLine = (key: number): FormLine => ({ key, item: null, qty: '', cost: '' });
export const NEW_ORDER: OrderValues = {
  supplier_id: null,
  expected_date: '',
  note: '',
  lines: [emptyLine(0)],
};

export const valuesOf = (order: PurchaseOrderDetail): OrderValues => ({
  supplier_id: order.supplier_id,
  expected_date: order.expected_date ?? '',
  note: order.note ?? '',
  lines: order.lines.map((line) => ({
    key: line.id,
    item: { productId: line.product_id, variantId: line.variant_id ?? 0, label: itemCode(line) },
    qty: String(Number(line.qty_ordered)),
    cost: String(Number(line.unit_cost)),
  })),
});

const isLineComplete = ({ item, qty, cost }: FormLine) =>
  item !== null && isPlainDecimal(qty) && Number(qty) > 0 && isPlainDecimal(cost);

export const isOrderComplete = ({ supplier_id, lines }: OrderValues, locked: boolean) =>
  supplier_id !== null && (locked || (lines.length > 0 && lines.every(isLineComplete)));

/** Total of the complete lines, rounded like the service does; empty if there are none. */
export function totalOf(lines: readonly FormLine[]): string {
  const complete = lines.filter(isLineComplete);
  const total = complete.reduce((sum, { qty, cost }) => sum + Number(qty) * Number(cost), 0);
  return complete.length > 0 ? total.toFixed(2) : '';
}

const toRequestLines = (lines: readonly FormLine[]): NewPurchaseOrder['lines'] =>
  lines.flatMap(({ item, qty, cost }) =>
    item
      ? [{ product_id: item.productId, variant_id: item.variantId, qty: qty.trim(), unit_cost: cost.trim() }]
      : [],
  );

export const toNewOrder = ({ supplier_id, expected_date, note, lines }: OrderValues): NewPurchaseOrder => ({
  supplier_id: Number(supplier_id),
  ...(expected_date && { expected_date }),
  ...(note.trim() && { note: note.trim() }),
  lines: toRequestLines(lines),
});

/** Request fields to update an existing order. */
export const toOrderUpdate = ({ supplier_id, expected_date, note, lines }: OrderValues, locked: boolean) => ({
  expected_date: expected_date || null,
  note: note.trim() || null,
  ...(!locked && supplier_id !== null && { supplier_id, lines: toRequestLines(lines) }),
});
