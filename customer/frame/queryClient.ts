import { QueryClient } from '@tanstack/react-query';
import { setPerson } from '../../common/calls/owner';
import { onSessionEnd, useAuthStore } from './session';

export function createQueryClient(): QueryClient {
  const queryClient = new QueryClient({
    defaultOptions: {
      // By default queries pause while offline, though the service worker has cached responses.
      queries: { retry: 1, refetchOnWindowFocus: false, networkMode: 'always' },
      mutations: { retry: false, networkMode: 'always' },
    },
  });
  onSessionEnd(() => {
    queryClient.clear();
    // The next consumer must not get the results of this one's unanswered requests.
    setPerson(String(useAuthStore.getState().epoch));
  });
  return queryClient;
}
