/*
 * Builds a consumer's notifications on each request from the status history of their orders and
 * the messages that companies sent them. Only two things are kept: a number for each event, so
 * that ids stay the same between requests, and what each consumer has read. Both live in tables of
 * the store.
 */
import { daysAgo, isoTime } from '../core/days';
import { type Store, table } from '../core/store';
import type { Consumer } from '../people';
import { companyOf, ordersOf } from './portalOrders';
import { publicMessages, threadId, threadsOf } from './threads';

/** Notifications of a consumer, about orders and about messages from companies. */

/** Ids by event. Notifications are derived from events instead of stored, and have to keep their ids. */
const numbers = table(() => new Map<string, number>());

interface Reading {
  read: Set<number>;
  /** Everything up to this time counts as read. */
  readTo: string;
}

/**
 * Keyed by the consumer's id.
 */
const readings = table(() => new Map<number, Reading>());

/**
 * Creates the state on first use, with everything older than two days counting as read. The time
 * is fixed then and does not move on with later calls. The caller gets the stored object itself,
 * so changes to it last.
 */
export function readStateOf(store: Store, { id }: Consumer): Reading {
  const all = store.get(readings);
  const known = all.get(id) ?? { read: new Set(), readTo: isoTime(daysAgo(2)) };
  all.set(id, known);
  return known;
}

const TITLES: Record<string, string> = {
  placed: 'Order received',
  confirmed: 'Order confirmed',
  processing: 'Order in preparation',
  packed: 'Order packed',
  handed_to_courier: 'Parcel handed to the courier',
  in_transit: 'Parcel on its way',
  out_for_delivery: 'Parcel out for delivery',
  delivered: 'Order delivered',
  cancelled: 'Order cancelled',
  returned: 'Order returned',
};

/** Newest first. */
export function notificationsOf(store: Store, person: Consumer) {
  const { read, readTo } = readStateOf(store, person);
  // An event gets the next number when first seen and the same one afterwards, so its key must not
  // change.
  const number = (event: string) => {
    const all = store.get(numbers);
    const known = all.get(event) ?? store.next('notification');
    all.set(event, known);
    return known;
  };
  // The position in the history is part of the key, as in order-12-0 and order-12-1. An entry
  // inserted before others would take over their ids and read marks.
  const fromOrders = ordersOf(store, person).flatMap(({ id, order_number, company_name, status_history }) =>
    status_history.map(({ portal_status, occurred_at }, index) => ({
      id: number(`order-${id}-${index}`),
      title: TITLES[portal_status] ?? portal_status,
      body: `${order_number} · ${company_name}`,
      url: `/orders/${id}`,
      created_at: occurred_at,
    })),
  );
  // The key includes the tenant, because ids of different companies overlap.
  const fromThreads = threadsOf(store, person).flatMap((thread) =>
    publicMessages(thread)
      .filter(({ direction }) => direction === 'out')
      .map(({ id, body, occurred_at }) => ({
        id: number(`message-${thread.tenantId}-${id}`),
        title: `${companyOf(store, thread.tenantId).name} wrote to you`,
        body,
        url: `/threads/${threadId(thread)}`,
        created_at: occurred_at,
      })),
  );
  // Times are compared as text, which needs one common format. At equal times the higher id comes
  // first.
  return [...fromOrders, ...fromThreads]
    .sort((one, other) => other.created_at.localeCompare(one.created_at) || other.id - one.id)
    .map((one) => ({ ...one, is_read: read.has(one.id) || one.created_at <= readTo }));
}
