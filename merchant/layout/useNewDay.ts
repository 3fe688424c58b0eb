import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { useToday } from '../../common/useToday';

/** Much of what the service says holds for a day, such as who has come and which calls are late: midnight reads it again. */
export function useNewDay() {
  const queryClient = useQueryClient();
  const today = useToday();
  const read = useRef(today);
  useEffect(() => {
    if (read.current === today) return;
    read.current = today;
    // What asks for the new day by itself is on its way already.
    void queryClient.invalidateQueries({}, { cancelRefetch: false });
  }, [queryClient, today]);
}
