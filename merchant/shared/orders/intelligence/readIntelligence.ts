import type {
  CourierProvider,
  CustomerIntelligence,
  OrderRecord,
} from '../../../api/orders/customerIntelligence';

/** Prepares a customer's record for the card. */

/** Signals that only repeat the figures, or don't help to decide about an order. */
const HIDDEN_SIGNALS: ReadonlySet<string> = new Set([
  'high_volume_courier',
  'mid_success_courier',
  'excellent_courier_rating',
  'high_fail_own',
  'low_success_network',
]);

export function readIntelligence({ my_company, courier, signals }: CustomerIntelligence) {
  const providers = courier?.enabled ? courier.providers : [];
  const shownSignals = signals?.items.filter(({ key }) => !HIDDEN_SIGNALS.has(key)) ?? [];
  return {
    /** Whether a courier is connected, whose figures can be refreshed. */
    hasCouriers: providers.length > 0,
    reporting: providers.filter(({ status, stats }) => status === 'ok' && stats),
    silent: providers.filter(({ status, stats }) => status !== 'ok' || !stats),
    signals: shownSignals,
    band: signals && signals.band !== 'none' ? signals.band : null,
    isEmpty: providers.length === 0 && !my_company && shownSignals.length === 0,
  };
}

export interface OrderFigures {
  orders: string;
  delivered: string;
  cancelled: string;
  success: string;
}

type Figure = number | null | undefined;
const countOf = (count: Figure) => (count == null ? null : String(count));
const percentOf = (share: Figure) => (share == null ? null : `${share}%`);

/** Some couriers provide ratios or a rating instead of counts. */
export function courierFigures({ stats }: CourierProvider): OrderFigures {
  const { delivery_ratio, cancellation_ratio } = stats?.ecosystem ?? {};
  return {
    orders: countOf(stats?.orders) ?? '—',
    delivered: countOf(stats?.delivered) ?? percentOf(delivery_ratio) ?? '—',
    cancelled: countOf(stats?.cancelled_returned) ?? percentOf(cancellation_ratio) ?? '—',
    success: percentOf(stats?.success_rate) ?? (stats?.rating?.replaceAll('_', ' ') || '—'),
  };
}

export const networkFigures = (network: OrderRecord): OrderFigures => ({
  orders: String(network.total),
  delivered: String(network.delivered),
  cancelled: String(network.cancelled + network.returned),
  success: percentOf(network.success_rate) ?? '—',
});
