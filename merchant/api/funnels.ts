import { createIdempotentCall } from '../../common/office/calls/idempotency';
import { buildQuery, flag, whenSet } from '../../common/office/calls/query';
import { localStore } from '../../common/storage';
import { ACCOUNT_BASE, API_BASE } from '../frame/addresses';
import { publicApiRequest } from '../frame/publicClient';
import { get, patch, post } from './request';

/** Sales funnels, and the two pages that customers open without a login: their checkout and order tracking. */

interface NewFunnelPage {
  page_type: 'landing' | 'checkout';
  /** A landing page keeps its `headline` here, a checkout page its `cta`, the text of the order button. */
  content: Record<string, unknown>;
  display_order: number;
}

export interface FunnelPage extends NewFunnelPage {
  id: number;
}

interface FunnelFields {
  /** The word in the public address. */
  slug: string;
  name_bn: string;
  product_id: number | null;
  config: object;
  active: boolean;
}

export interface Funnel extends FunnelFields {
  id: number;
  pages: FunnelPage[];
}

const funnelPath = (id: number) => `/api/v1/funnels/${id}/`;

export const listFunnels = ({ active_only = false } = {}) =>
  get<Funnel[]>(`/api/v1/funnels/${buildQuery({ active_only: flag(active_only) })}`);
export const getFunnel = (id: number) => get<Funnel>(funnelPath(id));
export const createFunnel = (funnel: FunnelFields & { pages: NewFunnelPage[] }) =>
  post<Funnel>('/api/v1/funnels/', funnel);
export const updateFunnel = (id: number, fields: FunnelFields) => patch<Funnel>(funnelPath(id), fields);
export const createFunnelPage = (id: number, page: NewFunnelPage) => post(`${funnelPath(id)}pages/`, page);
export const updateFunnelPage = (id: number, pageId: number, changes: Pick<FunnelPage, 'content'>) =>
  patch(`${funnelPath(id)}pages/${pageId}/`, changes);

export const funnelKeys = {
  all: ['funnels'],
  list: (filters: object = {}) => ['funnels', 'list', filters],
  detail: (id: number) => ['funnels', 'detail', id],
};

export const EMPTY_FUNNEL_FORM = {
  slug: '',
  name_bn: '',
  product_id: null as number | null,
  active: true,
  headline: '',
  cta: '',
};

type Content = Pick<FunnelPage, 'content'> | null | undefined;

export function funnelContentText(page: Content, key: string): string {
  const text = page?.content[key];
  return typeof text === 'string' ? text : '';
}
/** The same for a page that has something else to show when there is nothing but blanks. */
export const funnelContentOrNull = (page: Content, key: string) => {
  const text = funnelContentText(page, key);
  return text.trim() ? text : null;
};

export type PublicFunnel = Pick<Funnel, 'name_bn' | 'product_id' | 'pages'>;

interface FunnelVisitor {
  name: string;
  phone: string;
  device_id: string;
}
interface FunnelCheckout extends FunnelVisitor {
  address: string;
  district?: string;
  qty: number;
}
interface FunnelOrder {
  order: { id: number; invoice_no: string; status_code: string };
}

const publicFunnelPath = (slug: string) => `/api/v1/public/funnels/${encodeURIComponent(slug)}/`;
const publicPost = <Answer>(path: string, body: object) =>
  publicApiRequest<Answer>(path, { method: 'POST', body: JSON.stringify(body) });

export const getPublicFunnel = (slug: string) => publicApiRequest<PublicFunnel>(publicFunnelPath(slug));
/** A visitor who has left a name and a number, but no order yet. */
export const captureFunnelLead = (slug: string, visitor: FunnelVisitor) =>
  publicPost(`${publicFunnelPath(slug)}capture/`, visitor);

const checkOut = createIdempotentCall();
export const checkoutFunnel = (slug: string, checkout: FunnelCheckout) =>
  checkOut({ slug, checkout }, (key) =>
    publicPost<FunnelOrder>(`${publicFunnelPath(slug)}checkout/`, { ...checkout, idempotency_key: key }),
  );

export const checkoutKeys = {
  all: ['checkout'],
  funnel: (slug: string) => ['checkout', 'funnel', slug],
};

export const CHECKOUT_DEVICE_ID_KEY = 'crm_checkout_device_id';
/** How long a visitor's name and number stay unchanged before they are kept as a lead. */
export const LEAD_CAPTURE_DEBOUNCE_MS = 800;

/** Tells one browser from another; a browser without storage is another one each time. */
export function getCheckoutDeviceId(): string {
  const stored = localStore.get(CHECKOUT_DEVICE_ID_KEY);
  if (stored) return stored;
  const id = crypto.randomUUID();
  localStore.set(CHECKOUT_DEVICE_ID_KEY, id);
  return id;
}

export interface TrackedOrder {
  id: number;
  invoice_no: string;
  placed_at: string;
  status: { color?: string | null; label_bn: string; label_en?: string | null };
  items: { item_name: string; qty: string }[];
  shipments: {
    awb_no: string;
    courier_name?: string | null;
    status: string;
    tracking_events: { status: string; note?: string | null; occurred_at: string }[];
  }[];
}

export interface PublicTracking {
  contact: { full_name: string; primary_phone_masked?: string | null };
  orders: TrackedOrder[];
}

/** All orders of the customer whom the link belongs to, or one of them. */
export const getPublicTracking = (token: string, orderId?: number | null) =>
  publicApiRequest<PublicTracking>(
    `/api/v1/public/track/${encodeURIComponent(token)}/${buildQuery({ order: whenSet(orderId) })}`,
  );

export const publicTrackingKeys = {
  tracking: (token: string, orderId: number | null = null) => ['public-tracking', token, orderId],
};

/** The apps cannot be downloaded from here yet. */
export const ANDROID_APP_LINK = '#android-apk-coming-soon';
export const IOS_APP_LINK = '#ios-ipa-coming-soon';
export const CONSUMER_PORTAL_ORIGIN = `${ACCOUNT_BASE}/customer/`;

/** A page of the CRM as customers open it, whose browser is not on this machine. */
export const toCrmWebUrl = (path: string) => (/^https?:\/\//.test(path) ? path : API_BASE + path);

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
  });
}
