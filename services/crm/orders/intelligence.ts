import { type Store, table } from '../../core/store';
import { companies } from '../../people';
import { phoneKey } from '../phones';
import { type Courier, couriers } from './couriers';
import { isOrderInProgress } from './orderRecord';
import { type Order, orders } from './orders';

interface Stats {
  total: number;
  delivered: number;
  cancelled: number;
  returned: number;
  in_progress: number;
  /** Percentage of finished orders that were delivered; null if none is finished. */
  success_rate: number | null;
}

const RETURNED = new Set(['returned', 'partial_return', 'rto']);
const DELIVERED = new Set(['delivered', 'partial', 'exchange']);

function statsOf(company: Store, list: readonly Order[]): Stats {
  const real = list.filter(({ status_code, recycled }) => status_code !== 'incomplete' && !recycled);
  const count = (test: (order: Order) => boolean) => real.filter(test).length;
  const delivered = count(({ status_code }) => DELIVERED.has(status_code));
  const returned = count(({ status_code }) => RETURNED.has(status_code));
  const cancelled = count(({ status_code }) => status_code === 'cancelled');
  return {
    total: real.length,
    delivered,
    cancelled,
    returned,
    in_progress: count((order) => !DELIVERED.has(order.status_code) && isOrderInProgress(company, order)),
    success_rate: rate(delivered, delivered + returned + cancelled),
  };
}

const rate = (part: number, whole: number) => (whole === 0 ? null : Math.round((part / whole) * 100));

export const ownHistory = (company: Store, phone: string): Stats =>
  statsOf(company, company.get(orders).byPhone(phone));

function networkHistory(platform: Store, phone: string): Omit<Stats, 'in_progress'> {
  const sum = { total: 0, delivered: 0, cancelled: 0, returned: 0 };
  for (const { tenant_id } of platform.get(companies)) {
    const own = ownHistory(platform.company(tenant_id), phone);
    for (const key of ['total', 'delivered', 'cancelled', 'returned'] as const) sum[key] += own[key];
  }
  return { ...sum, success_rate: rate(sum.delivered, sum.delivered + sum.cancelled + sum.returned) };
}

/** Phone numbers whose courier history was refreshed. */
const refreshed = table(() => new Set<string>());

/**
 * Simulated courier history of a phone number, including other shops. Its last digit is the number of their parcels,
 * the digit before it how many out of ten came back.
 */
function courierHistory(phone: string, network: { delivered: number; cancelled: number; returned: number }) {
  const [back = 0, others = 0] = [...phoneKey(phone)].slice(-2).map(Number);
  const failed = Math.round((others * back) / 10);
  const delivered = network.delivered + others - failed;
  const lost = network.cancelled + network.returned + failed;
  return { orders: delivered + lost, delivered, cancelled_returned: lost };
}

type CourierHistory = ReturnType<typeof courierHistory>;

function providerOf(courier: Courier, history: CourierHistory, fresh: boolean) {
  const known = { key: courier.adapter_code, display: courier.display_name };
  const success = rate(history.delivered, history.orders);
  if (courier.temper === 'steady')
    return { ...known, status: 'ok', stats: { ...history, success_rate: success } };
  // This courier only shares a success rate.
  if (courier.temper === 'needs_retry') {
    return {
      ...known,
      status: 'ok',
      stats: {
        success_rate: success,
        rating:
          success === null
            ? 'new_customer'
            : success >= 75
              ? 'excellent'
              : success >= 50
                ? 'average'
                : 'poor_customer',
        ...(success !== null && {
          ecosystem: { delivery_ratio: success, cancellation_ratio: 100 - success },
        }),
      },
    };
  }
  // This courier times out at first, and responds after a refresh.
  return fresh
    ? { ...known, status: 'ok', stats: { ...history, success_rate: success } }
    : { ...known, status: 'unavailable' };
}

export function courierReport(company: Store, phone: string) {
  const history = courierHistory(phone, networkHistory(company.platform ?? company, phone));
  const fresh = company.get(refreshed).has(phoneKey(phone));
  const providers = company
    .get(couriers)
    .filter(({ active, temper }) => active && temper !== 'silent')
    .map((courier) => providerOf(courier, history, fresh));
  return { enabled: providers.length > 0, providers };
}

export function refreshCourierReport(company: Store, phone: string) {
  company.get(refreshed).add(phoneKey(phone));
  return courierReport(company, phone);
}

interface Signal {
  key: string;
  severity: 'positive' | 'info' | 'warn' | 'high';
  params: Record<string, string | number>;
}

/** Signals for and against shipping to this customer. */
export function signalsOf(own: Stats, network: Omit<Stats, 'in_progress'>, courier: CourierHistory | null) {
  const items: Signal[] = [];
  const add = (severity: Signal['severity'], key: string, params: Signal['params'] = {}) =>
    items.push({ key, severity, params });

  const ended = own.delivered + own.cancelled + own.returned;
  if (own.success_rate !== null && ended >= 3) {
    const failed = 100 - own.success_rate;
    if (own.success_rate >= 80) add('positive', 'good_history_own', { rate: own.success_rate });
    if (failed >= 70) add('high', 'high_fail_own', { rate: failed });
    else if (failed >= 40) add('warn', 'elevated_fail_own', { rate: failed });
  }
  if (own.returned >= 2 && own.returned > own.delivered) {
    add('high', 'returns_outweigh_own', { returned: own.returned });
  }
  const failedElsewhere = network.cancelled + network.returned;
  if (network.total > own.total && failedElsewhere > network.delivered) {
    add('warn', 'network_fail_heavy', { rate: 100 - (network.success_rate ?? 0) });
  }
  const success = courier && rate(courier.delivered, courier.orders);
  if (courier && success !== null && courier.orders >= 3) {
    if (success >= 75) add('positive', 'good_success_courier', { rate: success });
    else if (success >= 50) add('info', 'mid_success_courier', { rate: success });
    else add('warn', 'low_success_courier', { rate: success });
    if (success < 30) add('high', 'returns_outweigh_courier', { rate: 100 - success });
  }
  if (network.total === 0 && !courier?.orders) add('info', 'no_history');

  const hasSignal = (severity: Signal['severity']) => items.some((item) => item.severity === severity);
  const known = network.total > 0 || Boolean(courier?.orders);
  const band = hasSignal('high') ? 'high' : hasSignal('warn') ? 'elevated' : known ? 'low' : 'none';
  return { band, items };
}

export function customerIntelligence(company: Store, phone: string) {
  const own = ownHistory(company, phone);
  const network = networkHistory(company.platform ?? company, phone);
  const courier = courierReport(company, phone);
  return {
    my_company: own,
    network,
    courier,
    signals: signalsOf(own, network, courier.enabled ? courierHistory(phone, network) : null),
  };
}
