import { keepPreviousData, useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { Navigate, useSearchParams } from 'react-router';
import { conversationQueries, inboxKeys } from '../../../api/conversations';
import { ConversationView } from './conversation/ConversationView';
import { InboxList } from './InboxList';
import { type InboxView, inboxFilters, START_VIEW } from './inboxView';
import { useInboxSocket } from './useInboxSocket';

const LIVE = 60_000;
const ALONE = 8000;

/** Customers of every channel: the list of their conversations, or one of them in its place. */
export function InboxPanel({ conversationId }: { conversationId: number | null }) {
  const [query] = useSearchParams();
  // Facebook sends people back to the inbox after they have signed in to connect a page.
  if (query.has('code') && query.has('state')) return <Navigate to={`/messages/advanced?${query}`} replace />;
  return <Inbox conversationId={conversationId} />;
}

function Inbox({ conversationId }: { conversationId: number | null }) {
  const queryClient = useQueryClient();
  const isLive = useInboxSocket(() => void queryClient.invalidateQueries({ queryKey: inboxKeys.all }));
  const refetchInterval = isLive ? LIVE : ALONE;
  const [view, setView] = useState(START_VIEW);
  /** The conversation beside which the order form was opened. */
  const [orderingIn, setOrderingIn] = useState<number | null>(null);
  const list = useQuery({
    ...conversationQueries.list(inboxFilters(view)),
    refetchInterval,
    placeholderData: keepPreviousData,
  });
  const whole = useQuery({ ...conversationQueries.whole(), refetchInterval });

  if (conversationId === null) {
    const change = (changes: Partial<InboxView>) => setView((now) => ({ ...now, ...changes }));
    return <InboxList list={list} view={view} onChange={change} />;
  }
  return (
    <ConversationView
      key={conversationId}
      id={conversationId}
      view={view}
      everything={whole.data ?? list.data ?? []}
      refetchInterval={refetchInterval}
      orderingIn={orderingIn}
      onOrdering={setOrderingIn}
    />
  );
}
