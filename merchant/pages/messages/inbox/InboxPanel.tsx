import { keepPreviousData, type Query, useQuery, useQueryClient } from '@tanstack/react-query';
import { startTransition, useEffect, useOptimistic, useState } from 'react';
import { Navigate, useNavigate, useSearchParams } from 'react-router';
import { isRefusal } from '../../../../common/calls/sendOnce';
import { conversationQueries, inboxKeys } from '../../../api/inbox/conversations';
import { ConversationView } from './conversation/ConversationView';
import { InboxList } from './InboxList';
import { conversationsOnShow, filtersOf, type ListChoice, START_CHOICE, STEP } from './listChoice';
import { useInboxSocket } from './useInboxSocket';

const LIVE = 60_000;
const ALONE = 8000;

const gotNoAnswer = ({ state }: Query) => state.status === 'error' && !isRefusal(state.error);

/** So far back unread conversations are looked for without "Show more". */
const FURTHEST = 1000;

/** Customers of every channel: the list of their conversations, or one of them in its place. */
export function InboxPanel({ conversationId }: { conversationId: number | null }) {
  const [query] = useSearchParams();
  // Facebook sends people back to the inbox after they have signed in to connect a page.
  if (query.has('code') && query.has('state')) return <Navigate to={`/messages/advanced?${query}`} replace />;
  return <Inbox conversationId={conversationId} />;
}

function Inbox({ conversationId }: { conversationId: number | null }) {
  const queryClient = useQueryClient();
  const isLive = useInboxSocket(() => queryClient.invalidateQueries({ queryKey: inboxKeys.all }));
  const refetchInterval = isLive ? LIVE : ALONE;
  const [choice, setChoice] = useState(START_CHOICE);
  /** The conversation beside which the order form was opened. */
  const [orderingIn, setOrderingIn] = useState<number | null>(null);
  const navigate = useNavigate();
  /** The router takes a moment to lead people to another one, and what they type meanwhile is for there. */
  const [shownId, show] = useOptimistic(conversationId);
  const open = (id: number) =>
    startTransition(() => {
      show(id);
      void navigate(`/messages/inbox/${id}`);
    });
  const list = useQuery({
    ...conversationQueries.list(filtersOf(choice)),
    refetchInterval,
    placeholderData: keepPreviousData,
    // Beside an open conversation nobody sees the next messages of others.
    enabled: ({ state }) => shownId === null || state.data === undefined,
  });
  useEffect(() => {
    // The inbox stays open all day: names, groups and pages come back as well once the service answers again.
    const failed = { type: 'active', predicate: gotNoAnswer } as const;
    const asking = setInterval(() => {
      void queryClient.refetchQueries(failed, { cancelRefetch: false });
    }, ALONE);
    return () => clearInterval(asking);
  }, [queryClient]);

  const { chip, limit } = choice;
  const isFull = !list.isPlaceholderData && list.data !== undefined && list.data.length >= limit;
  // Somebody may wait for an answer behind a day's newer conversations that are all read.
  if (chip === 'unread' && isFull && limit < FURTHEST && !conversationsOnShow(list.data, chip).length) {
    setChoice({ ...choice, limit: limit + 4 * STEP });
  }

  if (shownId === null) {
    // Of what was looked through for unread ones the next chip draws no more than usual.
    const limitOf = (now: ListChoice, next?: string) => (next && now.chip === 'unread' ? STEP : now.limit);
    const change = (changes: Partial<ListChoice>) =>
      setChoice((now) => ({ ...now, limit: limitOf(now, changes.chip), ...changes }));
    return <InboxList list={list} choice={choice} onChange={change} />;
  }
  return (
    <ConversationView
      key={shownId}
      id={shownId}
      choice={choice}
      listed={list.data ?? []}
      refetchInterval={refetchInterval}
      orderingIn={orderingIn}
      onOrdering={setOrderingIn}
      onOpen={open}
    />
  );
}
