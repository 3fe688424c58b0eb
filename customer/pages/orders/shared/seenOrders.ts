import { localStore } from '../../../../common/device/storage';
import { ORDERS_SEEN_KEY } from '../../../../common/session/personalKeys';
import type { PortalOrder } from '../../../api/orders';

/** When each order had last changed as its buyer last opened it. */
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

/** All timestamps have one form, so their text order is their time order. */
export const isOrderUnseen = ({ id, updated_at }: Version, seen = readSeenOrders()): boolean =>
  !seen[id] || seen[id] < updated_at;

export const markOrderSeen = ({ id, updated_at }: Version): void =>
  localStore.set(ORDERS_SEEN_KEY, JSON.stringify({ ...readSeenOrders(), [id]: updated_at }));
