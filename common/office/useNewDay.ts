import { onlineManager, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { useToday } from '../values/useToday';

const watchLine = (look: () => void) => onlineManager.subscribe(look);
const hasLine = () => onlineManager.isOnline();

/**
 * Much of what the service says holds for a day, such as who has come and which calls are late: midnight reads it again. A
 * device that wakes in the morning has no line for some seconds, and reads it then.
 */
export function useNewDay() {
  const queryClient = useQueryClient();
  const today = useToday();
  const isOnline = useSyncExternalStore(watchLine, hasLine);
  const read = useRef(today);
  useEffect(() => {
    if (!isOnline || read.current === today) return;
    read.current = today;
    void queryClient.invalidateQueries();
  }, [queryClient, today, isOnline]);
}
