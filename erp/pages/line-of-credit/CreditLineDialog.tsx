import { Button, Group, Modal, Stack, Tabs } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { FailureAlert } from '../../../common/failures/FailureAlert';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import { FactLine } from '../../../common/office/FactLine';
import { Ltr } from '../../../common/office/Ltr';
import { DataTable } from '../../../common/office/table/DataTable';
import { showSuccessToast } from '../../../common/office/toasts';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { type CreditLine, treasuryChanges, treasuryQueries } from '../../api/treasury/treasury';
import { useTranslation } from '../../frame/useTranslation';
import { formatRateAsPercent } from '../../shared/amounts';
import { EmptyState } from '../../shared/EmptyState';
import { MoneyText } from '../../shared/MoneyText';
import { type CreditMove, CreditMoveDialog } from './CreditMoveDialog';

interface CreditLineDialogProps {
  /** Null while the dialog is closed. */
  id: number | null;
  onClose(): void;
}

/** One credit line with its balance, actions and transactions. */
export function CreditLineDialog({ id, onClose }: CreditLineDialogProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  return (
    <Modal
      title={t('loc.modal.detailTitle')}
      opened={id !== null}
      onClose={onClose}
      size={720}
      fullScreen={isPhone}
    >
      {id !== null && <CreditLineById key={id} id={id} />}
    </Modal>
  );
}

function CreditLineById({ id }: { id: number }) {
  const line = useQuery(treasuryQueries.creditLine(id));
  return (
    <Loaded query={line}>
      {(loaded) => (
        <Stack>
          <CreditLineFigures line={loaded} />
          <CreditLineActions line={loaded} />
          <Transactions lineId={id} />
        </Stack>
      )}
    </Loaded>
  );
}

function CreditLineFigures({ line }: { line: CreditLine }) {
  const { t } = useTranslation();
  return (
    <Stack gap={4} p="md" bd="1px solid var(--bv-border)" bdrs="sm">
      <FactLine label={`${t('loc.creditLimit')}:`}>
        <MoneyText isExact value={line.credit_limit} />
      </FactLine>
      <FactLine label={`${t('loc.drawn')}:`}>
        <MoneyText isExact value={line.drawn} />
      </FactLine>
      <FactLine label={`${t('loc.repaid')}:`}>
        <MoneyText isExact value={line.repaid} />
      </FactLine>
      <FactLine label={`${t('loc.accruedInterest')}:`}>
        <MoneyText isExact value={line.accrued_interest} />
      </FactLine>
      <FactLine label={`${t('loc.annualRate')}:`}>
        {formatRateAsPercent(line.annual_interest_rate || '0')}
      </FactLine>
    </Stack>
  );
}

function CreditLineActions({ line }: { line: CreditLine }) {
  const { t } = useTranslation();
  const transaction = useDialogFor<CreditMove>();
  const close = useChange(treasuryChanges.closeCreditLine, {
    onDone: () => showSuccessToast(t('loc.notifications.closed')),
  });
  return (
    <>
      <Group gap="sm">
        <Button variant="filled" onClick={() => transaction.open('draw')}>
          {t('loc.actions.draw')}
        </Button>
        <Button onClick={() => transaction.open('repay')}>{t('loc.actions.repay')}</Button>
        <Button onClick={() => transaction.open('interest')}>{t('loc.actions.runInterest')}</Button>
        <Button c="var(--bv-danger)" loading={close.isPending} onClick={() => close.press(line.id)}>
          {t('loc.actions.close')}
        </Button>
      </Group>
      <FailureAlert error={close.error} />
      {transaction.opened && (
        <CreditMoveDialog move={transaction.row} lineId={line.id} onClose={transaction.onClose} />
      )}
    </>
  );
}

function Transactions({ lineId }: { lineId: number }) {
  const { t } = useTranslation();
  const transactions = useQuery(treasuryQueries.creditLineTransactions(lineId));
  return (
    <Tabs value="transactions">
      <Tabs.List>
        <Tabs.Tab value="transactions">{t('loc.tabs.transactions')}</Tabs.Tab>
      </Tabs.List>
      <Tabs.Panel value="transactions" pt="sm">
        <Loaded query={transactions} failedTitle={t('loc.transactions.errorTitle')}>
          {(all) => (
            <DataTable
              empty={
                <EmptyState title={t('loc.transactions.emptyTitle')}>
                  {t('loc.transactions.emptyDescription')}
                </EmptyState>
              }
              rows={all}
              minWidth={500}
              columns={[
                {
                  head: t('common.field.type'),
                  phone: [1, 'start'],
                  cell: (one) => t(`loc.transactionType.${one.transaction_type}`),
                },
                {
                  head: t('common.field.amount'),
                  phone: [1, 'end'],
                  cell: ({ amount }) => <MoneyText isExact value={amount} />,
                  end: true,
                },
                {
                  head: t('common.field.date'),
                  phone: [2, 'start'],
                  cell: (one) => <Ltr>{one.transaction_date}</Ltr>,
                },
                {
                  head: t('common.field.memo'),
                  phone: [2, 'next'],
                  cell: ({ memo }) => (memo ? <bdi>{memo}</bdi> : '—'),
                },
              ]}
            />
          )}
        </Loaded>
      </Tabs.Panel>
    </Tabs>
  );
}
