import { z } from 'zod';
import { boundaryTime, daysAgo, isoTime } from '../../core/days';
import { flag, int, text } from '../../core/fields';
import { groupBy } from '../../core/groupBy';
import type { Store } from '../../core/store';
import type { Member } from '../../people';
import { followUpJson, followUps } from '../inbox/followUps';
import { orderJson, orderSummary } from '../orders/orderRecord';
import { findOrders, orderFilters } from '../orders/orderSearch';
import { isUpsell, latestOrder, type Order, orders } from '../orders/orders';
import { colleague } from '../staff/staff';
import { contacts } from './contacts';
import { contactAssignees, placements } from './salesBuckets';

const { source, placed_at_gte, placed_at_lte, status_updated_at_gte, status_updated_at_lte, q } =
  orderFilters;
const { ordering, show_duplicates, duplicates_scope } = orderFilters;

/** Query parameters of a bucket, the same for both boards. */
export const boardQuery = {
  bucket: text,
  page_size: int.optional(),
  cursor: text.optional(),
  assigned_user: z.union([z.literal('me'), int]).optional(),
  unassigned: flag.optional(),
  q,
  source,
  placed_at_gte,
  placed_at_lte,
  status_updated_at_gte,
  status_updated_at_lte,
  ordering,
  show_duplicates,
  duplicates_scope,
};

/** A contact on a sales board, with their latest order. */
interface SalesRow {
  /** The contact's id. */
  id: number;
  order: Order;
  delivered: number;
  /** Time of the latest order, if another one was delivered; null otherwise. */
  reordered_at: number | null;
  assignee: number | null;
}

const DELIVERED = new Set(['delivered', 'partial']);
const RETURNED = new Set(['returned', 'partial_return', 'rto']);
const ON_THE_WAY = new Set(['shipped', 'pending_return', 'shift_again', 'exchange', 'rto']);

/** Buckets that follow from the status of the contact's orders. */
function earnedBuckets({ order, delivered, reordered_at }: SalesRow, returned: number): string[] {
  const { status_code, began_incomplete } = order;
  const cancelled = status_code === 'cancelled';
  const memberships: Record<string, boolean> = {
    all_cancel_order: cancelled,
    incomplete_cancelled: cancelled && began_incomplete,
    all_courier: ON_THE_WAY.has(status_code),
    re_orders: reordered_at !== null,
    ordered: isUpsell(order),
    bad_customer: returned > delivered,
    good_customer: delivered >= 4 && returned === 0,
  };
  return Object.keys(memberships).filter((code) => memberships[code]);
}

/** Contacts on the boards, by the code of their bucket or data queue. */
export function salesBoard(company: Store): Map<string, SalesRow[]> {
  const placed = company.get(placements);
  const given = company.get(contactAssignees);
  const live = company.get(orders).all.filter(({ recycled }) => !recycled);
  const memberships: { code: string; row: SalesRow }[] = [];
  const customers = [...groupBy(live, ({ contact_id }) => contact_id)].map(([id, list]) => {
    const last = latestOrder(list) as Order;
    const delivered = list.filter(({ status_code }) => DELIVERED.has(status_code));
    const row: SalesRow = {
      id,
      order: last,
      delivered: delivered.length,
      reordered_at: delivered.some((one) => one !== last) ? last.placed_at : null,
      assignee: given.has(id) ? (given.get(id) ?? null) : last.assigned_user,
    };
    const place = placed.get(id);
    const returned = list.filter(({ status_code }) => RETURNED.has(status_code)).length;
    for (const code of place ? [place] : earnedBuckets(row, returned)) memberships.push({ code, row });
    return row;
  });
  for (const row of customers.sort((one, other) => other.delivered - one.delivered).slice(0, 50)) {
    if (!placed.has(row.id)) memberships.push({ code: 'top_50_customer', row });
  }
  return new Map(
    [...groupBy(memberships, ({ code }) => code)].map(([code, list]) => [code, list.map(({ row }) => row)]),
  );
}

const personJson = (company: Store, id: number | null) => {
  const person = colleague(company, id);
  return person ? { id: person.id, full_name: person.full_name } : null;
};

export const contactTier = (delivered: number): 'old' | 'new' => (delivered > 1 ? 'old' : 'new');

export function salesRowJson(company: Store, row: SalesRow) {
  const { full_name, primary_phone } = company.get(contacts).get(row.id);
  const followUp = company
    .get(followUps)
    .find(({ contact_id, status }) => contact_id === row.id && status === 'open');
  return {
    contact_id: row.id,
    full_name,
    primary_phone,
    order: orderJson(company, row.order),
    is_approved: row.order.workflow_code === 'approved',
    customer_tier: contactTier(row.delivered),
    delivered_order_count: row.delivered,
    open_followup: followUp ? followUpJson(followUp) : null,
    assigned_user: personJson(company, row.assignee),
  };
}

/** Order history, shown when a contact's row is expanded. */
export function salesDetail(company: Store, contactId: number) {
  const { id } = company.get(contacts).get(contactId);
  const history = company
    .get(orders)
    .all.filter(({ contact_id, recycled }) => contact_id === id && !recycled)
    .reverse();
  const delivered = history.filter(({ status_code }) => DELIVERED.has(status_code)).length;
  const given = company.get(contactAssignees);
  const assignee = given.has(id) ? given.get(id) : history[0]?.assigned_user;
  return {
    customer_tier: contactTier(delivered),
    delivered_order_count: delivered,
    assigned_user: personJson(company, assignee ?? null),
    order_history: history.map((order) => {
      const { invoice_no, status_code, grand_total } = orderSummary(company, order);
      return { id: order.id, invoice_no, status_code, grand_total, placed_at: isoTime(order.placed_at) };
    }),
    follow_ups: company
      .get(followUps)
      .filter(({ contact_id }) => contact_id === id)
      .map(followUpJson),
  };
}

/** First and last day, as number of days before today. */
const RANGES = {
  today: [0, 0],
  yesterday: [1, 1],
  last_week: [6, 0],
  last_14_days: [13, 0],
  last_month: [29, 0],
} as const;

interface RowFilters {
  assigned_user?: number | 'me' | undefined;
  unassigned?: boolean | undefined;
  date_range?: keyof typeof RANGES | undefined;
  reorder_at_gte?: string | undefined;
  reorder_at_lte?: string | undefined;
  sort?: 'recent' | 'top' | undefined;
}

/** Rows of a bucket, filtered and sorted by their orders as in the order lists. */
export function findRows(
  company: Store,
  user: Member,
  bucket: string,
  { assigned_user, unassigned, sort, ...query }: RowFilters & Parameters<typeof findOrders>[2],
): SalesRow[] {
  const { date_range, reorder_at_gte, reorder_at_lte, ...filters } = query;
  const rows = new Map((salesBoard(company).get(bucket) ?? []).map((row) => [row.order, row]));
  const wanted = assigned_user === 'me' ? user.user_id : assigned_user;
  const range = date_range && RANGES[date_range];
  const first = range ? daysAgo(range[0]) : reorder_at_gte && boundaryTime(reorder_at_gte, 'first');
  const end = range ? daysAgo(range[1] - 1) : reorder_at_lte && boundaryTime(reorder_at_lte, 'last');
  const found = findOrders(company, user, filters)
    .flatMap((order) => rows.get(order) ?? [])
    .filter(
      ({ assignee, reordered_at }) =>
        (wanted === undefined || assignee === wanted) &&
        (!unassigned || assignee === null) &&
        (!first || (reordered_at !== null && reordered_at >= first)) &&
        (!end || (reordered_at !== null && reordered_at <= end)),
    );
  return sort === 'top' ? found.sort((one, other) => other.delivered - one.delivered) : found;
}
