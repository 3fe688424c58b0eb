import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { containsValues } from '../../../common/values/containsValues';
import { createOrEdit } from '../createOrEdit';
import { del, get, patch, post } from '../request';

/** Several products sold together at a price of their own. */

interface BundleItem {
  product_id: number;
  variant_id: number;
  qty: string;
}

export interface BundleFields {
  name_bn: string;
  bundle_price: string;
  items: BundleItem[];
}

export interface Bundle extends BundleFields {
  id: number;
  active: boolean;
}

/** The customer's saving and the company's margin for a bundle, at current prices. */
export interface BundlePerformanceRow {
  id: number;
  name_bn: string;
  bundle_price: string;
  individual_sell_total: string;
  savings_amount: string;
  savings_percent?: string | null;
  margin_amount: string;
}

const BUNDLES = '/api/v1/bundles/';

export const listBundles = () => get<Bundle[]>(BUNDLES);
export const getBundle = (id: number) => get<Bundle>(`${BUNDLES}${id}/`);
export const getBundlePerformance = () => get<BundlePerformanceRow[]>(`${BUNDLES}performance/`);

export const bundleQueries = {
  list: () => queryOptions({ queryKey: ['bundles', 'list'], queryFn: listBundles }),
  detail: (id: number) => queryOptions({ queryKey: ['bundles', 'detail', id], queryFn: () => getBundle(id) }),
  performance: () => queryOptions({ queryKey: ['bundles', 'performance'], queryFn: getBundlePerformance }),
};

const bundleFields = ({ name_bn, bundle_price, items }: Bundle): BundleFields => ({
  name_bn,
  bundle_price,
  items: items.map(({ product_id, variant_id, qty }) => ({ product_id, variant_id, qty })),
});

const touchedByBundle = () => [['bundles']];

export const bundleChanges = {
  /** Creates a bundle, or updates an existing one if the input has an id. */
  save: createOrEdit(
    defineChange({
      send: ({ edited }: { edited: BundleFields }) => post<Bundle>(BUNDLES, edited),
      invalidates: touchedByBundle,
      retry: newIn(listBundles, (bundle, { edited }) => containsValues(bundle, edited)),
    }),
    defineChange({
      async send({ id, opened, edited }: Edit<BundleFields>) {
        const now = bundleFields(await getBundle(id));
        return patch<Bundle>(`${BUNDLES}${id}/`, mergeEdit(opened, edited, now));
      },
      invalidates: touchedByBundle,
      retry: 'idempotent',
    }),
  ),
  remove: defineChange({
    send: (id: number) => del(`${BUNDLES}${id}/`),
    invalidates: touchedByBundle,
    // If the bundle no longer exists, the first request has removed it.
    retry: async (id) => ((await listBundles()).some((bundle) => bundle.id === id) ? undefined : true),
  }),
};
