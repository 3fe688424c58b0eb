import { Anchor, Badge, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { type AccountingPosting, postingDeliveryColor } from '../../../api/settings/postings';
import { FROM_LIST } from '../../../shared/BackLink';

export function PostingTable({ postings }: { postings: readonly AccountingPosting[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      withTableBorder
      minWidth={860}
      rows={postings.map((posting) => ({ id: posting.delivery_id, ...posting }))}
      empty={t('accounting.empty')}
      columns={[
        {
          head: t('accounting.order'),
          phone: [1, 'start'],
          cell: ({ order_id }) => (
            <Anchor component={Link} to={`/orders/${order_id}`} state={FROM_LIST}>
              <Ltr>#{order_id}</Ltr>
            </Anchor>
          ),
        },
        {
          head: t('accounting.deliveryStatus'),
          phone: [1, 'end'],
          cell: ({ status }) => <Badge color={postingDeliveryColor(status)}>{status}</Badge>,
        },
        {
          head: t('accounting.attempts'),
          phone: [2, 'end', 'named'],
          cell: ({ attempts }) => <Ltr>{attempts}</Ltr>,
        },
        {
          head: t('accounting.journalEntry'),
          phone: [3, 'start', 'named'],
          cell: ({ journal_entry_id: entry }) => (entry ? <Ltr>{entry}</Ltr> : '—'),
        },
        {
          head: t('accounting.docNo'),
          phone: [2, 'start', 'named'],
          cell: ({ doc_no }) => (doc_no ? <Ltr>{doc_no}</Ltr> : '—'),
        },
        {
          head: t('accounting.postingMode'),
          phone: [1, 'next'],
          cell: ({ posting_mode }) => posting_mode || '—',
        },
        {
          head: t('accounting.lastError'),
          phone: [4, 'start', 'named'],
          cell: ({ last_error }) =>
            last_error ? (
              <Text size="sm" lineClamp={2} title={last_error}>
                {last_error}
              </Text>
            ) : (
              '—'
            ),
        },
      ]}
    />
  );
}
