import { QueryClient } from '@tanstack/react-query';
import { whenSessionEnds } from './session';

export function createQueryClient(): QueryClient {
  const queryClient = new QueryClient({
    defaultOptions: {
      // Without this the cache holds everything back while offline, also what the worker has kept.
      queries: { retry: 1, refetchOnWindowFocus: false, networkMode: 'always' },
      mutations: { retry: false, networkMode: 'always' },
    },
  });
  whenSessionEnds(() => queryClient.clear());
  return queryClient;
}
