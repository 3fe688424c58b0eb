import { newId } from '../../../../../common/values/newId';
import type { ConversationOrder } from '../../../../api/inbox/conversations';

export interface InboxOrderLine {
  key: string;
  product_id: number | null;
  qty: string;
}

export const newInboxOrderLine = (key: string = newId()): InboxOrderLine => ({
  key,
  product_id: null,
  qty: '1',
});

/** Lines without a product are left out. An empty quantity means 1. */
export const toOrderItems = (lines: readonly InboxOrderLine[]): ConversationOrder['items'] =>
  lines.flatMap(({ product_id, qty }) =>
    product_id === null ? [] : [{ product_id, qty: String(qty || 1) }],
  );
