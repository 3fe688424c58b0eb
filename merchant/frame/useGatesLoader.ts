import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { ApiError } from '../../common/office/calls/ApiError';
import { apiRequest } from './client';
import type { PermissionCode } from './permissionCode';
import { type FunctionGateState, type MenuVisibilityRow, useAuthStore } from './session';

const fetchMyPermissions = () => apiRequest<{ permissions: PermissionCode[] }>('/api/v1/me/permissions/');
const fetchMyMenu = () => apiRequest<{ items: MenuVisibilityRow[] }>('/api/v1/me/menu/');
const fetchMyFunctions = () =>
  apiRequest<{ functions?: Record<string, FunctionGateState> }>('/api/v1/me/functions/');

/** A bad line or a service out of order; anything else is the service's decision. */
export const isRetryableGateError = (error: unknown) =>
  !(error instanceof ApiError) || error.status >= 500 || error.message === 'unexpected_response';

export const GATE_QUERY_RETRY = {
  retry: (_failures: number, error: unknown) => isRetryableGateError(error),
  retryDelay: (failures: number) => Math.min(1000 * 2 ** failures, 30_000),
};

/** Loads what the signed-in person may see, and keeps it up to date. */
export function useGatesLoader(enabled: boolean): { loading: boolean; error: unknown } {
  const token = useAuthStore((state) => state.token) ?? '';
  const gatesLoaded = useAuthStore((state) => state.gatesLoaded);
  const setGates = useAuthStore((state) => state.setGates);

  const shared = { ...GATE_QUERY_RETRY, enabled, refetchOnWindowFocus: true };
  const queries = [
    useQuery({
      ...shared,
      queryKey: ['me', 'permissions', token],
      queryFn: fetchMyPermissions,
      staleTime: 60_000,
    }),
    useQuery({ ...shared, queryKey: ['me', 'menu', token], queryFn: fetchMyMenu, staleTime: 15_000 }),
    useQuery({
      ...shared,
      queryKey: ['me', 'functions', token],
      queryFn: fetchMyFunctions,
      staleTime: 15_000,
    }),
  ] as const;
  const [permissions, menu, functions] = [queries[0].data, queries[1].data, queries[2].data];

  useEffect(() => {
    // Never with fewer than all three: a renewed token loads them anew while the old ones stay in force.
    if (permissions && menu && functions) {
      setGates(permissions.permissions, menu.items, functions.functions ?? {});
    }
  }, [permissions, menu, functions, setGates]);

  // It is tried for ever; whoever waits is told why as soon as a second attempt has failed.
  const failed = queries.find(({ isError, failureCount }) => isError || failureCount > 1);
  const error = gatesLoaded ? null : (failed?.failureReason ?? null);
  const waiting = !permissions || !menu || !functions;
  return { error, loading: enabled && !gatesLoaded && error === null && waiting };
}
