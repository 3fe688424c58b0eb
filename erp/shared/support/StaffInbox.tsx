import { Group, Select, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import {
  type SupportTicket,
  supportChanges,
  supportQueries,
  TICKET_PRIORITIES,
  TICKET_STATUSES,
  type TicketPriority,
  type TicketStatus,
} from '../../api/administration/support';
import { useTranslation } from '../../frame/useTranslation';
import { Thread } from './Thread';
import { TicketList } from './Tickets';

/** The tickets of all customers, for the platform's staff. */
export function StaffInbox() {
  const { t } = useTranslation();
  const [status, setStatus] = useState<TicketStatus | null>(null);
  const [priority, setPriority] = useState<TicketPriority | null>(null);
  const [opened, setOpened] = useState<SupportTicket | null>(null);
  const tickets = useQuery(supportQueries.inbox({ status, priority }));
  const labels = useLabels();
  if (opened) return <StaffThread ticket={opened} onChange={setOpened} onBack={() => setOpened(null)} />;
  return (
    <Stack>
      <Group grow>
        <Select
          clearable
          label={t('support.admin.statusFilter')}
          placeholder={t('support.admin.all')}
          data={labels.statuses}
          value={status}
          onChange={(value) => setStatus(value as TicketStatus | null)}
        />
        <Select
          clearable
          label={t('support.admin.priorityFilter')}
          placeholder={t('support.admin.all')}
          data={labels.priorities}
          value={priority}
          onChange={(value) => setPriority(value as TicketPriority | null)}
        />
      </Group>
      <Loaded query={tickets}>{(loaded) => <TicketList tickets={loaded} onOpen={setOpened} />}</Loaded>
    </Stack>
  );
}

function useLabels() {
  const { t } = useTranslation();
  return {
    statuses: TICKET_STATUSES.map((value) => ({ value, label: t(`support.status.${value}`) })),
    priorities: TICKET_PRIORITIES.map((value) => ({ value, label: t(`support.priority.${value}`) })),
  };
}

interface StaffThreadProps {
  ticket: SupportTicket;
  onChange(ticket: SupportTicket): void;
  onBack(): void;
}

function StaffThread({ ticket, onChange, onBack }: StaffThreadProps) {
  const { t } = useTranslation();
  const labels = useLabels();
  const [assignee, setAssignee] = useState(ticket.assigned_to ?? '');
  const { id } = ticket;
  const update = useChange(supportChanges.updateTicket, {
    onDone: (_, changes) => onChange({ ...ticket, ...changes }),
  });
  return (
    <Thread ticket={ticket} reader="staff" backText={t('support.backToList')} onBack={onBack}>
      <Text size="xs" style={{ overflowWrap: 'anywhere' }}>
        <b>{t('support.admin.customer')}:</b> <bdi>{ticket.customer_name || '—'}</bdi> ·{' '}
        {ticket.customer_email || '—'}
      </Text>
      <Group grow>
        <Select
          label={t('support.admin.status')}
          allowDeselect={false}
          disabled={update.isPending}
          data={labels.statuses}
          value={ticket.status}
          onChange={(value) => update.press({ id, status: value as TicketStatus })}
        />
        <Select
          label={t('support.admin.priority')}
          allowDeselect={false}
          disabled={update.isPending}
          data={labels.priorities}
          value={ticket.priority}
          onChange={(value) => update.press({ id, priority: value as TicketPriority })}
        />
      </Group>
      <TextInput
        label={t('support.admin.assignedTo')}
        value={assignee}
        onChange={(event) => setAssignee(event.currentTarget.value)}
        onBlur={() => {
          const assigned_to = assignee.trim() || null;
          if (assigned_to !== ticket.assigned_to) update.press({ id, assigned_to });
        }}
      />
      <FailureAlert error={update.error} />
    </Thread>
  );
}
