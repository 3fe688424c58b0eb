import { memo, useMemo } from 'react';
import type { ProfitAndLossReport } from '../../../api/books/reports';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { FigureTable } from '../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../shared/figures/figureColumn';
import { formatDateRange } from '../../../shared/figures/formatDateRange';
import { humanizeCode } from '../../../shared/figures/humanizeCode';
import { PrintedReport, PrintedSums } from '../../../shared/figures/PrintedReport';
import { ReportCard, Total } from '../../../shared/figures/ReportCard';

type Row = ProfitAndLossReport['rows'][number];

/** Income and expenses by category. */
export const ProfitAndLossView = memo(function ProfitAndLossView({
  report,
}: {
  report: ProfitAndLossReport;
}) {
  const { t } = useTranslation();
  const { rows, total_income, total_expense, net_income } = report;
  const columns = useMemo((): FigureColumn<Row>[] => {
    const kindName = ({ kind }: Row) =>
      t(`common.accountKind.${kind as 'income'}`, { defaultValue: humanizeCode(kind) });
    return [
      {
        key: 'category',
        head: t('common.field.category'),
        width: 'minmax(0, 1.6fr)',
        text: ({ name }) => name,
        isName: true,
        phone: [1, 'start'],
      },
      {
        key: 'type',
        head: t('common.field.type'),
        width: 'minmax(0, 1fr)',
        text: kindName,
        phone: [2, 'start'],
      },
      {
        key: 'amount',
        head: t('common.field.amount'),
        width: '160px',
        amount: ({ amount }) => amount,
        // Amounts may be negative, for example if returns exceed the sales. Without the minus, they wouldn't add up to
        // the totals.
        isSigned: true,
        phone: [1, 'end'],
      },
    ];
  }, [t]);
  const title = t('reports.reportOptions.pnl');
  const section = (kind: string, name: string, total: string) => ({
    title: name,
    rows: rows.filter((row) => row.kind === kind),
    total,
  });
  return (
    <ReportCard
      title={title}
      totals={
        <>
          <Total label={t('reports.pnl.income')} value={total_income} />
          <Total label={t('reports.pnl.expense')} value={total_expense} />
          <Total label={t('reports.pnl.net')} value={net_income} isMain />
        </>
      }
    >
      {rows.length > 0 ? (
        <FigureTable label={title} columns={columns} rows={rows} mark="teal" />
      ) : (
        <EmptyState title={t('reports.generalLedger.empty.title')} />
      )}
      <PrintedReport title={title} period={formatDateRange(report)}>
        <PrintedSums
          sections={[
            section('income', t('reports.pnl.income'), total_income),
            section('expense', t('reports.pnl.expense'), total_expense),
          ]}
          result={{ name: t('reports.pnl.net'), amount: net_income }}
        />
      </PrintedReport>
    </ReportCard>
  );
});
