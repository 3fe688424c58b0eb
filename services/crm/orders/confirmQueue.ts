import { isoTime } from '../../core/days';
import { Refusal } from '../../core/refusal';
import { hasSamples, type Store, table } from '../../core/store';
import type { Member } from '../../people';
import { byId } from '../byId';
import { isCallPostponed } from '../inbox/followUps';
import { invoiceNo } from './orderRecord';
import { grandTotal, type Order, orders } from './orders';

interface QueueItem {
  id: number;
  order_id: number;
  assignee_user_id: number | null;
  enqueued_at: number;
}

const PRIORITIES = ['urgent', 'high', 'medium', 'low'] as const;

/** Confirmation calls before orders are shipped, initially for the latest orders in the queue. */
const queue = table((company): QueueItem[] =>
  company
    .get(orders)
    .all.filter(({ status_code, recycled }) => status_code === 'preorder' && !recycled)
    .slice(hasSamples(company) ? -14 : Number.POSITIVE_INFINITY)
    .map((order, index) => ({
      id: index + 1,
      order_id: order.id,
      assignee_user_id: index === 2 ? 3 : null,
      enqueued_at: order.placed_at,
    })),
);

export function queueConfirmationCall(company: Store, order: Order): void {
  const items = company.get(queue);
  if (items.some(({ order_id }) => order_id === order.id)) return;
  items.push({
    id: company.next('queueItem', items.at(-1)?.id),
    order_id: order.id,
    assignee_user_id: null,
    enqueued_at: order.placed_at,
  });
}

/**
 * Open calls, the most urgent first. Skips orders that were confirmed or cancelled in the meantime, and those on hold
 * until a later day.
 */
export function waitingCalls(company: Store) {
  const book = company.get(orders);
  return company
    .get(queue)
    .flatMap((item) => {
      const order = book.find(item.order_id);
      const waits = order?.workflow_code === 'raw' && order.status_code !== 'cancelled' && !order.recycled;
      return order && waits && !isCallPostponed(company, order.id)
        ? [{ item, order, rank: rankOf(order) }]
        : [];
    })
    .sort((one, other) => one.rank - other.rank || one.item.enqueued_at - other.item.enqueued_at);
}

/** The larger the order, the more urgent the call. */
function rankOf(order: Order): 0 | 1 | 2 | 3 {
  const total = grandTotal(order);
  return total >= 2500 ? 0 : total >= 1400 ? 1 : total >= 700 ? 2 : 3;
}

export const callJson = ({ item, order, rank }: ReturnType<typeof waitingCalls>[number]) => ({
  id: item.id,
  entity_type: 'order',
  entity_id: order.id,
  importance: PRIORITIES[rank],
  status: item.assignee_user_id === null ? 'waiting' : 'claimed',
  assignee_user_id: item.assignee_user_id,
  source: order.source || null,
  enqueued_at: isoTime(item.enqueued_at),
  order: { invoice_no: invoiceNo(order), ship_phone: order.receiver.phone },
});

export function claimNextCall(company: Store, user: Member) {
  const next = waitingCalls(company).find(({ item }) => item.assignee_user_id === null);
  if (!next) return null;
  next.item.assignee_user_id = user.user_id;
  return callJson(next);
}

export function releaseCall(company: Store, user: Member, id: number, complete: boolean): void {
  const items = company.get(queue);
  const item = byId(items, id, 'Queue item');
  if (item.assignee_user_id !== null && item.assignee_user_id !== user.user_id && user.role === 'agent') {
    throw new Refusal(409, 'A colleague is making this call.', 'claimed_by_other');
  }
  if (complete) items.splice(items.indexOf(item), 1);
  else item.assignee_user_id = null;
}
