import { Anchor, Badge, Button } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { DataTable } from '../../../../common/office/table/DataTable';
import {
  type SettlementBatch,
  settlementChanges,
  settlementStatusColor,
} from '../../../api/settings/settlements';
import { MatchSummary } from '../shared/MatchSummary';

export function SettlementTable({ batches }: { batches: readonly SettlementBatch[] }) {
  const { t } = useTranslation();
  /** Error of the last comparison. */
  const [failure, setFailure] = useState<unknown>(null);
  return (
    <>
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
            cell: ({ id }) => <RunMatchButton id={id} onFailure={setFailure} />,
          },
        ]}
      />
      <FailureAlert error={failure} />
    </>
  );
}

interface RunMatchButtonProps {
  id: number;
  /** Called with null on the next click, to clear the error. */
  onFailure(error: unknown): void;
}

/** With a request of its own, so that several statements can be compared at the same time. */
function RunMatchButton({ id, onFailure }: RunMatchButtonProps) {
  const { t } = useTranslation();
  const match = useChange(settlementChanges.match, { onFailure });
  function runMatch() {
    onFailure(null);
    match.press(id);
  }
  return (
    <Button size="compact-sm" loading={match.isPending} onClick={runMatch}>
      {t('settlements.runMatch')}
    </Button>
  );
}
