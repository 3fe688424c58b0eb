/** A line for a product in an order form. Its `key` doesn't change when other lines are removed. */
export interface OrderLine {
  key: string;
  product_id: string | null;
  qty: string;
}

/** The valid quantities of a product. */
export const QUANTITY_LIMITS = { min: 1, decimals: 3 };

/**
 * Starts at the current time, so that new keys differ from those of lines that were restored after signing in again.
 */
let lastKey = Date.now();
export const newOrderLine = (): OrderLine => ({ key: `line-${++lastKey}`, product_id: null, qty: '1' });
