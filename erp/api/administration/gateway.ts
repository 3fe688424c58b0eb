import { queryOptions } from '@tanstack/react-query';
import { goneFrom } from '../../../common/calls/retry';
import { isRefusal, sendOnce } from '../../../common/calls/sendOnce';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery } from '../../../common/office/calls/query';
import { publicApiRequest } from '../../frame/publicClient';
import { del, get, patch, post } from '../request';

/** Login, the current user with their sessions and second factor, and the functions that are enabled. */

export interface Tokens {
  access: string;
  /** Missing after a token refresh that keeps the old one. */
  refresh?: string;
}
export interface SecondFactorNeeded {
  requires_2fa: true;
  pending_token: string;
}
export interface Profile {
  customer: {
    full_name: string;
    email: string;
    phone: string | null;
    status: string;
    profile_picture: string | null;
  };
  is_owner: boolean;
  is_platform_staff: boolean;
  entitlements: { tenant_code: string; schema_name: string; module_code: string }[];
}
export interface LoginSession {
  id: string | number;
  device_info: string;
  ip: string;
  last_seen_at: string;
  is_current: boolean;
}
export interface TwoFactorStatus {
  enabled: boolean;
  backup_codes_remaining: number;
}

export type FunctionStatus = 'on' | 'founder_only' | 'off';
export interface FunctionGateState {
  status: FunctionStatus;
  allowed: boolean;
}
export interface FunctionCatalogItem {
  feature_key: string;
  name: string;
  name_bn: string | null;
  module_code: string;
  version: string;
  status: FunctionStatus;
  updated_at: string | null;
}
export interface FunctionHistoryRow {
  id: number;
  feature_key: string;
  feature_name: string;
  before_status: FunctionStatus | null;
  after_status: FunctionStatus | null;
  actor_name: string;
  occurred_at: string;
}

const publicPost = <Answer>(path: string, body: object) =>
  publicApiRequest<Answer>(path, { method: 'POST', body: JSON.stringify(body) });
const cleanEmail = (email: string) => email.trim().toLowerCase();

/** Sent without an access token. */
export const loginWithPassword = (login: { email: string; password: string }) =>
  publicPost<Tokens | SecondFactorNeeded>('/gateway/login-password', login);
export const verifyTwoFactor = (proof: { pending_token: string; code: string }) =>
  publicPost<Tokens>('/gateway/2fa/verify', proof);
export const forgotPassword = (email: string) =>
  publicPost<unknown>('/gateway/forgot-password', { email: cleanEmail(email) });
export const resetPassword = sendOnce(
  ({ email, code, new_password }: { email: string; code: string; new_password: string }) =>
    publicPost<Tokens | SecondFactorNeeded>('/gateway/reset-password', {
      email: cleanEmail(email),
      code: code.trim(),
      new_password,
    }),
  // The code works only once. After a lost response, a login with the new password shows whether the reset worked.
  ({ email, new_password }) =>
    loginWithPassword({ email: cleanEmail(email), password: new_password }).catch((error: unknown) => {
      if (isRefusal(error)) return undefined;
      throw error;
    }),
);
export const consumeSsoCode = (code: string) => publicPost<Tokens>('/gateway/sso/consume', { code });

export const getMe = () => get<Profile>('/gateway/me');
export const listSessions = () =>
  get<{ results: LoginSession[] }>('/gateway/sessions').then(({ results }) => results);
export const revokeSession = (id: LoginSession['id']) => post(`/gateway/sessions/${id}/revoke`);
export const getTwoFactorStatus = () => get<TwoFactorStatus>('/gateway/2fa/status');
export const fetchMyFunctions = () =>
  get<{ functions: Record<string, FunctionGateState>; account_sync_enabled: boolean }>(
    '/gateway/me/functions',
  );
export const fetchFunctionCatalog = () =>
  get<{ items: FunctionCatalogItem[]; account_sync_enabled: boolean }>('/gateway/function-controller/');
export const fetchFunctionHistory = (limit = 50) =>
  get<{ items: FunctionHistoryRow[] }>(
    `/gateway/function-controller/history/${buildQuery({ limit: String(limit) })}`,
  ).then(({ items }) => items);

/** The layout uses these queries, so they would be refetched each time it mounts. */
const FRAME = { retry: false, staleTime: 5 * 60_000 } as const;

export const gatewayQueries = {
  me: () => queryOptions({ queryKey: ['me'], queryFn: getMe, ...FRAME }),
  sessions: () => queryOptions({ queryKey: ['sessions'], queryFn: listSessions, retry: false }),
  twoFactor: () => queryOptions({ queryKey: ['2fa-status'], queryFn: getTwoFactorStatus, retry: false }),
  myFunctions: () => queryOptions({ queryKey: ['my-functions'], queryFn: fetchMyFunctions, ...FRAME }),
  functionCatalog: () =>
    queryOptions({ queryKey: ['function-controller', 'catalog'], queryFn: fetchFunctionCatalog }),
  functionHistory: (limit = 50) =>
    queryOptions({
      queryKey: ['function-controller', 'history', limit],
      queryFn: () => fetchFunctionHistory(limit),
    }),
};

interface OwnFields {
  full_name?: string;
  email: string | null;
  phone: string | null;
}
const touchedBySecondFactor = () => [['2fa-status']];
export const gatewayChanges = {
  updateMe: defineChange({
    send: async (edit: Omit<Edit<OwnFields>, 'id'>): Promise<unknown> =>
      patch('/gateway/me', mergeFields(edit, (await getMe()).customer)),
    invalidates: () => [['me']],
    retry: 'idempotent',
  }),
  revokeSession: defineChange({
    send: revokeSession,
    invalidates: () => [['sessions']],
    retry: goneFrom(listSessions, (session, id) => session.id === id),
  }),
  /** `status_url` is the page with the deletion's progress. It is also mailed, in case the response gets lost. */
  deleteMyAccount: defineChange({
    send: (password: string) =>
      del<{ status_url?: string }>('/gateway/me/delete', { password, confirmation: 'DELETE' }),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  setupTwoFactor: defineChange({
    send: () => post<{ qr_png_data_url: string; secret: string }>('/gateway/2fa/setup'),
    invalidates: () => [],
    retry: 'byHand',
  }),
  /** Only the first response contains the backup codes; if it gets lost, the list is empty. */
  confirmTwoFactor: defineChange({
    send: (code: string) => post<{ backup_codes: string[] }>('/gateway/2fa/confirm', { code }),
    invalidates: touchedBySecondFactor,
    retry: async () => ((await getTwoFactorStatus()).enabled ? { backup_codes: [] } : undefined),
  }),
  disableTwoFactor: defineChange({
    send: (code: string): Promise<unknown> => post('/gateway/2fa/disable', { code }),
    invalidates: touchedBySecondFactor,
    retry: async () => ((await getTwoFactorStatus()).enabled ? undefined : true),
  }),
  updateFunctionStatus: defineChange({
    send: ({ key, status }: { key: string; status: FunctionStatus }): Promise<unknown> =>
      patch(`/gateway/function-controller/${encodeURIComponent(key)}/`, { status }),
    invalidates: () => [['function-controller'], ['my-functions']],
    retry: 'idempotent',
  }),
};
