import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useState } from 'react';
import { openLiveSocket } from '../../../common/calls/liveSocket';
import { isNativePlatform } from '../../../common/device/bridge';
import {
  type Reader,
  type SupportMessage,
  supportQueries,
  TOUCHED_BY_MESSAGE,
} from '../../api/administration/support';
import { API_BASE } from '../../frame/addresses';
import { useSession } from '../../frame/session';

const MAX_RECONNECT_DELAY = 16_000;

/** The WebSocket is on the page's own host. In the phone app, the page has no host. */
const liveHost = () =>
  (isNativePlatform() ? new URL(API_BASE).origin : window.location.origin).replace(/^http/, 'ws');

/** Adds new messages of a conversation to its cached list. Returns whether the connection is open. */
export function useLiveThread(id: number, reader: Reader): boolean {
  const queryClient = useQueryClient();
  const [isOpen, setOpen] = useState(false);
  const role = typeof reader === 'string' ? reader : undefined;
  const chatToken = typeof reader === 'string' ? undefined : reader.token;

  useEffect(() => {
    const token = chatToken === undefined ? useSession.getState().token : null;
    if (chatToken === undefined && !token) return;
    const query = chatToken === undefined ? '' : `?chat_token=${encodeURIComponent(chatToken)}`;
    const { queryKey } = supportQueries.messages(id, role ?? { token: chatToken ?? '' });
    const refetchMessages = () => {
      for (const key of TOUCHED_BY_MESSAGE) void queryClient.invalidateQueries({ queryKey: key });
    };
    const close = openLiveSocket({
      address: `${liveHost()}/erp/ws/support/${query}`,
      token: token ?? undefined,
      longestWait: MAX_RECONNECT_DELAY,
      onOpen(socket, isReconnected) {
        setOpen(true);
        socket.send(JSON.stringify({ type: 'subscribe', ticket_id: id }));
        if (isReconnected) refetchMessages();
      },
      onClose: () => setOpen(false),
      onMessage(frame) {
        const { type, message } = (frame ?? {}) as { type?: string; message?: SupportMessage };
        if (type !== 'message' || !message) return;
        queryClient.setQueryData(queryKey, (messages: SupportMessage[] = []) =>
          messages.some((one) => one.id === message.id) ? messages : [...messages, message],
        );
        refetchMessages();
      },
    });
    return () => {
      close();
      setOpen(false);
    };
  }, [id, role, chatToken, queryClient]);

  return isOpen;
}
