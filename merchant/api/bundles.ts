import { del, get, patch, post } from './request';

/** Several products sold together at a price of their own. */

interface BundleItem {
  product_id: number;
  variant_id: number;
  qty: string;
}

interface BundleFields {
  name_bn: string;
  bundle_price: string;
  items: BundleItem[];
}

export interface Bundle extends BundleFields {
  id: number;
  active: boolean;
}

/** What a bundle saves the customer and leaves the company, by today's prices. */
export interface BundlePerformanceRow {
  id: number;
  name_bn: string;
  bundle_price: string;
  individual_sell_total: string;
  savings_amount: string;
  savings_percent?: string | null;
  margin_amount: string;
}

export const listBundles = () => get<Bundle[]>('/api/v1/bundles/');
export const getBundle = (id: number) => get<Bundle>(`/api/v1/bundles/${id}/`);
export const createBundle = (bundle: BundleFields) => post<Bundle>('/api/v1/bundles/', bundle);
export const updateBundle = (id: number, bundle: BundleFields) =>
  patch<Bundle>(`/api/v1/bundles/${id}/`, bundle);
export const deleteBundle = (id: number) => del(`/api/v1/bundles/${id}/`);
export const getBundlePerformance = () => get<BundlePerformanceRow[]>('/api/v1/bundles/performance/');

export const bundleKeys = {
  all: ['bundles'],
  lists: () => ['bundles', 'list'],
  details: () => ['bundles', 'detail'],
  detail: (id: number) => ['bundles', 'detail', id],
  performance: () => ['bundles', 'performance'],
};
