import { useEffect, useRef, useState } from 'react';
import { useAuthStore } from '../../../frame/session';
import { openInboxChannel } from './openInboxChannel';

/** Hears of every change in the inbox; tells whether the channel is open, since without it somebody has to ask. */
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
