import { Group } from '@mantine/core';
import { memo, useMemo } from 'react';
import type { BalanceSheetReport } from '../../../api/books/reports';
import { useTranslation } from '../../../frame/useTranslation';
import { FigureTable } from '../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../shared/figures/figureColumn';
import { PrintedReport, PrintedSums } from '../../../shared/figures/PrintedReport';
import { ReportCard } from '../../../shared/figures/ReportCard';
import { RowLink } from '../../../shared/figures/RowLink';
import { reportPaths } from '../../../shared/figures/reportPaths';
import { MoneyText } from '../../../shared/MoneyText';
import { BalancedMark } from './BalancedMark';

type Row = BalanceSheetReport['assets'][number];

const SECTIONS = [
  { name: 'assets', color: 'blue' },
  { name: 'liabilities', color: 'red' },
  { name: 'equity', color: 'teal' },
] as const;

const nameOf = ({ account_code, account_name }: Row) => `${account_code} — ${account_name}`;

interface BalanceSheetViewProps {
  report: BalanceSheetReport;
  /** Start date of the linked ledgers. Earlier postings are in their opening balance. */
  from?: string | undefined;
}

/** The company's assets, liabilities and equity. */
export const BalanceSheetView = memo(function BalanceSheetView({ report, from }: BalanceSheetViewProps) {
  const { t } = useTranslation();
  const { as_of } = report;
  const columns = useMemo(
    (): FigureColumn<Row>[] => [
      {
        key: 'account',
        head: t('common.field.account'),
        width: 'minmax(0, 1fr)',
        text: nameOf,
        // Earnings are calculated, not posted, so they have no ledger.
        cell: (row) =>
          row.account_id === null ? (
            <bdi>{nameOf(row)}</bdi>
          ) : (
            <RowLink to={reportPaths.ledger(row.account_id, { date_from: from, date_to: as_of })}>
              {nameOf(row)}
            </RowLink>
          ),
        phone: [1, 'start'],
      },
      {
        key: 'balance',
        head: t('common.field.balance'),
        width: '180px',
        amount: ({ balance }) => balance,
        isSigned: true,
        phone: [1, 'end'],
      },
    ],
    [t, from, as_of],
  );
  const asOf = t('reports.balanceSheet.asOf', { date: as_of });
  const sections = SECTIONS.map(({ name, color }) => ({
    color,
    rows: report[name],
    title: t(`reports.balanceSheet.sections.${name}`),
    total: report[`total_${name}`],
  }));
  return (
    <>
      <Group gap="xs" c="dimmed" fz="sm">
        <span>{asOf}</span> · <BalancedMark balanced={report.balanced} /> ·
        <span>
          {t('reports.balanceSheet.ytdNet')} <MoneyText value={report.net_income_ytd} />
        </span>
      </Group>
      {sections.map(({ color, rows, title, total }) => (
        <ReportCard
          key={title}
          title={
            <>
              {title} — <MoneyText value={total} />
            </>
          }
        >
          {rows.length > 0 && <FigureTable label={title} columns={columns} rows={rows} mark={color} />}
        </ReportCard>
      ))}
      <PrintedReport title={t('reports.reportOptions.balance_sheet')} period={asOf}>
        <PrintedSums
          sections={sections.map(({ rows, title, total }) => ({
            title,
            total,
            rows: rows.map((row) => ({ name: nameOf(row), amount: row.balance })),
          }))}
        />
      </PrintedReport>
    </>
  );
});
