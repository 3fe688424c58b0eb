import { Badge, Button, Card, CloseButton, Group, Stack, Text } from '@mantine/core';
import IconRefresh from '@tabler/icons-react/icons/IconRefresh';
import type { UseQueryResult } from '@tanstack/react-query';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { pendingRuns } from '../../../../api/purchases/paidMeanwhile';
import type { listPaymentProposals, PaymentRun } from '../../../../api/purchases/paymentRuns';
import { useTranslation } from '../../../../frame/useTranslation';
import { EmptyState } from '../../../../shared/EmptyState';
import { DayField } from '../../../../shared/figures/RangeField';
import { MoneyText } from '../../../../shared/MoneyText';
import { ProposalTable } from './ProposalTable';
import type { BillSelection } from './selection';

interface ProposalProps {
  query: UseQueryResult<Awaited<ReturnType<typeof listPaymentProposals>>>;
  runs: readonly PaymentRun[];
  threshold: string;
  /** Empty for all bills. */
  dueBefore: string;
  onDueBefore(day: string): void;
  ticks: BillSelection;
  onSelect(change: (ticks: BillSelection) => BillSelection): void;
}

/** The bills that the service proposes to pay. */
export function Proposal({ query, runs, threshold, dueBefore, onDueBefore, ticks, onSelect }: ProposalProps) {
  const { t } = useTranslation();
  return (
    <Stack>
      <Card padding="md">
        <Group align="end" gap="sm">
          <DayField
            label={t('ap.payments.dueBefore')}
            isLabelShown
            value={dueBefore}
            onChange={onDueBefore}
          />
          {dueBefore && (
            <CloseButton size="lg" aria-label={t('common.clear')} onClick={() => onDueBefore('')} />
          )}
          <Button
            leftSection={<IconRefresh size={16} stroke={1.6} />}
            loading={query.isFetching}
            onClick={() => void query.refetch()}
          >
            {t('ap.payments.refreshProposal')}
          </Button>
          <Badge color="gray" ms="auto">
            {t('ap.payments.threshold', { threshold })}
          </Badge>
        </Group>
      </Card>
      <Text c="dimmed">
        {t('ap.payments.onHoldHint')} {t('ap.payments.totalDue')}{' '}
        <Text span c="var(--bv-text-primary)" fw={600}>
          <MoneyText value={query.data?.total_due ?? '0'} suffix="BDT" />
        </Text>{' '}
        {t('ap.payments.billCount', { count: query.data?.count ?? 0 })}
      </Text>
      <Loaded query={query} failedTitle={t('ap.payments.errorTitle')}>
        {({ bills }) => (
          <Card padding={0}>
            {bills.length === 0 ? (
              <EmptyState title={t('ap.payments.emptyTitle')}>{t('ap.payments.emptyDescription')}</EmptyState>
            ) : (
              <ProposalTable
                key={dueBefore}
                bills={bills}
                waiting={pendingRuns(runs)}
                ticks={ticks}
                onSelect={onSelect}
              />
            )}
          </Card>
        )}
      </Loaded>
    </Stack>
  );
}
