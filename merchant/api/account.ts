import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../common/office/calls/mergeEdit';
import { APP_BASE_PATH } from '../frame/addresses';
import { type AuthTokens, accountApiRequest } from '../frame/client';
import { publicApiRequest } from '../frame/publicClient';
import { del, get, patch, post } from './request';

/** The signed-in user's profile and security settings, and switching to the platform's other products. */

export interface CrmMe {
  user_id: number;
  full_name: string;
  email: string;
  role: string;
  avatar_url: string;
  contact_number: string;
  about: string;
  gender: string;
  designation: string;
  department: string;
  joining_date: string;
  company_name: string;
  company_logo_url: string;
  company_store_url: string;
}

export interface SessionEntry {
  id: number;
  device_label: string;
  ip: string;
  last_seen_at: string;
  current: boolean;
}

export interface LoginHistoryEntry {
  id: number;
  success: boolean;
  failure_reason: string;
  device_label: string;
  ip: string;
  occurred_at: string;
}

export interface IpActivity {
  ip: string;
  order_count_24h: number;
  last_event_kind: string;
  blocked: boolean;
  blocked_reason: string;
  platform_blocked: boolean;
}

export const ME_KEY = ['me'] as const;
export const LINK_SUGGESTIONS_KEY = ['account-link-suggestions'] as const;

export const getMe = () => get<CrmMe>('/api/v1/auth/me/');
/** The signed-in user's record. */
export const meQuery = () =>
  queryOptions({ queryKey: ME_KEY, queryFn: getMe, staleTime: Infinity, retry: false });

/** Without `userId` it is the signed-in user's own picture. Returns the record of the user it belongs to. */
export function uploadAvatar(file: File, userId?: number) {
  const form = new FormData();
  form.append('file', file);
  if (userId !== undefined) form.append('user_id', String(userId));
  return post<CrmMe>('/api/v1/auth/me/avatar/', form);
}

/** The profile fields that users can edit themselves. */
export type OwnDetails = Pick<
  CrmMe,
  'full_name' | 'contact_number' | 'about' | 'gender' | 'designation' | 'department' | 'joining_date'
>;

export const ownDetails = (me: CrmMe): OwnDetails => ({
  full_name: me.full_name ?? '',
  contact_number: me.contact_number ?? '',
  about: me.about ?? '',
  gender: me.gender ?? '',
  designation: me.designation ?? '',
  department: me.department ?? '',
  joining_date: me.joining_date ?? '',
});

/** Both return the complete record, which replaces the cached one. */
export const profileChanges = {
  save: defineChange({
    /** Merged into the current record, as a manager may have edited it too. */
    send: async (edit: Omit<Edit<OwnDetails>, 'id'>) =>
      patch<CrmMe>('/api/v1/auth/me/', mergeFields(edit, ownDetails(await getMe()))),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  uploadAvatar: defineChange({
    send: (file: File) => uploadAvatar(file),
    invalidates: () => [],
    retry: 'idempotent',
  }),
};

export const getLoginHistory = (limit = 50) =>
  get<{ items?: LoginHistoryEntry[] }>(`/api/v1/auth/me/login-history/?limit=${limit}`);
export const loginHistoryQuery = () =>
  queryOptions({ queryKey: ['auth', 'login-history'], queryFn: () => getLoginHistory() });
export const exportChange = defineChange({
  send: () => post('/api/v1/auth/me/data-requests/', { request_type: 'export' }),
  invalidates: () => [],
  retry: 'idempotent',
});
const SESSIONS_KEY = ['auth', 'sessions'];
export const sessionsQuery = () =>
  queryOptions({
    queryKey: SESSIONS_KEY,
    queryFn: () => get<{ items?: SessionEntry[] }>('/api/v1/auth/sessions/'),
  });
export const sessionChanges = {
  revoke: defineChange({
    send: (id: number) => del(`/api/v1/auth/sessions/${id}/`),
    invalidates: () => [SESSIONS_KEY],
    retry: 'idempotent',
  }),
  logoutAll: defineChange({
    send: () => post('/api/v1/auth/logout-all/', {}),
    invalidates: () => [SESSIONS_KEY],
    retry: 'idempotent',
  }),
};

const IPS_KEY = ['security', 'ips'];
export const ipActivityQuery = () =>
  queryOptions({ queryKey: IPS_KEY, queryFn: () => get<{ ips?: IpActivity[] }>('/api/v1/security/ips/') });
export const ipChanges = {
  block: defineChange({
    send: (entry: { ip: string; reason?: string | undefined }) => post('/api/v1/security/ips/block/', entry),
    invalidates: () => [IPS_KEY],
    retry: 'idempotent',
  }),
  unblock: defineChange({
    send: (ip: string) => post('/api/v1/security/ips/unblock/', { ip }),
    invalidates: () => [IPS_KEY],
    retry: 'idempotent',
  }),
};

/** Exchanges a one-time SSO code for tokens. */
export const consumeSsoCode = (code: string) =>
  publicApiRequest<AuthTokens>(`/api/v1/sso/consume?code=${encodeURIComponent(code)}`);

interface ProductLink {
  linked: boolean;
  suggestion?: unknown;
}

export interface LinkSuggestions {
  /** The account's password was set by someone else and has to be replaced. */
  must_change_password?: boolean;
  hidden_products?: string[];
  erp?: ProductLink;
  customer?: ProductLink;
  modules?: (ProductLink & { code: string; display_name: string })[];
}

interface SwitchResponse {
  /** Address of the product, with a one-time code. */
  redirect_url: string;
}

const accountPost = <Answer>(path: string, body?: object) =>
  accountApiRequest<Answer>(path, { method: 'POST', ...(body && { body: JSON.stringify(body) }) });

export interface AccountLoginResponse {
  mfa_required?: boolean;
  pre_token?: string;
}

export const accountLogin = (email: string, password: string) =>
  accountPost<AccountLoginResponse>('/auth/login', { email, password });
export const accountLogout = () => accountPost('/auth/logout', {});

/** Whether the account service should redirect back to its own `/crm` path. */
export const returnsViaPath = () => APP_BASE_PATH === '/crm';

/** Switches to another product of the user's account. The ERP is linked first if it isn't yet. */
export const productSwitchChange = defineChange({
  async send({ product, isLinked }: { product: 'erp' | 'customer'; isLinked: boolean }) {
    if (product === 'erp' && !isLinked) await accountPost('/link/erp/confirm');
    return accountPost<SwitchResponse>(`/switch/${product}`, { return_via_path: returnsViaPath() });
  },
  invalidates: () => [],
  retry: 'idempotent',
});
export const switchToCrm = () =>
  accountPost<SwitchResponse>('/switch/crm', { return_via_path: returnsViaPath() });

export const getLinkSuggestions = () => accountApiRequest<LinkSuggestions>('/link/suggestions');
/** The other products that are linked to the user's account, or can be. */
export const linkSuggestionsQuery = () =>
  queryOptions({
    queryKey: LINK_SUGGESTIONS_KEY,
    queryFn: getLinkSuggestions,
    staleTime: 30_000,
    retry: false,
  });
/** A product that is hidden stays out of the sidebar's switcher. */
export const productVisibilityChange = defineChange({
  send: (choice: { product: string; hidden: boolean }) => accountPost('/link/hidden', choice),
  invalidates: () => [LINK_SUGGESTIONS_KEY],
  retry: 'idempotent',
});

/** The products that the sidebar's switcher can hide. */
export const LINKABLE_PRODUCTS = [
  { code: 'erp', name: 'Brimvale ERP' },
  { code: 'customer', name: 'Brimvale Consumer' },
];
