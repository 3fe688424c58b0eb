import { useQuery } from '@tanstack/react-query';
import { notificationQueries } from '../api/notifications';

export function useUnreadCount(): number {
  const { data } = useQuery({ ...notificationQueries.badge(), refetchInterval: 30_000 });
  return data?.meta.unread_count ?? 0;
}
