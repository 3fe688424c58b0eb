import { randomId } from '@mantine/hooks';
import type { ChatOrder } from '../../../api/threads';

export interface OrderLine {
  key: string;
  /** Product id; null if none is selected. */
  product: string | null;
  /** As typed; an empty string if the field is empty. */
  quantity: number | string;
}

export const emptyLine = (): OrderLine => ({ key: randomId(), product: null, quantity: 1 });

/** The items to send. Ignores lines without a product; the quantity is at least 1. */
export const orderItems = (lines: readonly Omit<OrderLine, 'key'>[]): ChatOrder['items'] =>
  lines.flatMap(({ product, quantity }) =>
    product ? [{ product_id: Number(product), qty: String(Math.max(1, Number(quantity) || 1)) }] : [],
  );
