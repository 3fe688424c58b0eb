import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { gateQueries } from '../api/gates';
import { useAuthStore } from '../frame/session';

/** Loads the signed-in user's permissions, and keeps them up to date. */
export function useGatesLoader(enabled: boolean): { loading: boolean; error: unknown } {
  const token = useAuthStore((state) => state.token) ?? '';
  const gatesLoaded = useAuthStore((state) => state.gatesLoaded);
  const setGates = useAuthStore((state) => state.setGates);

  const queries = [
    useQuery({ ...gateQueries.permissions(token), enabled }),
    useQuery({ ...gateQueries.menu(token), enabled }),
    useQuery({ ...gateQueries.functions(token), enabled }),
  ] as const;
  const [permissions, menu, functions] = [queries[0].data, queries[1].data, queries[2].data];

  useEffect(() => {
    // Only when all three are loaded. After a token refresh they are loaded again; until then the old ones apply.
    if (permissions && menu && functions) {
      setGates(permissions.permissions, menu.items, functions.functions ?? {});
    }
  }, [permissions, menu, functions, setGates]);

  // The requests are retried forever, so the error is shown as soon as the second attempt has failed.
  const failed = queries.find(({ isError, failureCount }) => isError || failureCount > 1);
  const error = gatesLoaded ? null : (failed?.failureReason ?? null);
  const waiting = !permissions || !menu || !functions;
  return { error, loading: enabled && !gatesLoaded && error === null && waiting };
}
