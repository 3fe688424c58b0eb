import { QueryClient } from '@tanstack/react-query';
import { setPerson } from '../../common/calls/owner';
import { useAuthStore, whenSessionEnds } from './session';

export function createQueryClient(): QueryClient {
  const queryClient = new QueryClient({
    defaultOptions: {
      // Without this the cache holds everything back while offline, also what the worker has kept.
      queries: { retry: 1, refetchOnWindowFocus: false, networkMode: 'always' },
      mutations: { retry: false, networkMode: 'always' },
    },
  });
  whenSessionEnds(() => {
    queryClient.clear();
    // What this consumer has pressed is not done for the next one.
    setPerson(String(useAuthStore.getState().epoch));
  });
  return queryClient;
}
