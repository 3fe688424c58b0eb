/** A product line that somebody fills in. The key stays the line's own when others are removed. */
export interface OrderLine {
  key: string;
  product_id: string | null;
  qty: string;
}

/** How many of a product may be ordered. */
export const PIECES = { min: 1, decimals: 3 };

/** Begins at the time: lines that have waited for their owner to sign in again keep keys of their own. */
let lines = Date.now();
export const newOrderLine = (): OrderLine => ({ key: `line-${++lines}`, product_id: null, qty: '1' });
