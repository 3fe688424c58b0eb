import { Badge, Button, Group, Text } from '@mantine/core';
import type { RefObject } from 'react';
import { useTranslation } from 'react-i18next';
import type { ConversationDetail, ConversationMessage } from '../../../../api/inbox/conversations';
import { Bubble } from '../../shared/Bubble';
import { DayDivider } from '../../shared/DayDivider';
import { DeliveryMark } from '../../shared/DeliveryMark';
import type { OutgoingMessage } from '../../shared/draft';
import { MessageList } from '../../shared/MessageList';
import { MessageScroll } from '../../shared/MessageScroll';
import { formatMessageTime } from '../../shared/messageTimes';
import { Note } from '../../shared/Note';
import { Outbox } from '../../shared/Outbox';
import talk from '../../shared/talk.module.css';
import { MessageAttachments } from './MessageAttachments';
import { sortMessages } from './sortMessages';

interface ConversationMessagesProps {
  conversation: ConversationDetail;
  outbox: readonly OutgoingMessage[];
  field: RefObject<HTMLTextAreaElement | null>;
  /** Whether the earlier messages are being loaded. */
  isLoadingAll: boolean;
  onShowAll: () => void;
}

export function ConversationMessages(props: ConversationMessagesProps) {
  const { conversation, outbox, field, isLoadingAll, onShowAll } = props;
  const { t } = useTranslation();
  const messages = sortMessages(conversation.messages);
  return (
    <MessageScroll newest={`${messages.at(-1)?.id} ${outbox.at(-1)?.id}`}>
      {messages.length + outbox.length === 0 && <p className={talk.quiet}>{t('inbox.noMessages')}</p>}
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
            <Note text={message.body} isFailed={message.delivery_status === 'failed'} />
          ) : (
            <>
              <DayDivider time={message.occurred_at} before={before?.occurred_at} />
              <InboxMessageBubble message={message} />
            </>
          )
        }
      </MessageList>
      <Outbox conversation={`inbox/${conversation.id}`} messages={outbox} field={field} />
    </MessageScroll>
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
