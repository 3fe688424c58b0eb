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
  isSameReply,
} from '../../../../api/inbox/conversations';
import { facebookPersonKey, findPairedThread } from '../../../../api/inbox/findPairedThread';
import talk from '../../shared/talk.module.css';
import { useOutbox } from '../../shared/useDraft';
import { isFilteredOut, type ListFilters } from '../listFilters';
import { loadFailure } from '../loadFailure';
import { ConversationComposer } from './ConversationComposer';
import { ConversationHead } from './ConversationHead';
import { ConversationMessages } from './ConversationMessages';
import classes from './ConversationView.module.css';
import { OrderFromChatDrawer } from './OrderFromChatDrawer';
import { useConversationRead } from './useConversationRead';

interface ConversationViewProps {
  id: number;
  /** The filters of the list, to warn if they exclude this conversation. */
  choice: ListFilters;
  /** The conversations that the list showed last. */
  listed: readonly Conversation[];
  refetchInterval: number;
  /** Id of the conversation in which the order form was opened. */
  orderingIn: number | null;
  onOrdering: (conversationId: number | null) => void;
  /** Opens another conversation. */
  onOpen: (conversationId: number) => void;
}

/** A conversation with its messages and actions. */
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
    // Keeps the latest messages while all of them are loading. The view is remounted for each conversation.
    placeholderData: (last) => last,
  });
  const conversation = query.data;
  const allConversations = useQuery({
    ...conversationQueries.whole(),
    refetchInterval,
    // Only needed for Facebook, where the same person may have a second conversation. The response is large.
    enabled: conversation !== undefined && facebookPersonKey(conversation) !== null,
  });
  const knownConversations = allConversations.data ?? listed;
  const paired = conversation ? findPairedThread(knownConversations, conversation) : null;
  const { data: partner } = useQuery({
    ...conversationQueries.detail(paired?.id ?? 0),
    enabled: paired !== null,
  });
  const outbox = useOutbox(`inbox/${id}`, ({ isElsewhere, isNote, newest, ...reply }) => {
    const { messages = [] } = (isElsewhere ? partner : conversation) ?? {};
    return messages.find((message) => message.id > newest && isSameReply(message, reply, isNote))?.id;
  });
  useConversationRead(conversation);
  // On phones the form covers the messages, so it is only shown in the conversation in which it was opened.
  const isOrdering = orderingIn !== null && (!isPhone || orderingIn === id);
  // Without touch, `setOrdering` focuses the message field instead.
  useFocusReturn({ opened: isOrdering, shouldReturnFocus: isTouch });

  if (!conversation) {
    // While the query is retried because the service is restarting, this shows the reason.
    const restartError = isRestarting(query.failureReason) ? query.failureReason : null;
    return <ConversationNotFound error={query.error ?? restartError} onRetry={query.refetch} />;
  }

  const answersInMessenger = conversation.channel === 'fb_comment' && partner?.channel === 'fb_messenger';
  const target = answersInMessenger ? partner : conversation;
  function setOrdering(isOn: boolean) {
    onOrdering(isOn ? id : null);
    if (!isOn) write();
  }
  function write() {
    // Not on touch devices, where the keyboard would cover the messages.
    if (!isTouch) field.current?.focus({ preventScroll: true });
  }

  return (
    <section className={talk.card}>
      {isFilteredOut(
        choice,
        conversation,
        knownConversations.find((one) => one.id === id),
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

function ConversationNotFound({ error, onRetry }: { error: Error | null; onRetry: () => unknown }) {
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
