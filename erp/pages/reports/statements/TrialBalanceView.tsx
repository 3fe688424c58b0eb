import { memo, useMemo } from 'react';
import type { TrialBalanceReport } from '../../../api/books/reports';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { debitAndCredit } from '../../../shared/figures/debitAndCredit';
import { FigureTable } from '../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../shared/figures/figureColumn';
import { formatDateRange } from '../../../shared/figures/formatDateRange';
import { PrintedReport, PrintedTable } from '../../../shared/figures/PrintedReport';
import { ReportCard, Total } from '../../../shared/figures/ReportCard';
import { RowLink } from '../../../shared/figures/RowLink';
import { reportPaths } from '../../../shared/figures/reportPaths';
import { BalancedMark } from './BalancedMark';

type Row = TrialBalanceReport['rows'][number];

/** Debit and credit of each account. A row links to the account's ledger of the same dates. */
export const TrialBalanceView = memo(function TrialBalanceView({ report }: { report: TrialBalanceReport }) {
  const { t } = useTranslation();
  const { date_from, date_to, rows, total_debit, total_credit, balanced } = report;
  const columns = useMemo((): FigureColumn<Row>[] => {
    const range = { date_from: date_from ?? '', date_to: date_to ?? '' };
    return [
      {
        key: 'code',
        head: t('common.field.code'),
        width: '72px',
        text: (row) => row.account_code,
        isCode: true,
        phone: [2, 'start'],
      },
      {
        key: 'name',
        head: t('common.field.name'),
        width: 'minmax(0, 1fr)',
        text: (row) => row.account_name,
        cell: (row) => <RowLink to={reportPaths.ledger(row.account_id, range)}>{row.account_name}</RowLink>,
        isName: true,
        phone: [1, 'start'],
      },
      ...debitAndCredit<Row>(t, '150px'),
      {
        key: 'net',
        head: t('common.field.net'),
        width: '150px',
        amount: (row) => row.net,
        isSigned: true,
        phone: [1, 'end'],
      },
    ];
  }, [t, date_from, date_to]);
  const title = t('reports.reportOptions.trial_balance');
  return (
    <ReportCard
      title={title}
      totals={
        <>
          <Total label={t('reports.trialBalance.totalDebit')} value={total_debit} />
          <Total label={t('reports.trialBalance.totalCredit')} value={total_credit} />
          <BalancedMark balanced={balanced} />
        </>
      }
    >
      {rows.length > 0 ? (
        <FigureTable label={title} columns={columns} rows={rows} mark="blue" />
      ) : (
        <EmptyState title={t('reports.generalLedger.empty.title')} />
      )}
      <PrintedReport title={title} period={formatDateRange(report)}>
        <PrintedTable columns={columns} rows={rows} totals={{ debit: total_debit, credit: total_credit }} />
      </PrintedReport>
    </ReportCard>
  );
});
