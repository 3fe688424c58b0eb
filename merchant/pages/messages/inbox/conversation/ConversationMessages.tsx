import { Badge, Button, Group, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { ConversationDetail, ConversationMessage } from '../../../../api/inbox/conversations';
import { Bubble } from '../../shared/Bubble';
import { DayDivider } from '../../shared/DayDivider';
import { DeliveryMark } from '../../shared/DeliveryMark';
import { MessageList } from '../../shared/MessageList';
import { MessageScroll } from '../../shared/MessageScroll';
import { formatMessageTime } from '../../shared/messageTimes';
import talk from '../../shared/talk.module.css';
import type { useOutbox } from '../../shared/useDraft';
import classes from './ConversationMessages.module.css';
import { inOrder } from './inOrder';
import { MessageAttachments } from './MessageAttachments';

interface ConversationMessagesProps {
  conversation: ConversationDetail;
  outbox: ReturnType<typeof useOutbox>;
  /** While the earlier messages are on their way. */
  isLoadingAll: boolean;
  onShowAll: () => void;
}

export function ConversationMessages(props: ConversationMessagesProps) {
  const { conversation, outbox, isLoadingAll, onShowAll } = props;
  const { t } = useTranslation();
  const leaving = outbox.map(({ id, body, isNote, status }) => ({
    id,
    body,
    direction: 'out',
    occurred_at: null,
    is_internal_note: isNote,
    delivery_status: status,
  }));
  const messages = [...inOrder(conversation.messages), ...leaving];
  return (
    <MessageScroll newest={messages.at(-1)?.id}>
      {messages.length === 0 && <p className={talk.quiet}>{t('inbox.noMessages')}</p>}
      <MessageList
        messages={messages}
        top={
          conversation.has_more_messages && (
            <Group justify="center" gap="xs">
              <Text size="sm" c="dimmed">
                {t('inbox.earlierHidden')}
              </Text>
              <Button size="compact-sm" loading={isLoadingAll} onClick={onShowAll}>
                {t('inbox.loadEarlier')}
              </Button>
            </Group>
          )
        }
      >
        {(message, before) =>
          message.is_internal_note ? (
            <Note message={message} />
          ) : (
            <>
              <DayDivider time={message.occurred_at} before={before?.occurred_at} />
              <InboxMessageBubble message={message} />
            </>
          )
        }
      </MessageList>
    </MessageScroll>
  );
}

function Note({ message: { body, delivery_status } }: { message: ConversationMessage }) {
  const { t } = useTranslation();
  return (
    <div className={classes.note} data-failed={delivery_status === 'failed' || undefined}>
      <Badge color="yellow" flex="none">
        {t('inbox.internalNote')}
      </Badge>
      <span dir="auto" className={talk.text}>
        {body || '—'}
      </span>
    </div>
  );
}

function InboxMessageBubble({ message }: { message: ConversationMessage }) {
  const { t } = useTranslation();
  const { direction, body, occurred_at, delivery_status, sent_by_name, is_mock, attachments } = message;
  const isOwn = direction !== 'in';
  return (
    <Bubble
      isOwn={isOwn}
      isFailed={isOwn && delivery_status === 'failed'}
      head={
        is_mock && (
          <Badge color="violet" variant="filled" size="xs">
            {t('inbox.mock')}
          </Badge>
        )
      }
      text={body}
      foot={
        <>
          {isOwn && sent_by_name && <bdi>{sent_by_name} ·</bdi>}
          {formatMessageTime(occurred_at)}
          {isOwn && <DeliveryMark status={delivery_status} />}
        </>
      }
    >
      <MessageAttachments raw={attachments} />
    </Bubble>
  );
}
