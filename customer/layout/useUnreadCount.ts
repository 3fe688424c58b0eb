import { useQuery } from '@tanstack/react-query';
import { listNotifications, notificationKeys } from '../api/notifications';

export function useUnreadCount(): number {
  const { data } = useQuery({
    queryKey: notificationKeys.badge,
    queryFn: () => listNotifications({ limit: 1 }),
    refetchInterval: 30_000,
  });
  return data?.meta.unread_count ?? 0;
}
