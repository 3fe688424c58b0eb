import { queryOptions } from '@tanstack/react-query';
import { ApiError } from '../../common/office/calls/ApiError';
import type { PermissionCode } from '../frame/permissionCode';
import type { FunctionGateState, MenuVisibilityRow } from '../frame/session';
import { ME_KEY } from './account';
import { get } from './request';

/** What the signed-in user may see and use. */

const getMyPermissions = () => get<{ permissions: PermissionCode[] }>('/api/v1/me/permissions/');
const getMyMenu = () => get<{ items: MenuVisibilityRow[] }>('/api/v1/me/menu/');
const getMyFunctions = () => get<{ functions?: Record<string, FunctionGateState> }>('/api/v1/me/functions/');

/** Network and server errors. Any other error is a definite response that a retry wouldn't change. */
export const isRetryableGateError = (error: unknown) =>
  !(error instanceof ApiError) || error.status >= 500 || error.message === 'unexpected_response';

export const GATE_QUERY_RETRY = {
  retry: (_failures: number, error: unknown) => isRetryableGateError(error),
  retryDelay: (failures: number) => Math.min(1000 * 2 ** failures, 30_000),
};

const shared = { ...GATE_QUERY_RETRY, refetchOnWindowFocus: true };

/** Cached by token, so that one session never uses the permissions of another. */
export const gateQueries = {
  permissions: (token: string) =>
    queryOptions({
      ...shared,
      queryKey: [...ME_KEY, 'permissions', token],
      queryFn: getMyPermissions,
      staleTime: 60_000,
    }),
  menu: (token: string) =>
    queryOptions({ ...shared, queryKey: [...ME_KEY, 'menu', token], queryFn: getMyMenu, staleTime: 15_000 }),
  functions: (token: string) =>
    queryOptions({
      ...shared,
      queryKey: [...ME_KEY, 'functions', token],
      queryFn: getMyFunctions,
      staleTime: 15_000,
    }),
};
