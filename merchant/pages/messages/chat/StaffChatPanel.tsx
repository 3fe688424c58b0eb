import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { CHAT_POLL_MS, type ChatThread, chatQueries } from '../../../api/inbox/staffChat';
import { ChatList } from './ChatList';
import { ChatThreadView } from './ChatThreadView';

/** Chats between staff: the list, or the open chat. */
export function StaffChatPanel({ threadId }: { threadId: number | null }) {
  const [state, setState] = useState<ChatThread['state']>('open');
  // Polls more often here; the header and the tabs share this query.
  useQuery({ ...chatQueries.unread(), refetchInterval: CHAT_POLL_MS });
  if (threadId === null) return <ChatList state={state} onState={setState} />;
  return <ChatThreadView key={threadId} id={threadId} listedState={state} />;
}
