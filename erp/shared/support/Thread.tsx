import { ActionIcon, Button, Group, Stack, Text, TextInput } from '@mantine/core';
import IconArrowLeft from '@tabler/icons-react/icons/IconArrowLeft';
import IconSend from '@tabler/icons-react/icons/IconSend';
import { useQuery } from '@tanstack/react-query';
import { type FormEvent, type ReactNode, useEffect, useRef } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { formatMoment } from '../../../common/office/values/dates';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { BUSINESS_ZONE, dayOf } from '../../../common/values/days';
import { useToday } from '../../../common/values/useToday';
import {
  type Reader,
  type SupportMessage,
  type SupportTicket,
  supportChanges,
  supportQueries,
} from '../../api/administration/support';
import { useTranslation } from '../../frame/useTranslation';
import classes from './support.module.css';
import { TicketStatusBadge } from './Tickets';
import { useLiveThread } from './useLiveThread';

interface ThreadProps {
  ticket: SupportTicket;
  reader: Reader;
  backText: string;
  onBack(): void;
  /** Ticket details and controls for the staff. */
  children?: ReactNode;
}

const POLL_INTERVAL = 30_000;

/** One conversation. New messages arrive through a live connection. While that is down, they are polled. */
export function Thread({ ticket, reader, backText, onBack, children }: ThreadProps) {
  const { t } = useTranslation();
  const isLive = useLiveThread(ticket.id, reader);
  const messages = useQuery({
    ...supportQueries.messages(ticket.id, reader),
    refetchInterval: isLive ? false : POLL_INTERVAL,
  });
  const [text, setText] = usePersistedState(`ticket ${ticket.id}`, '');
  const send = useChange(supportChanges.sendMessage, {
    // Restores the message, followed by what was typed in the meantime.
    onFailure: (_, { body }) => setText((typed) => [body, typed].filter(Boolean).join(' ')),
  });

  function submit(event: FormEvent) {
    event.preventDefault();
    const body = text.trim();
    if (!body || send.isPending) return;
    setText('');
    send.press({ id: ticket.id, reader, body });
  }

  return (
    <Stack gap="sm">
      <Button
        size="compact-sm"
        variant="subtle"
        w="fit-content"
        leftSection={<IconArrowLeft size={16} stroke={1.6} className="erp-arrow" />}
        onClick={onBack}
      >
        {backText}
      </Button>
      <Group wrap="nowrap" justify="space-between">
        <Text fw={600} truncate dir="auto">
          {ticket.subject}
        </Text>
        <TicketStatusBadge status={ticket.status} />
      </Group>
      {children}
      <Loaded query={messages}>
        {(all) => (
          <>
            {/* The ticket's description, if the service doesn't return it as the first message. */}
            {!all.some(({ body }) => body === ticket.description) && (
              <Text dir="auto" style={{ whiteSpace: 'pre-line', overflowWrap: 'anywhere' }}>
                {ticket.description}
              </Text>
            )}
            <Messages messages={all} isOwn={(one) => one.is_from_user === (reader !== 'staff')} />
          </>
        )}
      </Loaded>
      {ticket.status !== 'closed' && (
        <form onSubmit={submit} className={classes.composer}>
          <Group gap="xs" wrap="nowrap">
            <TextInput
              flex={1}
              aria-label={t('support.liveChat.typeHere')}
              placeholder={t('support.liveChat.typeHere')}
              value={text}
              onChange={(event) => setText(event.currentTarget.value)}
            />
            <ActionIcon
              type="submit"
              variant="filled"
              color="brand"
              aria-label={t('common.actions.submit')}
              disabled={!text.trim()}
              loading={send.isPending}
            >
              <IconSend size={18} stroke={1.6} />
            </ActionIcon>
          </Group>
        </form>
      )}
      <FailureAlert error={send.error} />
    </Stack>
  );
}

const time = new Intl.DateTimeFormat(undefined, {
  hour: '2-digit',
  minute: '2-digit',
  timeZone: BUSINESS_ZONE,
});

interface MessagesProps {
  messages: readonly SupportMessage[];
  isOwn(message: SupportMessage): boolean;
}

function Messages({ messages, isOwn }: MessagesProps) {
  const { t } = useTranslation();
  const today = useToday();
  const timeOf = ({ created_at }: SupportMessage) =>
    dayOf(created_at) === today ? time.format(new Date(created_at)) : formatMoment(created_at);
  const end = useRef<HTMLDivElement>(null);
  // biome-ignore lint/correctness/useExhaustiveDependencies: with every new message
  useEffect(() => {
    if (end.current) end.current.scrollTop = end.current.scrollHeight;
  }, [messages.length]);
  return (
    // biome-ignore lint/a11y/noNoninteractiveTabindex: it scrolls, also by keyboard
    <div ref={end} className={classes.messages} role="log" tabIndex={0}>
      {messages.length === 0 && (
        <Text c="dimmed" ta="center">
          {t('support.noMessages')}
        </Text>
      )}
      {messages.map((message) => (
        <div key={message.id} className={classes.bubble} data-own={isOwn(message) || undefined} dir="auto">
          {message.body}
          <time dateTime={message.created_at}>{timeOf(message)}</time>
        </div>
      ))}
    </div>
  );
}
