import { announceOrder } from '../../consumer/announce';
import { daysAgo, isoTime, readTime } from '../../core/days';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import type { Member } from '../../people';
import { completeHoldCall, scheduleFollowUp } from '../inbox/followUps';
import { HISTORY_DAYS } from '../sales/contacts';
import { advancedSettings } from '../settings/settings';
import { requireStock, stockBook } from '../stock/stockOrders';
import { permissionsOf } from '../userPermissions';
import { columnForStatus, columnOf, SUBBUCKET_OF_SOURCE, subbucketOf, type Workflow } from './columns';
import { invoiceNo } from './orderRecord';
import { type Order, type OrderEvent, orders } from './orders';
import { paymentsOf } from './payments';
import { checkTransition, statusOf, stockStageOf } from './statuses';

/** Who changes an order, through which channel, and why. `user` is null for automatic changes. */
export interface Change {
  user: Pick<Member, 'user_id'> | null;
  via: string;
  reason?: string | undefined;
}

/** Status history of an order, oldest first. Sample orders get theirs on first access. */
export function historyOf(order: Order): OrderEvent[] {
  order.events ??= sampleHistory(order);
  return order.events;
}

function sampleHistory(order: Order): OrderEvent[] {
  const first = order.began_incomplete ? 'incomplete' : 'preorder';
  const path = [first];
  if (order.workflow_code === 'approved' && order.status_code !== 'confirmed') path.push('confirmed');
  if (order.status_code !== path.at(-1)) path.push(order.status_code);
  const span = order.status_updated_at - order.placed_at;
  return path.map((to_code, index) => ({
    from_code: path[index - 1] ?? null,
    to_code,
    occurred_at: order.placed_at + (span * index) / Math.max(1, path.length - 1),
    reason: '',
    via: index === 0 ? 'order' : 'board',
    actor_user_id: index === 0 ? order.created_by : order.status_by,
  }));
}

export const historyJson = (order: Order) =>
  historyOf(order).map((event, index) => ({
    id: order.id * 100 + index,
    ...event,
    occurred_at: isoTime(event.occurred_at),
  }));

/** Refuses changes to orders of a month whose books are closed. */
export function checkBooksOpen(order: Order): void {
  if (order.placed_at < daysAgo(HISTORY_DAYS - 1)) {
    throw new Refusal(409, `${invoiceNo(order)} belongs to a month whose books are closed.`, 'books_closed');
  }
}

/** Sets the status of an order and moves it to the column of that status. */
export function setStatus(company: Store, order: Order, to: string, change: Change): void {
  const home = columnForStatus(company, to);
  place(company, order, to, home?.workflow_code ?? order.workflow_code, home?.column_key, change);
}

function place(
  company: Store,
  order: Order,
  status: string,
  workflow: Workflow,
  column: string | undefined,
  { user, via, reason = '' }: Change,
): void {
  const isConfirmed = statusOf(company, status).category === 'confirmed';
  if (isConfirmed) requireStock(company, order);
  const now = Date.now();
  historyOf(order).push({
    from_code: order.status_code,
    to_code: status,
    occurred_at: now,
    reason,
    via,
    actor_user_id: user?.user_id ?? null,
  });
  if (status === 'shift_again' && order.status_code !== status) {
    order.shift_again_source_status = order.status_code;
  }
  // Orders that return from packing keep the user who approved them.
  if (isConfirmed && order.workflow_code === 'raw') order.approved_by = user?.user_id ?? null;
  completeHoldCall(company, order.id);
  // Returned items are shipped again.
  if (stockStageOf(status) === 'reserved' && order.items.some(({ returned_qty }) => returned_qty > 0)) {
    order.items = order.items.map((line) => ({ ...line, returned_qty: 0 }));
  }
  // Restored from the recycle bin, where nobody would continue with it.
  order.recycled = false;
  order.status_code = status;
  order.workflow_code = workflow;
  order.workflow_column_key = column ?? order.workflow_column_key;
  order.incomplete_subbucket =
    order.workflow_column_key === 'incomplete'
      ? (order.incomplete_subbucket ?? SUBBUCKET_OF_SOURCE[order.source] ?? 'IC_pending')
      : null;
  order.status_updated_at = now;
  order.status_by = user?.user_id ?? null;
  if (company.platform) announceOrder(company.platform, company.tenantId, order, 'order_status');
}

/** Changes the status according to the company's transition rules. */
export function transitionOrder(
  company: Store,
  user: Member,
  order: Order,
  to: string,
  change: Omit<Change, 'user'>,
): void {
  checkBooksOpen(order);
  checkTransition(company, order.status_code, to, permissionsOf(user));
  setStatus(company, order, to, { ...change, user });
}

/** Changes the status regardless of the transition rules, for a given reason. */
export function overrideStatus(company: Store, user: Member, order: Order, to: string, reason: string): void {
  if (!reason.trim()) throw new Refusal(400, 'A reason is required.', 'missing_field');
  if (statusOf(company, to).category.startsWith('terminal')) {
    throw new Refusal(400, `An order cannot be forced to ${to}.`, 'terminal_status');
  }
  if (statusOf(company, order.status_code).category === 'terminal_success') {
    throw new Refusal(409, 'A delivered order cannot be forced to another status.', 'already_delivered');
  }
  checkBooksOpen(order);
  setStatus(company, order, to, { user, via: 'override', reason });
}

export interface Move {
  to_workflow_code: Workflow;
  to_column_key: string;
  incomplete_subbucket?: string | null | undefined;
  hold_until?: string | undefined;
  reason?: string | undefined;
}

/** Columns that a `shift_again` order may move to, besides the status it came from. */
const SHIFT_AGAIN_TARGETS = new Set(['approved', 'rti', 'rts', 'shipped']);

/** Moves an order to a column and gives it the column's status. */
export function moveOrder(company: Store, user: Member, order: Order, move: Move, via: string): void {
  checkBooksOpen(order);
  const column = columnOf(company, move.to_workflow_code, move.to_column_key);
  if (column.is_virtual || !column.active || !column.allow_manual_move) {
    throw new Refusal(400, `Orders cannot be moved to ${column.label_bn}.`, 'no_manual_move');
  }
  const subbucket = move.incomplete_subbucket;
  if (subbucket && column.column_key !== 'incomplete') {
    throw new Refusal(400, 'Only incomplete orders stand in a sub-bucket.', 'unknown_subbucket');
  }
  if (subbucket) subbucketOf(company, subbucket);

  const from = order.status_code;
  const to = column.maps_to_status_code ?? from;
  const sentOutAgain =
    from === 'shift_again' &&
    (SHIFT_AGAIN_TARGETS.has(column.column_key) || to === order.shift_again_source_status);
  if (to !== from && !sentOutAgain) checkTransition(company, from, to, permissionsOf(user));

  if (subbucket) order.incomplete_subbucket = subbucket;
  place(company, order, to, column.workflow_code, column.column_key, { user, via, reason: move.reason });
  if (move.hold_until) {
    scheduleFollowUp(company, {
      contact_id: order.contact_id,
      order_id: order.id,
      due_at: readTime(move.hold_until),
      reason: 'hold_follow_up',
      assignee_user: order.assigned_user ?? user.user_id,
    });
  }
}

export function recycleOrder(company: Store, order: Order): void {
  if (order.workflow_code !== 'raw') {
    throw new Refusal(409, 'Only orders of the order queue can be recycled.', 'not_in_queue');
  }
  if (order.recycled) throw new Refusal(409, 'This order is in the recycle bin already.', 'already_recycled');
  checkBooksOpen(order);
  completeHoldCall(company, order.id);
  order.recycled = true;
}

export function deleteOrder(company: Store, order: Order): void {
  const { order_delete_enabled } = company.get(advancedSettings).toggles;
  if (!order_delete_enabled) throw new Refusal(403, 'Deleting orders is switched off.', 'delete_disabled');
  if (order.workflow_code !== 'raw') {
    throw new Refusal(409, 'Only orders of the order queue can be deleted.', 'not_in_queue');
  }
  checkBooksOpen(order);
  // Updates the stock ledger before the order is gone, so that the items reserved for it are released.
  stockBook(company);
  // The payments remain, and can be matched with another order.
  for (const payment of paymentsOf(company, order.id)) payment.order_id = null;
  company.get(orders).remove(order);
}
