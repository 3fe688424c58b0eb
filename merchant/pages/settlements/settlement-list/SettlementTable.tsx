import { Anchor, Badge } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import { type SettlementBatch, settlementStatusColor } from '../../../api/backOffice';
import { MatchSummary } from '../shared/MatchSummary';
import { RunMatchButton } from '../shared/RunMatchButton';

export function SettlementTable({ batches }: { batches: readonly SettlementBatch[] }) {
  const { t } = useTranslation();
  return (
    <DataTable
      withTableBorder
      minWidth={900}
      rows={batches}
      emptyText={t('settlements.empty')}
      columns={[
        {
          head: t('settlements.batchRef'),
          cell: ({ id, batch_ref }) => (
            <Anchor component={Link} to={`/settlements/${id}`}>
              <bdi>{batch_ref}</bdi>
            </Anchor>
          ),
        },
        { head: t('settlements.courier'), cell: ({ courier_id }) => <Ltr>#{courier_id}</Ltr> },
        { head: t('settlements.statementDate'), cell: (batch) => <Ltr>{batch.statement_date || '—'}</Ltr> },
        {
          head: t('settlements.status'),
          cell: ({ status }) => <Badge color={settlementStatusColor(status)}>{status}</Badge>,
        },
        { head: t('settlements.matchRate'), cell: ({ match }) => <Ltr>{match?.match_rate_pct ?? '—'}%</Ltr> },
        { head: t('settlements.buckets'), cell: ({ match }) => <MatchSummary match={match} /> },
        { head: '', end: true, cell: ({ id }) => <RunMatchButton id={id} size="compact-sm" /> },
      ]}
    />
  );
}
