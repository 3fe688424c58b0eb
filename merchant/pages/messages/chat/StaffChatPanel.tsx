import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { CHAT_POLL_MS, type ChatThread, chatQueries } from '../../../api/inbox/staffChat';
import { ChatList } from './ChatList';
import { ChatThreadView } from './ChatThreadView';

/** Members of staff writing to each other: the list of their chats, or one of them in its place. */
export function StaffChatPanel({ threadId }: { threadId: number | null }) {
  const [state, setState] = useState<ChatThread['state']>('open');
  // The header and the tabs ask less often.
  useQuery({ ...chatQueries.unread(), refetchInterval: CHAT_POLL_MS });
  if (threadId === null) return <ChatList state={state} onState={setState} />;
  return <ChatThreadView key={threadId} id={threadId} listedState={state} />;
}
