import { QueryClient } from '@tanstack/react-query';

const isFinal = (error: Error & { isExplained?: boolean; status?: number }) =>
  (error.isExplained && Number(error.status) < 500) || error.name === 'TimeoutError';

export const createQueryClient = (): QueryClient =>
  new QueryClient({
    defaultOptions: {
      queries: {
        // No retry after the service's refusal, nor after a timeout.
        retry: (count, error) => count < 1 && !isFinal(error),
        refetchOnWindowFocus: false,
        // Only failed queries are repeated when the device is online again, such as after a laptop's sleep.
        refetchOnReconnect: ({ state }) => state.status === 'error',
        // By default the library pauses requests while offline, and buttons would stay loading.
        networkMode: 'always',
      },
    },
  });
