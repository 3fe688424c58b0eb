import { Anchor, Badge, Button, Group, Text } from '@mantine/core';
import { useInterval } from '@mantine/hooks';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import { formatMoment } from '../../../common/office/values/dates';
import { type FollowUp, followUpStatusColor, formatFollowUpReason } from '../../api/inbox/followUps';
import { LongTable } from '../../shared/table/LongTable';
import classes from './FollowUpTable.module.css';

interface FollowUpTableProps {
  rows: readonly FollowUp[];
  onComplete(followUp: FollowUp): void;
  onReschedule(followUp: FollowUp): void;
}

export function FollowUpTable({ rows, onComplete, onReschedule }: FollowUpTableProps) {
  const { t } = useTranslation();
  const [now, setNow] = useState(Date.now);
  useInterval(() => setNow(Date.now()), 60_000, { autoInvoke: true });
  return (
    <LongTable
      highlightOnHover
      minWidth={860}
      rows={rows}
      empty={t('followups.empty')}
      columns={[
        {
          head: t('followups.dueAt'),
          phone: [1, 'start'],
          cell: ({ due_at }) => <DueTime at={due_at} now={now} />,
        },
        {
          head: t('followups.reason'),
          phone: [2, 'start'],
          cell: ({ reason }) => (reason ? <bdi title={formatFollowUpReason(reason, t)}>{reason}</bdi> : '—'),
        },
        {
          head: t('followups.contact'),
          phone: [3, 'start', 'named'],
          cell: ({ contact_id }) => numbered(contact_id, '/contacts/'),
        },
        {
          head: t('followups.order'),
          phone: [3, 'next', 'named'],
          cell: ({ order_id }) => numbered(order_id, '/orders/'),
        },
        {
          head: t('followups.assignee'),
          phone: [3, 'end', 'named'],
          cell: ({ assignee_user: user }) => (user === null ? '—' : <Ltr>{user}</Ltr>),
        },
        {
          head: t('followups.status'),
          phone: [1, 'end'],
          cell: ({ status }) => <Badge color={followUpStatusColor(status)}>{status}</Badge>,
        },
        // The id is of no use for calling, so it comes last.
        {
          head: t('followups.id'),
          cell: ({ id }) => (
            <Text span inherit c="dimmed">
              <Ltr>{id}</Ltr>
            </Text>
          ),
        },
        {
          head: t('common.actions'),
          pinned: true,
          phone: [4, 'start'],
          cell: (followUp) => (
            <Group gap="xs" wrap="nowrap" className={classes.buttons}>
              <Button size="compact-sm" variant="light" color="teal" onClick={() => onComplete(followUp)}>
                {t('followups.complete')}
              </Button>
              <Button size="compact-sm" onClick={() => onReschedule(followUp)}>
                {t('followups.reschedule')}
              </Button>
            </Group>
          ),
        },
      ]}
    />
  );
}

/** The timestamp as the service sent it, with day and time emphasized. */
function DueTime({ at, now }: { at: string | null; now: number }) {
  const [, day, time, rest] = at?.match(/^(\d{4}-\d{2}-\d{2})T(\d{2}:\d{2})(.*)$/) ?? [];
  if (!day) return <b>{at ?? '—'}</b>;
  return (
    <span
      dir="ltr"
      className={classes.due}
      title={formatMoment(at)}
      data-late={Date.parse(at ?? '') < now || undefined}
    >
      <b>{day}</b>
      <i>T</i>
      <b>{time}</b>
      <small>{rest}</small>
    </span>
  );
}

const numbered = (id: number | null, at: string) =>
  id === null ? (
    '—'
  ) : (
    <Anchor component={Link} to={`${at}${id}`} inherit>
      <Ltr>#{id}</Ltr>
    </Anchor>
  );
