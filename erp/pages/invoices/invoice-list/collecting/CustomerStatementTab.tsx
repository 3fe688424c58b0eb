import { Card, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useToday } from '../../../../../common/values/useToday';
import { type ArStatement, collectingQueries } from '../../../../api/sales/collecting';
import { useTranslation } from '../../../../frame/useTranslation';
import { EmptyState } from '../../../../shared/EmptyState';
import { formatPrintedAmount, maxDecimals } from '../../../../shared/figures/decimals';
import { FigureTable } from '../../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../../shared/figures/figureColumn';
import { PrintedReport, PrintedTable } from '../../../../shared/figures/PrintedReport';
import { ReportCard } from '../../../../shared/figures/ReportCard';
import { RowLink } from '../../../../shared/figures/RowLink';
import { MoneyText } from '../../../../shared/MoneyText';
import { LikelyCustomers } from '../../../../shared/parties/LikelyCustomers';
import { usePartyName } from '../../../../shared/parties/usePartyName';
import { PartySelect } from '../../../../shared/pickers/PartySelect';

/** The invoices and payments of one customer. */
export function CustomerStatementTab() {
  const { t } = useTranslation();
  const [partyId, setPartyId] = useState<number | null>(null);
  return (
    <Stack>
      <Group>
        <PartySelect
          isView
          label={t('ar.customer')}
          w={320}
          maw="100%"
          value={partyId}
          onChange={setPartyId}
        />
      </Group>
      {partyId === null ? <LikelyCustomers onChoose={setPartyId} /> : <Statement partyId={partyId} />}
    </Stack>
  );
}

function Statement({ partyId }: { partyId: number }) {
  const { t } = useTranslation();
  const statement = useQuery(collectingQueries.statement(partyId));
  const customer = usePartyName(partyId);
  const today = useToday();
  const billed = useBilledColumns();
  const paid = usePaidColumns();
  return (
    <Loaded query={statement} failedTitle={t('ar.statementTab.errorTitle')}>
      {({ open_balance, invoices, payments }) => (
        <Stack>
          <Card padding="md">
            <Text fw={700} size="lg">
              {t('ar.statementTab.openBalance')} <MoneyText value={open_balance} suffix="BDT" />
            </Text>
          </Card>
          <ReportCard title={t('ar.statementTab.invoicesTitle')}>
            {invoices.length > 0 ? (
              <FigureTable
                label={t('ar.statementTab.invoicesTitle')}
                columns={billed}
                rows={invoices}
                mark={({ amount_due }) => (Number(amount_due) > 0 ? 'orange' : 'teal')}
              />
            ) : (
              <EmptyState title={t('ar.statementTab.invoicesEmptyTitle')} />
            )}
          </ReportCard>
          <ReportCard title={t('ar.statementTab.paymentsTitle')}>
            {payments.length > 0 ? (
              <FigureTable
                label={t('ar.statementTab.paymentsTitle')}
                columns={paid}
                rows={payments}
                mark="teal"
              />
            ) : (
              <EmptyState title={t('ar.statementTab.paymentsEmptyTitle')} />
            )}
          </ReportCard>
          <PrintedReport title={`${t('ar.tabs.statement')}: ${customer}`} period={today}>
            <b>
              {t('ar.statementTab.openBalance')}{' '}
              {formatPrintedAmount(open_balance, Math.max(2, maxDecimals([open_balance], String)))}
            </b>
            <h2>{t('ar.statementTab.invoicesTitle')}</h2>
            <PrintedTable columns={billed} rows={invoices} />
            <h2>{t('ar.statementTab.paymentsTitle')}</h2>
            <PrintedTable columns={paid} rows={payments} />
          </PrintedReport>
        </Stack>
      )}
    </Loaded>
  );
}

type Billed = ArStatement['invoices'][number];
type Paid = ArStatement['payments'][number];

function useBilledColumns() {
  const { t } = useTranslation();
  return useMemo((): FigureColumn<Billed>[] => {
    const name = ({ doc_no, invoice_id }: Billed) => doc_no || `#${invoice_id}`;
    return [
      {
        key: 'number',
        head: t('ar.number'),
        width: 'minmax(120px, 2fr)',
        text: name,
        cell: (row) => <RowLink to={`/invoices/${row.invoice_id}`}>{name(row)}</RowLink>,
        phone: [1, 'start'],
        isName: true,
      },
      {
        key: 'date',
        head: t('common.field.date'),
        width: '120px',
        text: ({ invoice_date }) => invoice_date,
        phone: [2, 'start'],
        isCode: true,
      },
      {
        key: 'total',
        head: t('common.field.total'),
        width: 'minmax(120px, 1fr)',
        amount: ({ grand_total }) => grand_total,
        phone: [1, 'end'],
      },
      {
        key: 'due',
        head: t('ar.due'),
        width: 'minmax(120px, 1fr)',
        amount: ({ amount_due }) => amount_due,
        isSigned: true,
        phone: [2, 'end'],
      },
    ];
  }, [t]);
}

function usePaidColumns() {
  const { t } = useTranslation();
  return useMemo(
    (): FigureColumn<Paid>[] => [
      {
        key: 'receipt',
        head: t('ar.receipt'),
        width: 'minmax(120px, 2fr)',
        text: ({ receipt_id }) => `#${receipt_id}`,
        phone: [1, 'start'],
        isName: true,
      },
      {
        key: 'date',
        head: t('common.field.date'),
        width: '120px',
        text: ({ receipt_date }) => receipt_date,
        phone: [2, 'start'],
        isCode: true,
      },
      {
        key: 'invoice',
        head: t('ar.invoice'),
        width: 'minmax(120px, 1fr)',
        // Amounts that were paid on account belong to no invoice.
        text: ({ invoice_id }) => (invoice_id === null ? '—' : `#${invoice_id}`),
        phone: [2, 'end'],
      },
      {
        key: 'amount',
        head: t('common.field.amount'),
        width: 'minmax(120px, 1fr)',
        amount: ({ amount }) => amount,
        phone: [1, 'end'],
      },
    ],
    [t],
  );
}
