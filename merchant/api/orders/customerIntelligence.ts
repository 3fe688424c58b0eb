import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, buildQuery } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { get, post } from '../request';

/** How orders to a phone number ended, here, elsewhere on the platform and with the couriers. */

export interface OrderRecord {
  total: number;
  delivered: number;
  cancelled: number;
  returned: number;
  success_rate?: number | null;
}

export interface CourierProvider {
  key: string;
  display: string;
  /** `ok` when the courier answered. */
  status: string;
  stats?: {
    orders?: number | null;
    delivered?: number | null;
    cancelled_returned?: number | null;
    success_rate?: number | null;
    /** A word with underscores, for couriers that give no rate. */
    rating?: string | null;
    /** Percentages, for couriers that give no counts. */
    ecosystem?: { delivery_ratio?: number | null; cancellation_ratio?: number | null } | null;
  } | null;
}

export interface CourierIntelligence {
  enabled: boolean;
  providers: CourierProvider[];
}

export interface RiskSignal {
  key: string;
  severity: string;
  /** Interpolated into the signal's text. */
  params?: Record<string, unknown> | null;
}

export interface CustomerIntelligence {
  my_company?: (OrderRecord & { in_progress: number }) | null;
  network?: OrderRecord | null;
  courier?: CourierIntelligence | null;
  signals?: { band: string; items: RiskSignal[] } | null;
}

export const riskBandColor = colorsOf({ low: 'teal', elevated: 'orange', high: 'red' });
export const signalSeverityColor = colorsOf({ positive: 'green', info: 'gray', warn: 'orange', high: 'red' });

export const customerIntelligenceKey = (phone: string) => ['customer-intelligence', phone];

export const getCustomerIntelligence = (phone: string) =>
  get<CustomerIntelligence>(`/api/v1/customer-intelligence/${buildQuery({ phone: always(phone) })}`);
export const customerIntelligenceQuery = (phone: string) =>
  queryOptions({
    queryKey: customerIntelligenceKey(phone),
    queryFn: () => getCustomerIntelligence(phone),
    staleTime: 30_000,
    retry: false,
  });
/** Queries the couriers again. The response only replaces `courier`. */
export const courierRefresh = defineChange({
  send: (phone: string) => post<CourierIntelligence>('/api/v1/customer-intelligence/refresh/', { phone }),
  invalidates: () => [],
  retry: 'idempotent',
});
