import { useEffect, useRef, useState } from 'react';
import { useAuthStore } from '../../../frame/session';
import { openInboxChannel } from './openInboxChannel';

/** Calls `onChange` when the inbox changes. Returns whether the socket is connected; if not, the caller has to poll. */
export function useInboxSocket(onChange: () => Promise<unknown>): boolean {
  const token = useAuthStore((state) => state.token);
  const [isOpen, setIsOpen] = useState(false);
  const latestOnChange = useRef(onChange);
  useEffect(() => {
    latestOnChange.current = onChange;
  });
  useEffect(() => {
    if (!token || typeof WebSocket === 'undefined') return;
    return openInboxChannel(token, { onChange: () => latestOnChange.current(), onOpen: setIsOpen });
  }, [token]);
  return isOpen;
}
