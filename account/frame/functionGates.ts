import { useEffect, useState } from 'react';
import { useAuth } from './AuthProvider';
import type { ReleaseStatus } from './accountRecord';
import { apiGet } from './client';

/** Releases of the hub's functions, as the signed-in account may use them. */

export interface FunctionGateState {
  status: ReleaseStatus;
  allowed: boolean;
}

/** Unlike the other functions it stays closed unless the service opens it. */
export const JOBS_GATE = 'module.jobs';

export type FunctionGates = Record<string, FunctionGateState>;

export const fetchMyFunctions = () => apiGet<{ functions: FunctionGates }>('/me/functions/');

let cache: { accountId: number; request: Promise<FunctionGates> } | null = null;

/** Asked once for each account and page load, however many entries and routes want to know. */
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

/** `gates` is null while they load and when they could not be loaded. */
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

/** Open unless it is closed for certain: the service still refuses what the account may not use. */
export const isGateOpen = (gates: FunctionGates | null, key: string) => gates?.[key]?.allowed !== false;
