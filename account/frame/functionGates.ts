import { useEffect, useState } from 'react';
import { useAuth } from './AuthProvider';
import type { ReleaseStatus } from './accountRecord';
import { apiGet } from './client';

/** Feature gates: which functions of the hub the signed-in account may use. */

export interface FunctionGateState {
  status: ReleaseStatus;
  allowed: boolean;
}

/** Closed by default, unlike the other gates. */
export const JOBS_GATE = 'module.jobs';

export type FunctionGates = Record<string, FunctionGateState>;

export const fetchMyFunctions = () => apiGet<{ functions: FunctionGates }>('/me/functions/');

let cache: { accountId: number; request: Promise<FunctionGates> } | null = null;

/** Cached for each account until the page is reloaded. */
export function loadFunctionGates(accountId: number): Promise<FunctionGates> {
  if (cache?.accountId === accountId) return cache.request;
  const request = Promise.resolve()
    .then(fetchMyFunctions)
    .then(({ functions }) => functions);
  const entry = { accountId, request };
  cache = entry;
  request.catch(() => {
    if (cache === entry) cache = null;
  });
  return request;
}

/** `gates` is null while loading and after a failure. */
export function useFunctionGates(): { gates: FunctionGates | null; settled: boolean } {
  const accountId = useAuth().suggestions?.account_id ?? null;
  const [loaded, setLoaded] = useState<{ accountId: number; gates: FunctionGates | null } | null>(null);

  useEffect(() => {
    if (accountId === null) return;
    let wanted = true;
    const settle = (gates: FunctionGates | null) => {
      if (wanted) setLoaded({ accountId, gates });
    };
    loadFunctionGates(accountId).then(settle, () => settle(null));
    return () => {
      wanted = false;
    };
  }, [accountId]);

  const settled = accountId !== null && loaded?.accountId === accountId;
  return { gates: settled ? loaded.gates : null, settled };
}

/** Open unless known to be closed: the service checks the permission as well. */
export const isGateOpen = (gates: FunctionGates | null, key: string) => gates?.[key]?.allowed !== false;
