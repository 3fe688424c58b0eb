import { Group } from '@mantine/core';
import type { UseQueryResult } from '@tanstack/react-query';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../../common/office/PageCard';
import { DataTable } from '../../../../../common/office/table/DataTable';
import type { PaymentRun } from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { Code } from '../../../../shared/Code';
import { EmptyState } from '../../../../shared/EmptyState';
import { maxDecimals } from '../../../../shared/figures/decimals';
import { MoneyText } from '../../../../shared/MoneyText';
import { NamedButton } from '../../../../shared/NamedButton';
import { RowMark } from '../../../../shared/RowMark';
import { StatusBadge } from '../../../../shared/StatusBadge';
import { apStatusColor, billStatusLabel, paymentMethodLabel } from '../../shared/billLabels';
import { thresholdNote } from './runFacts';
import { ThresholdBadge } from './ThresholdBadge';
import type { RunSteps } from './useRunSteps';

const SHOWN = 20;

interface RecentRunsProps {
  query: UseQueryResult<PaymentRun[]>;
  threshold: string;
  steps: RunSteps;
  onShow(run: PaymentRun): void;
}

export function RecentRuns({ query, threshold, steps, onShow }: RecentRunsProps) {
  const { t } = useTranslation();
  const name = ({ id }: PaymentRun) => t('ap.payments.runWithId', { id });

  const shown = query.data?.slice(0, SHOWN) ?? [];
  const decimals = maxDecimals(shown, ({ total_amount }) => total_amount);

  return (
    <PageCard title={t('ap.payments.recentRunsTitle')}>
      <Loaded query={query} failedTitle={t('ap.payments.recentRunsErrorTitle')}>
        {() => (
          <DataTable
            empty={<EmptyState title={t('ap.payments.recentRunsEmptyTitle')} />}
            minWidth={700}
            horizontalSpacing={7}
            rows={shown}
            columns={[
              {
                head: t('ap.table.id'),
                phone: [1, 'start'],
                cell: (run) => (
                  <>
                    <RowMark color={apStatusColor(run.status)} />
                    <b style={{ whiteSpace: 'nowrap' }}>{name(run)}</b>
                  </>
                ),
              },
              {
                head: t('common.field.date'),
                phone: [2, 'start'],
                cell: ({ run_date }) => <Code>{run_date}</Code>,
              },
              {
                head: t('common.field.method'),
                phone: [2, 'next'],
                cell: ({ payment_method }) => paymentMethodLabel(payment_method),
              },
              {
                head: t('common.field.status'),
                phone: [2, 'end'],
                cell: ({ status }) => (
                  <StatusBadge status={status} label={billStatusLabel(status)} miw="max-content" />
                ),
              },
              {
                head: t('ap.table.threshold'),
                phone: [3, 'start'],
                cell: (run) =>
                  thresholdNote(run, threshold) ? <ThresholdBadge run={run} threshold={threshold} /> : '—',
              },
              {
                head: t('common.field.net'),
                phone: [1, 'end'],
                end: true,
                cell: ({ total_amount }) => (
                  <b>
                    <MoneyText value={total_amount} decimals={decimals} />
                  </b>
                ),
              },
              {
                head: t('common.field.wht'),
                phone: [3, 'end', 'named'],
                end: true,
                cell: ({ withholding_amount }) => (
                  <MoneyText value={withholding_amount ?? '0'} decimals={decimals} />
                ),
              },
              {
                head: t('common.field.actions'),
                phone: [4, 'start'],
                cell: (run) => (
                  <Group gap={6} wrap="nowrap">
                    <NamedButton about={name(run)} onClick={() => onShow(run)}>
                      {t('common.actions.view')}
                    </NamedButton>
                    {run.status === 'pending_approval' && (
                      <NamedButton
                        variant="light"
                        color="teal"
                        about={name(run)}
                        loading={steps.approve.pending?.id === run.id}
                        disabled={steps.isBusy}
                        // Doesn't open the run before it is approved: the panel above the list would move another run
                        // under the pointer.
                        onClick={() => steps.approveRun(run.id, 'list')}
                      >
                        {t('common.actions.approve')}
                      </NamedButton>
                    )}
                  </Group>
                ),
              },
            ]}
          />
        )}
      </Loaded>
      <FailureAlert error={steps.pressed === 'list' && steps.approve.error} />
    </PageCard>
  );
}
