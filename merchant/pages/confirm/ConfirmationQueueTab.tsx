import { Anchor, Badge } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../common/office/Ltr';
import { PhoneActions } from '../../../common/office/PhoneActions';
import { formatBnDateTime } from '../../../common/office/values/dates';
import { confirmationQueries, importanceColor } from '../../api/orders/confirmations';
import { CompleteCallButton } from '../../shared/orders/confirming/CompleteCallButton';
import { callRouterState } from './callRouterState';
import { WorkTable } from './WorkTable';

export function ConfirmationQueueTab() {
  const { t } = useTranslation();
  return (
    <WorkTable
      query={useQuery(confirmationQueries.queue())}
      emptyText={t('confirmations.queueEmpty')}
      minWidth={960}
      columns={[
        {
          head: t('confirmations.importance'),
          phone: [1, 'end'],
          cell: ({ importance }) => <Badge color={importanceColor(importance)}>{importance}</Badge>,
        },
        {
          head: t('confirmations.order'),
          phone: [1, 'start'],
          cell: (item) => (
            <Anchor component={Link} fw={600} to={`/orders/${item.entity_id}`} state={callRouterState(item)}>
              <Ltr>{item.order?.invoice_no || `#${item.entity_id}`}</Ltr>
            </Anchor>
          ),
        },
        {
          head: t('confirmations.phone'),
          phone: [2, 'start'],
          cell: ({ order }) =>
            order?.ship_phone ? (
              <b>
                <PhoneActions phone={order.ship_phone} size="md" showCopy={false} />
              </b>
            ) : (
              '—'
            ),
        },
        { head: t('confirmations.status'), phone: [1, 'next'], cell: ({ status }) => status },
        {
          head: t('confirmations.assignee'),
          phone: [4, 'start', 'named'],
          cell: ({ assignee_user_id: assignee }) =>
            assignee === null ? (
              '—'
            ) : (
              <Badge variant="outline" color="blue">
                #{assignee}
              </Badge>
            ),
        },
        { head: t('confirmations.source'), phone: [3, 'end'], cell: ({ source }) => source || '—' },
        {
          head: t('confirmations.enqueuedAt'),
          phone: [3, 'start'],
          cell: ({ enqueued_at }) => formatBnDateTime(enqueued_at),
        },
        {
          head: t('common.actions'),
          pinned: true,
          phone: [2, 'end'],
          // Not highlighted, so that the button that claims the next call stands out.
          cell: ({ id }) => <CompleteCallButton queueItemId={id} variant="default" />,
        },
      ]}
    />
  );
}
