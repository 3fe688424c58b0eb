import { dayOf, weekdayOf } from '../../../common/values/days';
import { localTime, readTime, startOfDay } from '../../core/days';
import { type Store, sampleTable } from '../../core/store';
import { byId } from '../byId';
import { latestOrder, orders } from '../orders/orders';
import { contacts } from '../sales/contacts';

export const CALL_OUTCOMES = ['connected', 'no_answer', 'order_created', 'diverted', 'cancelled'] as const;

/** A task to call a customer again. */
interface FollowUp {
  id: number;
  contact_id: number;
  order_id: number | null;
  due_at: number;
  reason: string;
  status: 'open' | 'done';
  outcome: '' | (typeof CALL_OUTCOMES)[number];
  result_order_id: number | null;
  assignee_user: number | null;
  completed_at: number | null;
}

const HOUR = 3_600_000;
const DAY = 24 * HOUR;

/** Due hours from now (0: tonight), reason, assignee, outcome. */
const SAMPLES: [hours: number, reason: string, assignee: number, outcome?: FollowUp['outcome']][] = [
  [-50, 'upsell_post_delivery_d7', 3],
  [-26, 'upsell_courtesy_call', 1],
  [0, 'hold_follow_up', 3],
  [0, 'upsell_post_delivery_d15', 11],
  [30, 'upsell_courtesy_call', 1],
  [80, 'upsell_post_delivery_d30', 12],
  [-72, 'upsell_courtesy_call', 3, 'order_created'],
  [-75, 'upsell_post_delivery_d7', 3, 'connected'],
  [-98, 'upsell_courtesy_call', 11, 'no_answer'],
];

export const followUps = sampleTable((company): FollowUp[] => {
  const now = Date.now();
  const nextHour = Math.ceil(now / HOUR) * HOUR;
  return SAMPLES.map(([hours, reason, assignee_user, outcome = ''], index) => ({
    id: index + 1,
    contact_id: 40 + index,
    order_id: index % 3 ? lastOrderOf(company, 40 + index) : null,
    due_at: hours ? nextHour + hours * HOUR : startOfDay(now) + 23 * HOUR,
    reason,
    status: outcome ? 'done' : 'open',
    outcome,
    result_order_id: null,
    assignee_user,
    completed_at: outcome ? now + hours * HOUR : null,
  }));
});

const lastOrderOf = (company: Store, contactId: number) =>
  latestOrder(company.get(orders).byPhone(company.get(contacts).get(contactId).primary_phone ?? ''))?.id ??
  null;

export const followUpOf = (company: Store, id: number): FollowUp =>
  byId(company.get(followUps), id, 'Follow-up');

export function scheduleFollowUp(
  company: Store,
  fields: Pick<FollowUp, 'contact_id' | 'due_at' | 'reason' | 'assignee_user'> & { order_id?: number },
): FollowUp {
  const all = company.get(followUps);
  const created: FollowUp = {
    id: company.next('followUp', all.at(-1)?.id),
    order_id: null,
    status: 'open',
    outcome: '',
    result_order_id: null,
    completed_at: null,
    ...fields,
  };
  all.push(created);
  return created;
}

const isOfHold = ({ order_id, reason, status }: FollowUp, orderId: number) =>
  order_id === orderId && reason === 'hold_follow_up' && status === 'open';

/** Whether the order is on hold and its follow-up call is still ahead. */
export const isCallPostponed = (company: Store, orderId: number): boolean =>
  company.get(followUps).some((one) => isOfHold(one, orderId) && one.due_at > Date.now());

/** Completes the follow-up call of a hold, because the order has moved on. */
export function completeHoldCall(company: Store, orderId: number): void {
  for (const one of company.get(followUps)) {
    if (isOfHold(one, orderId)) Object.assign(one, { status: 'done', completed_at: Date.now() });
  }
}

export const followUpJson = ({ completed_at: _, ...followUp }: FollowUp) => ({
  ...followUp,
  due_at: localTime(followUp.due_at).replace(':00.000+', '+'),
});

/** Whether a due time matches the list's filter. Weeks begin on Saturday. */
export function isDue(dueAt: number, due: 'today' | 'tomorrow' | 'this_week' | 'overdue', now = Date.now()) {
  const today = startOfDay(now);
  const day = startOfDay(dueAt);
  if (due === 'today') return day === today;
  if (due === 'tomorrow') return day === today + DAY;
  if (due === 'overdue') return dueAt < today;
  const weekday = (weekdayOf(dayOf(now)) + 1) % 7;
  const saturday = today - weekday * DAY;
  return day >= saturday && day < saturday + 7 * DAY;
}

export function followUpDashboard(company: Store) {
  const open = company.get(followUps).filter(({ status }) => status === 'open');
  const due_today = open.filter(({ due_at }) => isDue(due_at, 'today')).length;
  const overdue = open.filter(({ due_at }) => isDue(due_at, 'overdue')).length;
  return {
    highlight: due_today + overdue > 0,
    button_label_bn: 'আজকের ফলোআপ',
    pending_open: open.length,
    due_today,
    overdue,
  };
}

/** Percentage of follow-up calls in a period that led to an order. */
export function bookingRate(company: Store, from?: string, to?: string) {
  const made = company
    .get(followUps)
    .filter(
      ({ completed_at }) =>
        completed_at !== null &&
        (!from || completed_at >= readTime(from)) &&
        (!to || completed_at <= readTime(to) + (to.includes('T') ? 0 : DAY - 1)),
    );
  const by_outcome: Record<string, number> = {};
  for (const { outcome } of made) by_outcome[outcome] = (by_outcome[outcome] ?? 0) + 1;
  const order_created = by_outcome.order_created ?? 0;
  return {
    report: 'Follow-up booking rate',
    completed_total: made.length,
    order_created,
    booking_rate_pct: made.length ? Math.round((order_created / made.length) * 1000) / 10 : 0,
    by_outcome,
  };
}
