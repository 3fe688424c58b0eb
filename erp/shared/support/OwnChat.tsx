import { Button, Stack, Text, Textarea } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { usePersistedState } from '../../../common/session/usePersistedState';
import { type SupportTicket, supportChanges } from '../../api/administration/support';
import { useTranslation } from '../../frame/useTranslation';
import { Thread } from './Thread';
import { TicketList } from './Tickets';

const SUBJECT_LENGTH = 60;
const isRunning = ({ status }: SupportTicket) => status === 'open' || status === 'in_progress';

/** Opens with the user's active conversation, and can start new ones. */
export function OwnChat({ tickets }: { tickets: readonly SupportTicket[] }) {
  const { t } = useTranslation();
  const [opened, setOpened] = useState(() => tickets.find(isRunning) ?? tickets[0] ?? null);
  const [text, setText] = usePersistedState('support chat', '');
  const create = useChange(supportChanges.createTicket, {
    isForm: true,
    onDone(ticket) {
      setText('');
      setOpened(ticket);
    },
  });

  function start(event: FormEvent) {
    event.preventDefault();
    const description = text.trim();
    if (!description) return;
    create.press({
      subject: description.slice(0, SUBJECT_LENGTH),
      category: 'other',
      priority: 'medium',
      description,
    });
  }

  if (opened) {
    return (
      <Thread
        key={opened.id}
        ticket={tickets.find(({ id }) => id === opened.id) ?? opened}
        reader="owner"
        backText={t('support.liveChat.back')}
        onBack={() => setOpened(null)}
      />
    );
  }
  return (
    <form onSubmit={start}>
      <Stack>
        <Text>
          {t(tickets.length > 0 ? 'support.liveChat.selectTicket' : 'support.liveChat.startPrompt')}
        </Text>
        {tickets.length > 0 && <TicketList tickets={tickets} onOpen={setOpened} />}
        <Textarea
          rows={3}
          aria-label={t('support.liveChat.typeHere')}
          placeholder={t('support.liveChat.typeHere')}
          value={text}
          onChange={(event) => setText(event.currentTarget.value)}
        />
        <FailureAlert error={create.error} />
        <Button type="submit" variant="filled" loading={create.isPending}>
          {t('support.liveChat.start')}
        </Button>
      </Stack>
    </form>
  );
}
