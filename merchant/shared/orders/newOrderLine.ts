/** A product line that somebody fills in. The key stays the line's own when others are removed. */
export interface OrderLine {
  key: string;
  product_id: string | null;
  qty: number | string;
}

let lines = 0;
export const newOrderLine = (): OrderLine => ({ key: `line-${++lines}`, product_id: null, qty: 1 });
