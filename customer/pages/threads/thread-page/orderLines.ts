import { randomId } from '@mantine/hooks';
import type { ChatOrder } from '../../../api/threads';

export interface OrderLine {
  key: string;
  /** The product's id; null while none is chosen. */
  product: string | null;
  /** As typed: an empty field is an empty text. */
  quantity: number | string;
}

export const emptyLine = (): OrderLine => ({ key: randomId(), product: null, quantity: 1 });

/** What a chat order asks for: lines without a product do not count, and nobody orders less than one. */
export const orderItems = (lines: readonly Omit<OrderLine, 'key'>[]): ChatOrder['items'] =>
  lines.flatMap(({ product, quantity }) =>
    product ? [{ product_id: Number(product), qty: String(Math.max(1, Number(quantity) || 1)) }] : [],
  );
