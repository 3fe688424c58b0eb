import { Anchor, Badge, Button, Group } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import { type FollowUp, followUpStatusColor } from '../../api/followUps';
import { LongTable } from '../../shared/table/LongTable';
import classes from './FollowUpTable.module.css';

interface FollowUpTableProps {
  rows: readonly FollowUp[];
  onComplete(followUp: FollowUp): void;
  onReschedule(followUp: FollowUp): void;
}

export function FollowUpTable({ rows, onComplete, onReschedule }: FollowUpTableProps) {
  const { t } = useTranslation();
  return (
    <LongTable
      highlightOnHover
      className={classes.table}
      minWidth={860}
      rows={rows}
      emptyText={t('followups.empty')}
      columns={[
        { head: t('followups.id'), cell: ({ id }) => <Ltr>{id}</Ltr> },
        {
          head: t('followups.dueAt'),
          cell: ({ due_at }) => (
            <b>
              <Ltr>{due_at ?? '—'}</Ltr>
            </b>
          ),
        },
        { head: t('followups.order'), cell: ({ order_id }) => <Numbered id={order_id} at="/orders/" /> },
        {
          head: t('followups.contact'),
          cell: ({ contact_id }) => <Numbered id={contact_id} at="/contacts/" />,
        },
        { head: t('followups.reason'), cell: ({ reason }) => <bdi>{reason || '—'}</bdi> },
        { head: t('followups.assignee'), cell: ({ assignee_user }) => <Ltr>{assignee_user ?? '—'}</Ltr> },
        {
          head: t('followups.status'),
          cell: ({ status }) => <Badge color={followUpStatusColor(status)}>{status}</Badge>,
        },
        {
          head: t('common.actions'),
          pinned: true,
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

function Numbered({ id, at }: { id: number | null; at: string }) {
  if (id === null) return '—';
  return (
    <Anchor component={Link} to={`${at}${id}`} inherit>
      <Ltr>#{id}</Ltr>
    </Anchor>
  );
}
