import { notifications } from '@mantine/notifications';
import { MutationCache, QueryClient } from '@tanstack/react-query';
import { say } from '../words';

/** Failed changes are reported here unless the change reports its own. */
export function createQueryClient(): QueryClient {
  return new QueryClient({
    defaultOptions: {
      // Without this the cache holds everything back while offline, and no button ever comes free again.
      queries: { retry: 1, refetchOnWindowFocus: false, networkMode: 'always' },
      mutations: { retry: false, networkMode: 'always' },
    },
    mutationCache: new MutationCache({
      onError(error: unknown, _variables, _context, mutation) {
        if (mutation.options.onError) return;
        const message = error instanceof Error ? error.message : say('error');
        notifications.show({ color: 'red', message });
      },
    }),
  });
}
