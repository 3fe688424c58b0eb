import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { containsValues } from '../../../common/values/containsValues';
import { orderKeys } from '../orders/orders';
import { get, post } from '../request';

/** Additional products that are offered to customers at checkout, or by message after the order. */

export type UpsellOfferType = 'checkout_bump' | 'post_order_wa';
export type UpsellOfferStatus = 'draft' | 'live' | 'paused';

export interface NewUpsellOffer {
  code: string;
  name_bn: string;
  offer_type: UpsellOfferType;
  product_id: number;
  variant_id: number | null;
  unit_price: string | null;
  qty: string;
  /** The products in the cart, or its minimum subtotal, that trigger the offer. */
  targeting: { product_ids?: number[]; min_subtotal?: string };
  wa_template_code: string | null;
  script_bn: string | null;
  status: UpsellOfferStatus;
}

export interface UpsellOffer extends NewUpsellOffer {
  id: number;
}

export interface UpsellAcceptance {
  id: number;
  order_id: number;
  incremental_revenue: string;
}

export interface PostOrderMessage {
  campaign_send_id: number | null;
  message_cost: string;
}

const UPSELL = '/api/v1/upsell/';

export const listUpsellOffers = ({ offer_type }: { offer_type?: UpsellOfferType | '' } = {}) =>
  get<UpsellOffer[]>(`${UPSELL}offers/${buildQuery({ offer_type: whenSet(offer_type) })}`);

interface UpsellResult {
  impressions: number;
  accepts: number;
  conversion_pct: string | number;
  revenue: string;
}
export interface UpsellTrackingRow
  extends UpsellResult,
    Pick<UpsellOffer, 'id' | 'code' | 'name_bn' | 'offer_type' | 'status'> {}
export interface UpsellTracking {
  rows: UpsellTrackingRow[];
  totals?: UpsellResult;
}

interface Period {
  from?: string;
  to?: string;
}
export const getUpsellTracking = ({ from, to }: Period = {}) =>
  get<UpsellTracking>(`${UPSELL}tracking/${buildQuery({ from: whenSet(from), to: whenSet(to) })}`);

export const offerQueries = {
  offers: (type: UpsellOfferType | '' = '') =>
    queryOptions({
      queryKey: ['upsell', 'offers', type || 'all'],
      queryFn: () => listUpsellOffers({ offer_type: type }),
    }),
  tracking: (period: Period) =>
    queryOptions({ queryKey: ['upsell-tracking', period], queryFn: () => getUpsellTracking(period) }),
};

const touchedByOffer = () => [['upsell']];

export const offerChanges = {
  create: defineChange({
    send: (offer: NewUpsellOffer) => post<UpsellOffer>(`${UPSELL}offers/`, offer),
    invalidates: touchedByOffer,
    retry: newIn(() => listUpsellOffers(), containsValues),
  }),
  setStatus: defineChange({
    send: ({ id, status }: { id: number; status: UpsellOfferStatus }) =>
      post<UpsellOffer>(`${UPSELL}offers/${id}/status/`, { status }),
    invalidates: touchedByOffer,
    retry: 'idempotent',
  }),
  /** The offers for a cart. */
  resolve: defineChange({
    send: (cart: { offer_type: UpsellOfferType; product_ids: number[]; subtotal?: string }) =>
      post<UpsellOffer[]>(`${UPSELL}resolve/`, cart),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  /** The same `accept_uid` counts once. */
  accept: defineChange({
    send: (acceptance: { offer_id: number; order_id: number; contact_id?: number; accept_uid: string }) =>
      post<UpsellAcceptance>(`${UPSELL}accept/`, acceptance),
    invalidates: () => [['upsell-tracking'], orderKeys.all],
    retry: 'idempotent',
  }),
  /** The service sends an offer once for each order. */
  sendAfterOrder: defineChange({
    send: (offer: { offer_id: number; order_id: number }) =>
      post<PostOrderMessage>(`${UPSELL}post-order-wa/`, offer),
    invalidates: () => [['upsell-tracking']],
    retry: 'idempotent',
  }),
};

export const upsellOfferStatusColor = colorsOf({ live: 'teal', paused: 'yellow' });
