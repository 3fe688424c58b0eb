import { QueryClient } from '@tanstack/react-query';

const isFinal = (error: Error & { isExplained?: boolean; status?: number }) =>
  (error.isExplained && Number(error.status) < 500) || error.name === 'TimeoutError';

export const createQueryClient = (): QueryClient =>
  new QueryClient({
    defaultOptions: {
      queries: {
        // A refusal stays one, and nobody waits twice for a line that has stalled.
        retry: (count, error) => count < 1 && !isFinal(error),
        refetchOnWindowFocus: false,
        // What could not be loaded, such as on a laptop that has just woken, comes with the line.
        refetchOnReconnect: ({ state }) => state.status === 'error',
        // Without this the cache holds everything back while offline, and no button ever comes free again.
        networkMode: 'always',
      },
    },
  });
