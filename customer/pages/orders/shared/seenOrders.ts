import { localStore } from '../../../../common/device/storage';
import { ORDERS_SEEN_KEY } from '../../../../common/session/personalKeys';
import type { PortalOrder } from '../../../api/orders';

/** `updated_at` of each order when it was last opened, by order id. */
export type SeenOrders = Record<string, string>;
type Version = Pick<PortalOrder, 'id' | 'updated_at'>;

export function readSeenOrders(): SeenOrders {
  try {
    const kept: unknown = JSON.parse(localStore.get(ORDERS_SEEN_KEY) ?? '{}');
    return kept && typeof kept === 'object' ? (kept as SeenOrders) : {};
  } catch {
    return {};
  }
}

/** Timestamps have the same format, so they can be compared as strings. */
export const isOrderUnseen = ({ id, updated_at }: Version, seen = readSeenOrders()): boolean =>
  !seen[id] || seen[id] < updated_at;

export const markOrderSeen = ({ id, updated_at }: Version): void =>
  localStore.set(ORDERS_SEEN_KEY, JSON.stringify({ ...readSeenOrders(), [id]: updated_at }));
