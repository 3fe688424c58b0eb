import { Badge, Button } from '@mantine/core';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useEffect, useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { failureText } from '../../../../common/failures/failureText';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { sendChange } from '../../../../common/office/calls/sendChange';
import { useChange } from '../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../common/office/toasts';
import { containsValues } from '../../../../common/values/containsValues';
import {
  type ChatMessage,
  type ChatThread,
  chatChanges,
  chatQueries,
  chatThreadTitle,
} from '../../../api/inbox/staffChat';
import { useAuthStore } from '../../../frame/session';
import { BackToList } from '../shared/BackToList';
import { Bubble } from '../shared/Bubble';
import { Composer } from '../shared/Composer';
import { DayDivider } from '../shared/DayDivider';
import { DeliveryMark } from '../shared/DeliveryMark';
import { InitialAvatar } from '../shared/InitialAvatar';
import { MessageList } from '../shared/MessageList';
import { MessageScroll } from '../shared/MessageScroll';
import { formatMessageTime } from '../shared/messageTimes';
import { Outbox } from '../shared/Outbox';
import talk from '../shared/talk.module.css';
import { useDraft, useOutbox } from '../shared/useDraft';

interface ChatThreadViewProps {
  id: number;
  /** The state by which the list is filtered. This chat may have the other one. */
  listedState: ChatThread['state'];
}

const LIMIT = 100;

export function ChatThreadView({ id, listedState }: ChatThreadViewProps) {
  const { t } = useTranslation();
  const userId = useAuthStore(({ claims }) => claims?.user_id ?? 0);
  const listed = useQuery(chatQueries.threads({ state: listedState, limit: LIMIT }));
  const inList = listed.data?.find((one) => one.id === id);
  const others = useQuery({
    ...chatQueries.threads({ limit: LIMIT }),
    enabled: listed.isFetched && !inList,
  });
  const found = inList ?? others.data?.find((one) => one.id === id);
  // Keeps the last data, as resolving removes the chat from one list before the other has loaded.
  const [thread, setThread] = useState(found);
  if (found && found !== thread) setThread(found);
  const messages = useQuery(chatQueries.messages(id));
  const setState = useChange(chatChanges.setState);
  const draft = useDraft(`chat/${id}`);
  const outbox = useOutbox(`chat/${id}`, ({ body, newest }) => {
    const isSentMessage = (one: ChatMessage) => containsValues(one, { body: body.trim(), sender_id: userId });
    return messages.data?.find((one) => one.id > newest && isSentMessage(one))?.id;
  });
  const field = useRef<HTMLTextAreaElement>(null);
  const title = thread ? chatThreadTitle(thread, t('chat.unknownUser')) : '…';
  const failed = thread ? undefined : [listed, others].find((query) => query.isError);
  useChatRead(id, thread?.unread ?? false);

  const send = () =>
    draft.send('chat', {
      to: title,
      newest: Math.max(0, ...(messages.data ?? []).map((one) => one.id)),
      input: (body) => ({ threadId: id, body: body.trim() }),
    });
  const failure =
    (draft.error && failureText(draft.error, t('chat.sendFailed'))) ||
    (setState.error && failureText(setState.error, t('common.error')));

  return (
    <section className={talk.card}>
      <div className={talk.head}>
        <BackToList to="/messages/chat" label={t('chat.backToList')} />
        <ThreadTitle title={title} isResolved={thread?.state === 'resolved'} />
        {thread && (
          <Button
            loading={setState.isPending}
            onClick={() => setState.press({ id, state: thread.state === 'resolved' ? 'open' : 'resolved' })}
          >
            {t(thread.state === 'resolved' ? 'chat.reopen' : 'chat.resolve')}
          </Button>
        )}
      </div>
      <FailureAlert error={failed?.error} onRetry={failed?.refetch} />
      <MessageScroll newest={`${messages.data?.at(-1)?.id} ${outbox.at(-1)?.id}`}>
        <Loaded query={messages}>
          {(said) =>
            said.length + outbox.length === 0 ? (
              <p className={talk.quiet}>{t('chat.noMessages')}</p>
            ) : (
              <Messages messages={said} userId={userId} readUntil={thread?.peer_last_read_at ?? null} />
            )
          }
        </Loaded>
        <Outbox conversation={`chat/${id}`} messages={outbox} field={field} />
      </MessageScroll>
      <Composer
        field={field}
        draft={{ ...draft, error: failure }}
        placeholder={t('chat.composerPlaceholder')}
        sendLabel={t('chat.send')}
        onSend={send}
      />
    </section>
  );
}

function ThreadTitle({ title, isResolved }: { title: string; isResolved: boolean }) {
  const { t } = useTranslation();
  return (
    <>
      <InitialAvatar size={38} name={title} />
      <h1 className={talk.title} style={{ margin: 0, fontSize: 15 }}>
        <bdi>{title}</bdi>
      </h1>
      {isResolved && <Badge color="gray">{t('chat.resolved')}</Badge>}
      <span style={{ flex: 1 }} />
    </>
  );
}

interface MessagesProps {
  messages: readonly ChatMessage[];
  userId: number;
  /** When the other user has last read the chat. */
  readUntil: string | null;
}

function Messages({ messages, userId, readUntil }: MessagesProps) {
  const isRead = (time: string) => readUntil !== null && Date.parse(readUntil) >= Date.parse(time);
  return (
    <MessageList messages={messages}>
      {({ sender_id, body, created_at }, before) => (
        <>
          <DayDivider time={created_at} before={before?.created_at} />
          <Bubble
            isOwn={sender_id === userId}
            text={body}
            foot={
              created_at && (
                <>
                  {formatMessageTime(created_at)}
                  {sender_id === userId && <DeliveryMark status={isRead(created_at) ? 'read' : 'sent'} />}
                </>
              )
            }
          />
        </>
      )}
    </MessageList>
  );
}

/** Marks an open chat as read. */
function useChatRead(threadId: number, isUnread: boolean): void {
  const queryClient = useQueryClient();
  useEffect(() => {
    if (!isUnread) return;
    sendChange(queryClient, chatChanges.markRead, threadId).catch(toastFailure);
  }, [queryClient, threadId, isUnread]);
}
