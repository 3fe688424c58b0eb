import { onlineManager, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { useToday } from '../values/useToday';

const subscribeToConnection = (listener: () => void) => onlineManager.subscribe(listener);
const getIsOnline = () => onlineManager.isOnline();

/**
 * Reads all data again at midnight, as much of it depends on the day, such as attendance and overdue calls. A device
 * that was asleep does so as soon as it is online.
 */
export function useRefetchAtMidnight() {
  const queryClient = useQueryClient();
  const today = useToday();
  const isOnline = useSyncExternalStore(subscribeToConnection, getIsOnline);
  const lastRead = useRef(today);
  useEffect(() => {
    if (!isOnline || lastRead.current === today) return;
    lastRead.current = today;
    void queryClient.invalidateQueries();
  }, [queryClient, today, isOnline]);
}
