import { Card, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useMemo, useState } from 'react';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { type ArStatement, collectingQueries } from '../../../../api/sales/collecting';
import { useTranslation } from '../../../../frame/useTranslation';
import { FigureTable } from '../../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../../shared/figures/figureColumn';
import { ReportCard } from '../../../../shared/figures/ReportCard';
import { RowLink } from '../../../../shared/figures/RowLink';
import { MoneyText } from '../../../../shared/MoneyText';
import { NothingYet } from '../../../../shared/NothingYet';
import { LikelyCustomers } from '../../../../shared/parties/LikelyCustomers';
import { PartySelect } from '../../../../shared/pickers/PartySelect';

/** What one customer was billed and has paid. */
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
              <Invoices rows={invoices} />
            ) : (
              <NothingYet title={t('ar.statementTab.invoicesEmptyTitle')} />
            )}
          </ReportCard>
          <ReportCard title={t('ar.statementTab.paymentsTitle')}>
            {payments.length > 0 ? (
              <Payments rows={payments} />
            ) : (
              <NothingYet title={t('ar.statementTab.paymentsEmptyTitle')} />
            )}
          </ReportCard>
        </Stack>
      )}
    </Loaded>
  );
}

type Billed = ArStatement['invoices'][number];
type Paid = ArStatement['payments'][number];

function Invoices({ rows }: { rows: readonly Billed[] }) {
  const { t } = useTranslation();
  const columns = useMemo((): FigureColumn<Billed>[] => {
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
  return (
    <FigureTable
      label={t('ar.statementTab.invoicesTitle')}
      columns={columns}
      rows={rows}
      mark={({ amount_due }) => (Number(amount_due) > 0 ? 'orange' : 'teal')}
    />
  );
}

function Payments({ rows }: { rows: readonly Paid[] }) {
  const { t } = useTranslation();
  const columns = useMemo(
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
        // What stayed on account belongs to no invoice.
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
  return <FigureTable label={t('ar.statementTab.paymentsTitle')} columns={columns} rows={rows} mark="teal" />;
}
