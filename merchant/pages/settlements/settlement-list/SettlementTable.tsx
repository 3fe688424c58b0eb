import { Anchor, Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { type SettlementBatch, settlementStatusColor } from '../../../api/settings/settlements';
import { MatchSummary } from '../shared/MatchSummary';
import { RunMatchButton } from '../shared/RunMatchButton';

export function SettlementTable({ batches }: { batches: readonly SettlementBatch[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      withTableBorder
      minWidth={900}
      rows={batches}
      empty={t('settlements.empty')}
      columns={[
        {
          head: t('settlements.batchRef'),
          phone: [1, 'start'],
          cell: ({ id, batch_ref }) => (
            <Anchor component={Link} to={`/settlements/${id}`}>
              <bdi>{batch_ref}</bdi>
            </Anchor>
          ),
        },
        {
          head: t('settlements.courier'),
          phone: [3, 'start', 'named'],
          cell: ({ courier_id }) => <Ltr>#{courier_id}</Ltr>,
        },
        {
          head: t('settlements.statementDate'),
          phone: [3, 'next'],
          cell: (batch) => <Ltr>{batch.statement_date || '—'}</Ltr>,
        },
        {
          head: t('settlements.status'),
          phone: [1, 'end'],
          cell: ({ status }) => <Badge color={settlementStatusColor(status)}>{status}</Badge>,
        },
        {
          head: t('settlements.matchRate'),
          phone: [1, 'next'],
          cell: ({ match }) => <Ltr>{match?.match_rate_pct ?? '—'}%</Ltr>,
        },
        {
          head: t('settlements.buckets'),
          phone: [2, 'start'],
          cell: ({ match }) => <MatchSummary match={match} />,
        },
        {
          head: '',
          end: true,
          phone: [3, 'end'],
          cell: ({ id }) => <RunMatchButton id={id} size="compact-sm" />,
        },
      ]}
    />
  );
}
