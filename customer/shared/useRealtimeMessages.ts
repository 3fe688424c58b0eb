import { useEffect, useRef } from 'react';
import { useAuthStore } from '../frame/session';
import { openLiveChannel, type RealtimeEvent } from './liveChannel';

/** Receives new messages and notifications while the component is mounted and the consumer signed in. */
export function useRealtimeMessages(onEvent: (event: RealtimeEvent) => void): void {
  const token = useAuthStore((state) => state.token);
  const newest = useRef(onEvent);
  useEffect(() => {
    newest.current = onEvent;
  });
  const hasListened = useRef(false);
  useEffect(() => {
    if (!token) return;
    const isRenewed = hasListened.current;
    hasListened.current = true;
    return openLiveChannel(token, (event) => newest.current(event), isRenewed);
  }, [token]);
}
