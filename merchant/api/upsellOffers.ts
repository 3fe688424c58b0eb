import { buildQuery, whenSet } from '../../common/office/calls/query';
import { colorsOf } from '../../common/office/values/colors';
import { get, post } from './request';

/** Further goods that a customer is offered at checkout, or by message after the order. */

export type UpsellOfferType = 'checkout_bump' | 'post_order_wa';
export type UpsellOfferStatus = 'draft' | 'live' | 'paused';

interface UpsellOfferFields {
  code: string;
  name_bn: string;
  offer_type: UpsellOfferType;
  product_id: number;
  variant_id: number | null;
  unit_price: string | null;
  qty: string;
  /** Goods in the cart, or its least worth, that bring the offer up. */
  targeting: { product_ids?: number[]; min_subtotal?: string };
  wa_template_code: string | null;
  script_bn: string | null;
  status: UpsellOfferStatus;
}

export interface UpsellOffer extends UpsellOfferFields {
  id: number;
}

const UPSELL = '/api/v1/upsell/';

export const listUpsellOffers = ({ offer_type }: { offer_type?: UpsellOfferType | null } = {}) =>
  get<UpsellOffer[]>(`${UPSELL}offers/${buildQuery({ offer_type: whenSet(offer_type) })}`);
export const createUpsellOffer = (offer: UpsellOfferFields) => post(`${UPSELL}offers/`, offer);
export const setUpsellOfferStatus = (id: number, status: UpsellOfferStatus) =>
  post(`${UPSELL}offers/${id}/status/`, { status });

/** The offers that a cart brings up. */
export const resolveUpsellOffer = (cart: {
  offer_type: UpsellOfferType;
  product_ids: number[];
  subtotal?: string;
}) => post<UpsellOffer[]>(`${UPSELL}resolve/`, cart);
/** The same `accept_uid` counts once. */
export const acceptUpsellOffer = (acceptance: {
  offer_id: number;
  order_id: number;
  contact_id?: number;
  accept_uid: string;
}) => post<{ id: number; order_id: number; incremental_revenue: string }>(`${UPSELL}accept/`, acceptance);
export const sendPostOrderWhatsapp = (offer: { offer_id: number; order_id: number }) =>
  post<{ campaign_send_id: number | null; message_cost: string }>(`${UPSELL}post-order-wa/`, offer);

interface UpsellResult {
  impressions: number;
  accepts: number;
  conversion_pct: string | number;
  revenue: string;
}
export interface UpsellTracking {
  rows: (UpsellResult & Pick<UpsellOffer, 'id' | 'code' | 'name_bn' | 'offer_type' | 'status'>)[];
  totals: UpsellResult;
}

interface Period {
  from?: string;
  to?: string;
}
export const getUpsellTracking = ({ from, to }: Period = {}) =>
  get<UpsellTracking>(`${UPSELL}tracking/${buildQuery({ from: whenSet(from), to: whenSet(to) })}`);

export const upsellOfferKeys = {
  all: ['upsell'],
  offers: (type?: UpsellOfferType | null) => ['upsell', 'offers', type || 'all'],
  tracking: (period: Period) => ['upsell-tracking', period],
};
export const upsellOfferStatusColor = colorsOf({ live: 'teal', paused: 'yellow' });

/** The ids in a text like "12, 40"; whatever is no product's id is passed over. */
export const parseProductIds = (text: string): number[] =>
  text
    .split(',')
    .map((part) => Number(part.trim()))
    .filter((id) => Number.isInteger(id) && id > 0);
