import type { ReactNode } from 'react';
import type { EntryRow } from '../../../api/books/entries';
import { useTranslation } from '../../../frame/useTranslation';
import { MoneyText } from '../../../shared/MoneyText';
import { entryTotals } from './entryTotals';
import classes from './Totals.module.css';

interface TotalsProps {
  rows: readonly EntryRow[];
  /** There are further rows, which aren't loaded and not included in the totals. */
  hasMore: boolean;
}

/** The totals of the rows that are loaded so far, shown above them. */
export function Totals({ rows, hasMore }: TotalsProps) {
  const { t } = useTranslation();
  const { income, expense, net } = entryTotals(rows);
  const amount = (value: string, isPositive: boolean) => (
    <MoneyText value={value} suffix="BDT" showSign tone={isPositive ? 'positive' : 'negative'} />
  );
  return (
    <dl className={classes.totals}>
      <Total
        label={t('entries.list.totalEntries')}
        note={hasMore && t('entries.list.ofShown', { count: rows.length })}
      >
        {rows.length}
      </Total>
      <Total label={t('entries.list.totalIncome')}>{amount(income, true)}</Total>
      <Total label={t('entries.list.totalExpense')}>{amount(expense, false)}</Total>
      <Total label={t('entries.list.netBalance')}>{amount(net, !net.startsWith('-'))}</Total>
    </dl>
  );
}

interface TotalProps {
  label: string;
  note?: ReactNode;
  children: ReactNode;
}

const Total = ({ label, note, children }: TotalProps) => (
  <div>
    <dt>{label}</dt>
    <dd>{children}</dd>
    {note && <dd className={classes.note}>{note}</dd>}
  </div>
);
