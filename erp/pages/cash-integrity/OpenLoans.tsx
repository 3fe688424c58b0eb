import { Alert, Card, Group, SimpleGrid, Stack, Text } from '@mantine/core';
import IconLock from '@tabler/icons-react/icons/IconLock';
import { useQuery } from '@tanstack/react-query';
import { ApiError } from '../../../common/office/calls/ApiError';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { DataTable } from '../../../common/office/table/DataTable';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { cashQueries, type LenderLoan, type LenderLoanSummary } from '../../api/books/cash';
import { useTranslation } from '../../frame/useTranslation';
import { Code } from '../../shared/Code';
import { EmptyState } from '../../shared/EmptyState';
import { MoneyText } from '../../shared/MoneyText';
import { NamedButton } from '../../shared/NamedButton';
import { PartyAvatar } from '../../shared/parties/PartyAvatar';
import { SettleLoan } from './SettleLoan';

/** Loans that covered a shortfall and aren't paid back yet. */
export function OpenLoans() {
  const { t } = useTranslation();
  const loans = useQuery(cashQueries.openLoans());
  const settling = useDialogFor<LenderLoan>();
  const { error } = loans;
  return (
    <PageCard title={t('cash.openLoans.title')}>
      {error instanceof ApiError && error.status === 403 ? (
        <Alert
          color="red"
          icon={<IconLock size={20} stroke={1.6} />}
          title={t('cash.openLoans.permissionTitle')}
        >
          {t('cash.openLoans.permissionDescription')}
        </Alert>
      ) : (
        <Loaded query={loans} failedTitle={t('cash.openLoans.errorTitle')}>
          {(open) => (
            <Stack>
              {open.by_lender.length > 0 && (
                <SimpleGrid cols={{ base: 1, sm: 2, md: 3 }} spacing="sm">
                  {open.by_lender.map((lender) => (
                    <LenderCard key={lender.lender_party_id} lender={lender} />
                  ))}
                </SimpleGrid>
              )}
              {open.loans.length === 0 ? (
                <EmptyState title={t('cash.openLoans.emptyTitle')} />
              ) : (
                <LoanTable loans={open.loans} onSettle={settling.open} />
              )}
            </Stack>
          )}
        </Loaded>
      )}
      {settling.row && (
        <SettleLoan
          key={settling.key}
          loan={settling.row}
          opened={settling.opened}
          onClose={settling.onClose}
        />
      )}
    </PageCard>
  );
}

function LenderCard({ lender: { lender_name, total_outstanding, loan_ids } }: { lender: LenderLoanSummary }) {
  const { t } = useTranslation();
  return (
    <Card padding="sm">
      <Group gap="sm" wrap="nowrap">
        <PartyAvatar name={lender_name} color="violet" />
        <div style={{ minWidth: 0 }}>
          <Text fw={600}>
            <bdi>{lender_name}</bdi>
          </Text>
          <Text fz={20} fw={700} w="fit-content">
            <MoneyText value={total_outstanding} suffix="BDT" />
          </Text>
          <Text size="xs" c="dimmed">
            {t('cash.openLoans.loansCount', { count: loan_ids.length })}
          </Text>
        </div>
      </Group>
    </Card>
  );
}

function LoanTable({ loans, onSettle }: { loans: readonly LenderLoan[]; onSettle(loan: LenderLoan): void }) {
  const { t } = useTranslation();
  return (
    <DataTable
      minWidth={640}
      rows={loans}
      columns={[
        {
          head: t('cash.openLoans.table.lender'),
          phone: [1, 'start'],
          cell: ({ lender_name }) => (
            <Group gap="sm" wrap="nowrap">
              <PartyAvatar name={lender_name} color="violet" />
              <bdi>{lender_name}</bdi>
            </Group>
          ),
        },
        {
          head: t('common.field.date'),
          phone: [2, 'start'],
          cell: ({ taken_on }) => <Code>{taken_on}</Code>,
        },
        {
          head: t('common.field.principal'),
          phone: [2, 'next', 'named'],
          end: true,
          cell: ({ principal }) => <MoneyText value={principal} suffix="BDT" decimals={2} />,
        },
        {
          head: t('common.field.outstanding'),
          phone: [1, 'end'],
          end: true,
          cell: ({ outstanding }) => <MoneyText value={outstanding} suffix="BDT" decimals={2} />,
        },
        {
          head: t('common.field.actions'),
          phone: [2, 'end'],
          end: true,
          pinned: true,
          cell: (loan) => (
            <NamedButton about={loan.lender_name} onClick={() => onSettle(loan)}>
              {t('cash.openLoans.table.settleButton')}
            </NamedButton>
          ),
        },
      ]}
    />
  );
}
