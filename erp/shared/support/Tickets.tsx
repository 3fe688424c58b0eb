import { Badge, Group, Stack, Text, UnstyledButton } from '@mantine/core';
import type { SupportTicket, TicketStatus } from '../../api/administration/support';
import { useTranslation } from '../../frame/useTranslation';
import classes from './support.module.css';

const COLORS: Record<TicketStatus, string> = {
  open: 'blue',
  in_progress: 'yellow',
  resolved: 'green',
  closed: 'gray',
};

export function TicketStatusBadge({ status }: { status: TicketStatus }) {
  const { t } = useTranslation();
  return (
    <Badge size="sm" color={COLORS[status]} flex="none">
      {t(`support.status.${status}`)}
    </Badge>
  );
}

export function TicketList({
  tickets,
  onOpen,
}: {
  tickets: readonly SupportTicket[];
  onOpen(ticket: SupportTicket): void;
}) {
  const { t } = useTranslation();
  if (tickets.length === 0) return <Text c="dimmed">{t('support.noTickets')}</Text>;
  return (
    <Stack gap="xs">
      {tickets.map((ticket) => (
        <UnstyledButton key={ticket.id} className={classes.ticket} onClick={() => onOpen(ticket)}>
          <Group wrap="nowrap" justify="space-between" gap="xs">
            <Text fw={600} truncate dir="auto">
              {ticket.subject}
            </Text>
            <TicketStatusBadge status={ticket.status} />
          </Group>
          <Text size="xs" c="dimmed" lineClamp={2} dir="auto">
            {ticket.description}
          </Text>
        </UnstyledButton>
      ))}
    </Stack>
  );
}
