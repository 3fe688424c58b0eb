import { queryOptions } from '@tanstack/react-query';
import { get, getResults } from './request';

/** An order as shown to its consumer, from any company of the platform. */
export interface PortalOrder {
  id: number;
  /** The merchant's invoice number. */
  order_number: string;
  company_name: string;
  company_logo_url: string | null;
  tenant_id: number;
  /** See orderStatus.ts. */
  portal_status: string;
  /** Total in taka. */
  amount: string | number;
  placed_at: string;
  updated_at: string;
  courier_tracking: { awb_no?: string } | null;
  line_items: { name: string; qty: string | number; image: string | null }[];
  /** Oldest first. */
  status_history: { portal_status: string; occurred_at: string }[];
}

/** Counts over all of the consumer's orders. */
export interface OrderSummary {
  total: number;
  in_progress: number;
  delivered: number;
  returned: number;
  cancelled: number;
}

/** Dates are `YYYY-MM-DD`; empty values are ignored. */
export interface OrderFilters {
  q?: string;
  status?: string;
  date_from?: string;
  date_to?: string;
}

export function listOrders({ q, status, date_from, date_to }: OrderFilters = {}): Promise<PortalOrder[]> {
  const query = new URLSearchParams({ limit: '200' });
  for (const [name, value] of Object.entries({ q, status, date_from, date_to })) {
    if (value) query.set(name, value);
  }
  return getResults(`/api/v1/orders/?${query}`);
}

export const getOrder = (id: number) => get<PortalOrder>(`/api/v1/orders/${id}/`);
export const getOrderSummary = () => get<OrderSummary>('/api/v1/orders/summary/');

export const orderKeys = {
  lists: ['orders'],
  list: (filters: OrderFilters) => ['orders', filters],
  details: ['order'],
  detail: (id: number) => ['order', id],
  summary: ['order-summary'],
};

export const orderQueries = {
  list: (filters: OrderFilters) =>
    queryOptions({ queryKey: orderKeys.list(filters), queryFn: () => listOrders(filters) }),
  detail: (id: number) => queryOptions({ queryKey: orderKeys.detail(id), queryFn: () => getOrder(id) }),
  summary: () => queryOptions({ queryKey: orderKeys.summary, queryFn: getOrderSummary }),
};
