import { onlineManager, type Query, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useSyncExternalStore } from 'react';
import { nameOf } from '../sendOnce';
import { useToday } from '../useToday';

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
    // What asks for the new day by itself is on its way already. Any other answer on its way is still yesterday's.
    const isNew = ({ queryKey }: Query) => nameOf(queryKey).includes(today);
    void queryClient.invalidateQueries({ predicate: isNew }, { cancelRefetch: false });
    const old = { predicate: (query: Query) => !isNew(query) };
    void queryClient.cancelQueries(old).then(() => queryClient.invalidateQueries(old));
  }, [queryClient, today, isOnline]);
}
