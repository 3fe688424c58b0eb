import { Alert, Badge, Button, Text } from '@mantine/core';
import IconPhone from '@tabler/icons-react/icons/IconPhone';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link, useNavigate } from 'react-router';
import { FailureAlert } from '../../../common/FailureAlert';
import { useChange } from '../../../common/office/calls/useChange';
import { Ltr } from '../../../common/office/Ltr';
import { formatBnDateTime } from '../../../common/office/values/dates';
import {
  type ConfirmQueueItem,
  confirmationChanges,
  confirmationQueries,
  importanceColor,
} from '../../api/confirmations';
import { ShowIfPermitted } from '../../frame/Gates';
import { CompleteCallButton } from '../../shared/orders/confirming/CompleteCallButton';
import { WorkTable } from './WorkTable';

/** Tells the order's page which call it was opened for. */
const callState = ({ id }: ConfirmQueueItem) => ({ confirmQueueItemId: id });

export function ConfirmationQueueTab() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const [isNoneWaiting, setIsNoneWaiting] = useState(false);
  const queue = useQuery(confirmationQueries.queue());

  const claim = useChange(confirmationChanges.claimNext, {
    onDone({ item }) {
      setIsNoneWaiting(item === null);
      if (item) navigate(`/orders/${item.entity_id}`, { state: callState(item) });
    },
  });

  return (
    <WorkTable
      query={queue}
      emptyText={t('confirmations.queueEmpty')}
      minWidth={960}
      above={
        <>
          <ShowIfPermitted code="feature.confirm_order">
            <Button
              variant="filled"
              style={{ alignSelf: 'start' }}
              leftSection={<IconPhone size={16} stroke={1.6} />}
              loading={claim.isPending}
              onClick={() => claim.press()}
            >
              {t('confirmations.claimNext')}
            </Button>
          </ShowIfPermitted>
          <FailureAlert error={claim.error} />
          {isNoneWaiting && !claim.isPending && !claim.error && (
            <Alert color="blue">{t('confirmations.queueEmptyClaim')}</Alert>
          )}
        </>
      }
      columns={[
        {
          head: t('confirmations.importance'),
          cell: ({ importance }) => <Badge color={importanceColor(importance)}>{importance}</Badge>,
        },
        {
          head: t('confirmations.order'),
          cell: (item) => (
            <Button component={Link} size="xs" to={`/orders/${item.entity_id}`} state={callState(item)}>
              <Ltr>{item.order?.invoice_no || `#${item.entity_id}`}</Ltr>
            </Button>
          ),
        },
        { head: t('confirmations.phone'), cell: ({ order }) => <Ltr>{order?.ship_phone || '—'}</Ltr> },
        { head: t('confirmations.status'), cell: ({ status }) => status },
        {
          head: t('confirmations.assignee'),
          cell: ({ assignee_user_id: assignee }) =>
            assignee === null ? (
              <Text span inherit c="dimmed">
                —
              </Text>
            ) : (
              <Badge variant="outline" color="blue">
                #{assignee}
              </Badge>
            ),
        },
        { head: t('confirmations.source'), cell: ({ source }) => source || '—' },
        { head: t('confirmations.enqueuedAt'), cell: ({ enqueued_at }) => formatBnDateTime(enqueued_at) },
        {
          head: t('common.actions'),
          pinned: true,
          cell: ({ id }) => <CompleteCallButton queueItemId={id} />,
        },
      ]}
    />
  );
}
