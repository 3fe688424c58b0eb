import { keepPreviousData, type Query, useQuery, useQueryClient } from '@tanstack/react-query';
import { startTransition, useEffect, useOptimistic, useState } from 'react';
import { Navigate, useNavigate, useSearchParams } from 'react-router';
import { isRefusal } from '../../../../common/calls/sendOnce';
import { conversationQueries, inboxKeys } from '../../../api/inbox/conversations';
import { ConversationView } from './conversation/ConversationView';
import { InboxList } from './InboxList';
import {
  CONVERSATIONS_PER_STEP,
  DEFAULT_FILTERS,
  type ListFilters,
  toConversationFilters,
  visibleConversations,
} from './listFilters';
import { useInboxSocket } from './useInboxSocket';

const LIVE_POLL_MS = 60_000;
const OFFLINE_POLL_MS = 8000;

const failedWithoutResponse = ({ state }: Query) => state.status === 'error' && !isRefusal(state.error);

/** Up to this many conversations are searched for unread ones automatically. */
const MAX_SEARCHED = 1000;

/** Conversations with customers of all channels: the list, or the open conversation. */
export function InboxPanel({ conversationId }: { conversationId: number | null }) {
  const [query] = useSearchParams();
  // Facebook redirects to the inbox after the sign-in to connect a page.
  if (query.has('code') && query.has('state')) return <Navigate to={`/messages/advanced?${query}`} replace />;
  return <Inbox conversationId={conversationId} />;
}

function Inbox({ conversationId }: { conversationId: number | null }) {
  const queryClient = useQueryClient();
  const isLive = useInboxSocket(() => queryClient.invalidateQueries({ queryKey: inboxKeys.all }));
  const refetchInterval = isLive ? LIVE_POLL_MS : OFFLINE_POLL_MS;
  const [filters, setFilters] = useState(DEFAULT_FILTERS);
  /** Id of the conversation in which the order form was opened. */
  const [orderingIn, setOrderingIn] = useState<number | null>(null);
  const navigate = useNavigate();
  /** Shows another conversation before the router has navigated to it, so that text typed meanwhile goes there. */
  const [shownId, show] = useOptimistic(conversationId);
  const open = (id: number) =>
    startTransition(() => {
      show(id);
      void navigate(`/messages/inbox/${id}`);
    });
  const list = useQuery({
    ...conversationQueries.list(toConversationFilters(filters)),
    refetchInterval,
    placeholderData: keepPreviousData,
    // Not refetched while a conversation is open, as the list isn't visible then.
    enabled: ({ state }) => shownId === null || state.data === undefined,
  });
  useEffect(() => {
    // The inbox stays open all day, so all failed queries are retried until the service responds again.
    const failed = { type: 'active', predicate: failedWithoutResponse } as const;
    const retryTimer = setInterval(() => {
      void queryClient.refetchQueries(failed, { cancelRefetch: false });
    }, OFFLINE_POLL_MS);
    return () => clearInterval(retryTimer);
  }, [queryClient]);

  const { chip, limit } = filters;
  const isFull = !list.isPlaceholderData && list.data !== undefined && list.data.length >= limit;
  // Loads more conversations while all loaded ones are read, as an older one may be unread.
  if (chip === 'unread' && isFull && limit < MAX_SEARCHED && !visibleConversations(list.data, chip).length) {
    setFilters({ ...filters, limit: limit + 4 * CONVERSATIONS_PER_STEP });
  }

  if (shownId === null) {
    // The search for unread conversations may have raised the limit, which the next chip doesn't need.
    const limitOf = (now: ListFilters, next?: string) =>
      next && now.chip === 'unread' ? CONVERSATIONS_PER_STEP : now.limit;
    const change = (changes: Partial<ListFilters>) =>
      setFilters((now) => ({ ...now, limit: limitOf(now, changes.chip), ...changes }));
    return <InboxList list={list} choice={filters} onChange={change} />;
  }
  return (
    <ConversationView
      key={shownId}
      id={shownId}
      choice={filters}
      listed={list.data ?? []}
      refetchInterval={refetchInterval}
      orderingIn={orderingIn}
      onOrdering={setOrderingIn}
      onOpen={open}
    />
  );
}
