import { useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { sendChange } from '../../../../../common/office/calls/sendChange';
import { toastFailure } from '../../../../../common/office/toasts';
import { type Conversation, cacheReadStatus, conversationChanges } from '../../../../api/inbox/conversations';
import { useAuthStore } from '../../../../frame/session';

/** Marks the open conversation as read, and again with each new message. */
export function useConversationRead(
  conversation: Pick<Conversation, 'id' | 'last_msg_at' | 'last_preview'> | undefined,
): void {
  const queryClient = useQueryClient();
  const isKnown = useAuthStore(({ claims }) => Boolean(claims?.tenant_id && claims.user_id));
  const lastMarked = useRef('');
  useEffect(() => {
    const key = `${conversation?.id}:${conversation?.last_msg_at ?? ''}`;
    if (!conversation || !isKnown || lastMarked.current === key) return;
    lastMarked.current = key;
    sendChange(queryClient, conversationChanges.markRead, conversation.id)
      .then(() => cacheReadStatus(queryClient, conversation))
      .catch(toastFailure);
  }, [queryClient, isKnown, conversation]);
}
