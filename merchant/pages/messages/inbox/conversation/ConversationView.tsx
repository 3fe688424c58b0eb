import { Button, Center, Loader } from '@mantine/core';
import { useFocusReturn } from '@mantine/hooks';
import IconAlertTriangle from '@tabler/icons-react/icons/IconAlertTriangle';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { ApiError } from '../../../../../common/office/calls/ApiError';
import { useScreenUpTo } from '../../../../../common/office/useScreenUpTo';
import {
  type Conversation,
  conversationQueries,
  isRestarting,
  isSent,
} from '../../../../api/inbox/conversations';
import { facebookPersonKey, findPairedThread } from '../../../../api/inbox/findPairedThread';
import talk from '../../shared/talk.module.css';
import { useOutbox } from '../../shared/useDraft';
import { isOutsideChoice, type ListChoice } from '../listChoice';
import { loadFailure } from '../loadFailure';
import { ConversationComposer } from './ConversationComposer';
import { ConversationHead } from './ConversationHead';
import { ConversationMessages } from './ConversationMessages';
import classes from './ConversationView.module.css';
import { OrderFromChatDrawer } from './OrderFromChatDrawer';
import { useConversationRead } from './useConversationRead';

interface ConversationViewProps {
  id: number;
  /** What the list shows, to tell when this conversation is not in it. */
  choice: ListChoice;
  /** What the list has shown last. */
  listed: readonly Conversation[];
  refetchInterval: number;
  /** The conversation beside which the order form was opened. */
  orderingIn: number | null;
  onOrdering: (conversationId: number | null) => void;
  /** Leads to another conversation. */
  onOpen: (conversationId: number) => void;
}

/** One conversation with its messages, and what can be done about it. */
export function ConversationView(props: ConversationViewProps) {
  const { id, choice, listed, refetchInterval, orderingIn, onOrdering, onOpen } = props;
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const isTouch = useScreenUpTo('touch');
  const field = useRef<HTMLTextAreaElement>(null);
  const [allMessages, setAllMessages] = useState(false);
  const query = useQuery({
    ...conversationQueries.detail(id, { allMessages }),
    refetchInterval,
    // The latest messages stay while all of them are fetched; this view never shows another conversation.
    placeholderData: (last) => last,
  });
  const conversation = query.data;
  const whole = useQuery({
    ...conversationQueries.whole(),
    refetchInterval,
    // It is long, and only who writes on Facebook may be found there a second time.
    enabled: conversation !== undefined && facebookPersonKey(conversation) !== null,
  });
  const everything = whole.data ?? listed;
  const paired = conversation ? findPairedThread(everything, conversation) : null;
  const { data: partner } = useQuery({
    ...conversationQueries.detail(paired?.id ?? 0),
    enabled: paired !== null,
  });
  const outbox = useOutbox(`inbox/${id}`, ({ isElsewhere, isNote, newest, ...reply }) => {
    const { messages = [] } = (isElsewhere ? partner : conversation) ?? {};
    return messages.find((message) => message.id > newest && isSent(message, reply, isNote))?.id;
  });
  useConversationRead(conversation);
  // On the phone the form covers the talk, so there it is only shown where it was asked for.
  const isOrdering = orderingIn !== null && (!isPhone || orderingIn === id);
  // Elsewhere the next thing is to write.
  useFocusReturn({ opened: isOrdering, shouldReturnFocus: isTouch });

  if (!conversation) {
    // A service that restarts is asked for a while; meanwhile this says why nothing is there.
    const restarting = isRestarting(query.failureReason) ? query.failureReason : null;
    return <NotThere error={query.error ?? restarting} onRetry={query.refetch} />;
  }

  const answersInMessenger = conversation.channel === 'fb_comment' && partner?.channel === 'fb_messenger';
  const target = answersInMessenger ? partner : conversation;
  function setOrdering(isOn: boolean) {
    onOrdering(isOn ? id : null);
    if (!isOn) write();
  }
  function write() {
    // A phone's keyboard would cover the talk.
    if (!isTouch) field.current?.focus({ preventScroll: true });
  }

  return (
    <section className={talk.card}>
      {isOutsideChoice(
        choice,
        conversation,
        everything.find((one) => one.id === id),
      ) && (
        <div className={classes.notice} role="status">
          <IconAlertTriangle size={16} stroke={1.6} />
          {t('inbox.outsideFilter')}
        </div>
      )}
      <ConversationHead
        conversation={conversation}
        partner={partner}
        isOrdering={isOrdering}
        onOrdering={setOrdering}
        onWrite={write}
      />
      <FailureAlert error={query.isError && loadFailure(query.error, t)} onRetry={query.refetch} />
      <div className={classes.body} data-ordering={isOrdering || undefined}>
        <div className={classes.talk}>
          <ConversationMessages
            conversation={conversation}
            outbox={outbox}
            field={field}
            isLoadingAll={query.isPlaceholderData}
            onShowAll={() => setAllMessages(true)}
          />
          <ConversationComposer field={field} conversation={conversation} target={target} onOpen={onOpen} />
        </div>
        {isOrdering && <OrderFromChatDrawer conversation={target} onClose={() => setOrdering(false)} />}
      </div>
    </section>
  );
}

function NotThere({ error, onRetry }: { error: Error | null; onRetry: () => unknown }) {
  const { t } = useTranslation();
  const isUnknown = error instanceof ApiError && error.status === 404;
  return (
    <div className={classes.notThere}>
      <Button
        component={Link}
        to="/messages/inbox"
        leftSection={<IconArrowLeft size={16} stroke={1.6} className="crm-arrow" />}
      >
        {t(isUnknown ? 'inbox.goBackToList' : 'inbox.backToList')}
      </Button>
      {error ? (
        <FailureAlert
          error={isUnknown ? t('inbox.notFound') : loadFailure(error, t)}
          onRetry={isUnknown ? undefined : onRetry}
        />
      ) : (
        <Center p="lg" role="status" aria-label={t('shell.loading')}>
          <Loader size="sm" />
        </Center>
      )}
    </div>
  );
}
