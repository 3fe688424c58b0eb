import { keepPreviousData, useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { Navigate, useLocation, useNavigate, useSearchParams } from 'react-router';
import { conversationQueries, inboxKeys } from '../../../api/inbox/conversations';
import { BY_KEY } from '../shared/Composer';
import { useTalkKey } from '../shared/useTalkKey';
import { ConversationView } from './conversation/ConversationView';
import { InboxList } from './InboxList';
import { conversationsOnShow, type InboxView, inboxFilters, START_VIEW } from './inboxView';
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
  useWalk(conversationId, () => conversationsOnShow(list.data ?? [], view.chip).map(({ id }) => id));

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

/** From one conversation to the next by key, in the order of the list. */
function useWalk(openId: number | null, listed: () => number[]): void {
  const navigate = useNavigate();
  const { state } = useLocation();
  // As the list was left: who is answered goes to its top, and whoever was next is still next.
  const order = useRef<number[]>([]);
  useEffect(() => {
    if (openId === null) order.current = [];
    else if (order.current.length === 0) order.current = listed();
  });

  function go(step: 1 | -1) {
    if (openId === null) return;
    const place = order.current.indexOf(openId);
    const next = order.current[place + step];
    if (next === undefined || (place === -1 && step === -1)) return;
    navigate(`/messages/inbox/${next}`, { replace: true, state: { ...state, ...BY_KEY } });
  }
  useTalkKey('J', () => go(1));
  useTalkKey('K', () => go(-1));
}
