import { Text } from '@mantine/core';
import { useMemo } from 'react';
import { useToday } from '../../../common/values/useToday';
import type { ArStatement } from '../../api/sales/collecting';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { maxDecimals } from '../../shared/figures/decimals';
import { FigureTable } from '../../shared/figures/FigureTable';
import type { FigureColumn } from '../../shared/figures/figureColumn';
import { PrintedReport, PrintedTable } from '../../shared/figures/PrintedReport';
import { MoneyText } from '../../shared/MoneyText';
import { usePartyName } from '../../shared/parties/usePartyName';
import { StatusBadge } from '../../shared/StatusBadge';
import { statusColor } from '../../shared/statusTones';
import classes from './ArLedger.module.css';
import { type ArLedgerRow, buildArLedgerRows } from './buildArLedgerRows';

/** All rows of a customer's ledger with the running balance. */
export function Ledger({ partyId, statement }: { partyId: number; statement: ArStatement }) {
  const { t } = useTranslation();
  const customer = usePartyName(partyId);
  const today = useToday();
  const rows = useMemo(() => buildArLedgerRows(statement), [statement]);
  const columns = useMemo((): FigureColumn<ArLedgerRow>[] => {
    const decimals = maxDecimals(rows, ({ amount }) => amount);
    return [
      {
        key: 'date',
        head: t('common.field.date'),
        width: '96px',
        text: ({ date }) => date,
        phone: [2, 'start'],
        isCode: true,
      },
      {
        key: 'type',
        head: t('common.field.type'),
        width: '104px',
        text: ({ type }) => t(`arledger.type.${type}`),
        cell: ({ type }) => <StatusBadge status={type} label={t(`arledger.type.${type}`)} />,
        phone: [2, 'start'],
      },
      {
        key: 'document',
        head: t('common.field.document'),
        width: '96px',
        text: ({ docNo }) => docNo ?? '—',
        isCode: true,
      },
      {
        key: 'description',
        head: t('common.field.description'),
        width: 'minmax(160px, 1fr)',
        text: ({ description }) => description,
        phone: [1, 'start'],
      },
      {
        key: 'amount',
        head: t('common.field.amount'),
        width: '140px',
        amount: ({ amount, sign }) => (sign > 0 ? amount : `-${amount}`),
        isSigned: true,
        cell: ({ amount, sign }) => (
          <bdi dir="ltr" className={sign > 0 ? classes.raises : classes.lowers}>
            {sign > 0 ? '+' : '-'} <MoneyText value={amount} decimals={decimals} />
          </bdi>
        ),
        phone: [1, 'end'],
      },
      {
        key: 'balance',
        head: t('arledger.runningBalance'),
        width: '150px',
        amount: ({ balance }) => balance,
        phone: [2, 'end'],
      },
    ];
  }, [rows, t]);
  const { open_balance } = statement;
  return (
    <>
      <div className={classes.balance}>
        <Text span c="dimmed">
          {t('arledger.openBalance')}:{' '}
        </Text>
        <Text span fz={20} fw={700}>
          <MoneyText value={open_balance} />
        </Text>
      </div>
      {rows.length > 0 ? (
        <>
          <FigureTable
            label={t('arledger.page.title')}
            columns={columns}
            rows={rows}
            mark={({ type }) => statusColor(type)}
          />
          <PrintedReport title={`${t('arledger.page.title')}: ${customer}`} period={today}>
            <PrintedTable columns={columns} rows={rows} />
          </PrintedReport>
        </>
      ) : (
        <EmptyState title={t('arledger.emptyTitle')}>{t('arledger.emptyDescription')}</EmptyState>
      )}
    </>
  );
}
