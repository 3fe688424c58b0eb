import { useEffect, useRef, useState } from 'react';
import { useAuthStore } from '../../../frame/session';
import { openInboxChannel } from './openInboxChannel';

/** Calls `onNews` when the inbox changes. Returns whether the socket is connected; if not, the caller has to poll. */
export function useInboxSocket(onNews: () => Promise<unknown>): boolean {
  const token = useAuthStore((state) => state.token);
  const [isOpen, setIsOpen] = useState(false);
  const latest = useRef(onNews);
  useEffect(() => {
    latest.current = onNews;
  });
  useEffect(() => {
    if (!token || typeof WebSocket === 'undefined') return;
    return openInboxChannel(token, { onNews: () => latest.current(), onOpen: setIsOpen });
  }, [token]);
  return isOpen;
}
