import { useEffect, useRef } from 'react';
import { useAuthStore } from '../frame/session';
import { openLiveChannel, type RealtimeEvent } from './liveChannel';

/**
 * Receives new messages and notifications while the component is mounted and the consumer signed in. `isOfPage`: what the
 * page has loaded may already be outdated when the channel opens, so that counts as a restored connection, too.
 */
export function useRealtimeMessages(onEvent: (event: RealtimeEvent) => void, isOfPage = false): void {
  const token = useAuthStore((state) => state.token);
  const newest = useRef(onEvent);
  useEffect(() => {
    newest.current = onEvent;
  });
  const mayHaveMissed = useRef(isOfPage);
  useEffect(() => {
    if (!token) return;
    const isRenewed = mayHaveMissed.current;
    mayHaveMissed.current = true;
    return openLiveChannel(token, (event) => newest.current(event), isRenewed);
  }, [token]);
}
