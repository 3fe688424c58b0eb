import { localStore } from '../../../common/device/storage';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { BUSINESS_ZONE } from '../../../common/values/days';
import { newId } from '../../../common/values/newId';
import { ACCOUNT_BASE } from '../../frame/addresses';
import { publicApiRequest } from '../../frame/publicClient';
import type { FunnelPage } from './funnelPages';

/** Requests of the two pages that customers open without a login: a funnel's checkout and order tracking. */

export interface PublicFunnel {
  name_bn: string;
  product_id: number | null;
  pages: FunnelPage[];
  /** The name of the selling company. */
  company_name?: string | undefined;
}

export interface FunnelVisitor {
  name: string;
  phone: string;
  device_id: string;
}

export interface FunnelCheckout extends FunnelVisitor {
  address: string;
  district?: string;
  qty: number;
}

export interface FunnelOrder {
  id: number;
  invoice_no: string;
  status_code: string;
}

const funnelPath = (slug: string) => `/api/v1/public/funnels/${encodeURIComponent(slug)}/`;
const post = <Answer>(path: string, body: object) =>
  publicApiRequest<Answer>(path, { method: 'POST', body: JSON.stringify(body) });

export const getPublicFunnel = (slug: string) => publicApiRequest<PublicFunnel>(funnelPath(slug));

/** Records a visitor who has entered a name and phone number, but hasn't ordered yet. */
export const captureFunnelLead = (slug: string, visitor: FunnelVisitor) =>
  post(`${funnelPath(slug)}capture/`, visitor);

/** Idempotent: the same key always returns the same order. */
export const checkoutFunnel = (slug: string, checkout: FunnelCheckout, idempotency_key: string) =>
  post<{ order: FunnelOrder }>(`${funnelPath(slug)}checkout/`, { ...checkout, idempotency_key });

const CHECKOUT_DEVICE_ID_KEY = 'crm_checkout_device_id';

/** Identifies the browser. Without storage it gets a new id each time. */
export function getCheckoutDeviceId(): string {
  const stored = localStore.get(CHECKOUT_DEVICE_ID_KEY);
  if (stored) return stored;
  const id = newId();
  localStore.set(CHECKOUT_DEVICE_ID_KEY, id);
  return id;
}

export interface TrackedShipment {
  awb_no: string;
  courier_name?: string | null;
  status: string;
  tracking_events: { status: string; note?: string | null; occurred_at: string }[];
}

export interface TrackedOrder {
  id: number;
  invoice_no: string;
  placed_at: string;
  status: { color?: string | null; label_bn: string; label_en?: string | null };
  items: { item_name: string; qty: string }[];
  shipments: TrackedShipment[];
}

export interface PublicTracking {
  contact: { full_name: string; primary_phone_masked?: string | null };
  orders: TrackedOrder[];
  /** The name of the selling company. */
  company_name?: string | undefined;
}

/** All orders of the customer whom the link belongs to, or one of them. */
export const getPublicTracking = (token: string, orderId?: number | null) =>
  publicApiRequest<PublicTracking>(
    `/api/v1/public/track/${encodeURIComponent(token)}/${buildQuery({ order: whenSet(orderId) })}`,
  );

/** The apps cannot be downloaded from here yet. */
export const ANDROID_APP_LINK = '#android-apk-coming-soon';
export const IOS_APP_LINK = '#ios-ipa-coming-soon';
export const CONSUMER_PORTAL_ORIGIN = `${ACCOUNT_BASE}/customer/`;

export function detectMobilePlatform(userAgent = navigator.userAgent): 'android' | 'ios' | 'other' {
  if (/android/i.test(userAgent)) return 'android';
  return /iphone|ipad|ipod/i.test(userAgent) ? 'ios' : 'other';
}

const TRACKING_LOCALES: Record<string, string> = { bn: 'bn-BD', hi: 'hi-IN' };

export function formatTrackingDate(time: string | null | undefined, language: string): string {
  const date = new Date(time ?? '');
  if (Number.isNaN(date.getTime())) return time ?? '';
  return date.toLocaleDateString(TRACKING_LOCALES[language] ?? 'en-US', {
    day: '2-digit',
    month: 'short',
    year: 'numeric',
    timeZone: BUSINESS_ZONE,
  });
}
