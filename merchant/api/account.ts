import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../common/office/calls/defineChange';
import { APP_BASE_PATH } from '../frame/addresses';
import { type AuthTokens, accountApiRequest } from '../frame/client';
import { publicApiRequest } from '../frame/publicClient';
import { del, get, patch, post } from './request';

/** The signed-in member of staff, the staff directory's endpoints, and the way into the platform's products. */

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

export interface AccountMatch {
  account_id: number;
  email: string;
  full_name: string;
  phone: string;
}

interface NewMember {
  email: string;
  full_name: string;
  role: string;
}

export const ME_KEY = ['me'] as const;
export const LINK_SUGGESTIONS_KEY = ['account-link-suggestions'] as const;

export const getMe = () => get<CrmMe>('/api/v1/auth/me/');
export const updateMe = (fields: Partial<CrmMe>) => patch<CrmMe>('/api/v1/auth/me/', fields);

export function uploadAvatar(file: File, userId?: number) {
  const form = new FormData();
  form.append('file', file);
  if (userId !== undefined) form.append('user_id', String(userId));
  return post<{ avatar_url: string }>('/api/v1/auth/me/avatar/', form);
}

export const getLoginHistory = (limit = 50) =>
  get<{ items: LoginHistoryEntry[] }>(`/api/v1/auth/me/login-history/?limit=${limit}`);
export const exportChange = defineChange({
  send: () => post('/api/v1/auth/me/data-requests/', { request_type: 'export' }),
  touches: () => [],
  again: 'harmless',
});
const SESSIONS_KEY = ['auth', 'sessions'];
export const sessionsQuery = () =>
  queryOptions({
    queryKey: SESSIONS_KEY,
    queryFn: () => get<{ items: SessionEntry[] }>('/api/v1/auth/sessions/'),
  });
export const sessionChanges = {
  revoke: defineChange({
    send: (id: number) => del(`/api/v1/auth/sessions/${id}/`),
    touches: () => [SESSIONS_KEY],
    again: 'harmless',
  }),
  logoutAll: defineChange({
    send: () => post('/api/v1/auth/logout-all/', {}),
    touches: () => [SESSIONS_KEY],
    again: 'harmless',
  }),
};
export const logout = () => post('/api/v1/auth/logout/', {});

export const createInvite = (member: NewMember) => post('/api/v1/auth/invites/', member);
export const createUserDirect = (member: NewMember & { send_invite: boolean; account_id?: number }) =>
  post('/api/v1/auth/users/direct-create/', member);
export const searchAccounts = (q: string) =>
  get<{ results: AccountMatch[] }>(`/api/v1/auth/users/search-accounts/?q=${encodeURIComponent(q)}`);
export const bulkInvite = (csvText: string) =>
  post<{ created_count: number; error_count: number }>('/api/v1/auth/invites/bulk/', { csv_text: csvText });
export const resendInvite = (id: number) => post(`/api/v1/auth/invites/${id}/resend/`, {});

export type LifecycleAction = 'reactivate' | 'deactivate' | 'suspend' | 'unlock';
export const setUserLifecycle = (id: number, action: LifecycleAction) =>
  post(`/api/v1/auth/users/${id}/lifecycle/`, { action });
export const transferOwnership = (targetUserId: number) =>
  post('/api/v1/auth/ownership/transfer/', { target_user_id: targetUserId, confirm: true });
export const changeUserEmail = (id: number, newEmail: string, actorPassword: string) =>
  post<{ email: string }>(`/api/v1/auth/users/${id}/email/`, {
    new_email: newEmail,
    actor_password: actorPassword,
  });
export const sendPasswordReset = (id: number) =>
  post<{ email_sent: boolean }>(`/api/v1/auth/users/${id}/password-reset/`, {});
export const setUserPassword = (id: number, newPassword: string, actorPassword: string) =>
  post(`/api/v1/auth/users/${id}/set-password/`, {
    new_password: newPassword,
    actor_password: actorPassword,
  });

const IPS_KEY = ['security', 'ips'];
export const ipActivityQuery = () =>
  queryOptions({ queryKey: IPS_KEY, queryFn: () => get<{ ips: IpActivity[] }>('/api/v1/security/ips/') });
export const ipChanges = {
  block: defineChange({
    send: (entry: { ip: string; reason?: string | undefined }) => post('/api/v1/security/ips/block/', entry),
    touches: () => [IPS_KEY],
    again: 'harmless',
  }),
  unblock: defineChange({
    send: (ip: string) => post('/api/v1/security/ips/unblock/', { ip }),
    touches: () => [IPS_KEY],
    again: 'harmless',
  }),
};

/** Redeems a hand-off code. */
export const consumeSsoCode = (code: string) =>
  publicApiRequest<AuthTokens>(`/api/v1/sso/consume?code=${encodeURIComponent(code)}`);

interface ProductLink {
  linked: boolean;
  suggestion?: unknown;
}

export interface LinkSuggestions {
  /** Somebody else has set the password of the account. */
  must_change_password?: boolean;
  hidden_products?: string[];
  erp?: ProductLink;
  customer?: ProductLink;
  modules?: (ProductLink & { code: string; display_name: string })[];
}

interface SwitchAnswer {
  /** Address of the product, with a one-time code. */
  redirect_url: string;
}

const accountPost = <Answer>(path: string, body?: object) =>
  accountApiRequest<Answer>(path, { method: 'POST', ...(body && { body: JSON.stringify(body) }) });

export interface AccountLoginAnswer {
  mfa_required?: boolean;
}

export const accountLogin = (email: string, password: string) =>
  accountPost<AccountLoginAnswer>('/auth/login', { email, password });

/** Whether the account service shall lead back under its own `/crm` path. */
export const returnsViaPath = () => APP_BASE_PATH === '/crm';

/** Leads to another product of the person's account; the ERP is linked first where it isn't yet. */
export const productSwitch = defineChange({
  async send({ product, isLinked }: { product: 'erp' | 'customer'; isLinked: boolean }) {
    if (product === 'erp' && !isLinked) await accountPost('/link/erp/confirm');
    return accountPost<SwitchAnswer>(`/switch/${product}`, { return_via_path: returnsViaPath() });
  },
  touches: () => [],
  again: 'harmless',
});
export const switchToCrm = () =>
  accountPost<SwitchAnswer>('/switch/crm', { return_via_path: returnsViaPath() });

export const getLinkSuggestions = () => accountApiRequest<LinkSuggestions>('/link/suggestions');
/** A product that is hidden stays out of the sidebar's switcher. */
export const productVisibility = defineChange({
  send: (choice: { product: string; hidden: boolean }) => accountPost('/link/hidden', choice),
  touches: () => [LINK_SUGGESTIONS_KEY],
  again: 'harmless',
});

/** The products that the sidebar's switcher can hide. */
export const LINKABLE_PRODUCTS = [
  { code: 'erp', name: 'Brimvale ERP' },
  { code: 'customer', name: 'Brimvale Consumer' },
];
