import { type MantineColor, Text, ThemeIcon } from '@mantine/core';
import IconBook2 from '@tabler/icons-react/icons/IconBook2';
import { memo, useMemo } from 'react';
import { Link } from 'react-router';
import type { AccountLinesReport } from '../../../api/books/reports';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { BalanceSpan } from '../../../shared/figures/BalanceSpan';
import { debitAndCredit } from '../../../shared/figures/debitAndCredit';
import { FigureTable } from '../../../shared/figures/FigureTable';
import type { FigureColumn } from '../../../shared/figures/figureColumn';
import { formatDateRange } from '../../../shared/figures/formatDateRange';
import { PrintedReport, PrintedTable } from '../../../shared/figures/PrintedReport';
import { ReportCard } from '../../../shared/figures/ReportCard';
import { reportPaths } from '../../../shared/figures/reportPaths';
import classes from './AccountLinesView.module.css';

type Account = AccountLinesReport['accounts'][number];
type Line = Account['lines'][number];

interface AccountLinesViewProps {
  report: AccountLinesReport;
  kind: 'cash_book' | 'party_statement';
  range: DateRange;
  color?: MantineColor;
}

/** The lines of a report, grouped by account. */
export const AccountLinesView = memo(function AccountLinesView({
  report,
  kind,
  range,
  color = 'green',
}: AccountLinesViewProps) {
  const { t } = useTranslation();
  const columns = useLineColumns();
  const nameOf = ({ account_code, account_name, account_kind }: Account) =>
    `${account_code} — ${account_name} (${t(`common.accountKind.${account_kind}`, { defaultValue: account_kind })})`;
  return (
    <>
      {report.accounts.map((account) => (
        <ReportCard
          key={account.account_id}
          title={
            <span className={classes.title}>
              <ThemeIcon variant="light" color={color} size={36} aria-hidden>
                <IconBook2 size={18} stroke={1.6} />
              </ThemeIcon>
              {/* No link in a party's statement, as the ledger also contains lines of other parties. */}
              {kind === 'cash_book' ? (
                <Link to={reportPaths.ledger(account.account_id, range)} dir="auto">
                  {nameOf(account)}
                </Link>
              ) : (
                <span dir="auto">{nameOf(account)}</span>
              )}
            </span>
          }
          totals={
            <Text c="dimmed">
              <BalanceSpan {...account} />
            </Text>
          }
        >
          {account.lines.length > 0 && (
            <FigureTable label={nameOf(account)} columns={columns} rows={account.lines} mark={color} />
          )}
        </ReportCard>
      ))}
      <PrintedReport title={t(`reports.reportOptions.${kind}`)} period={formatDateRange(range)}>
        {report.accounts.map((account) => (
          <section key={account.account_id} className={classes.printed}>
            <h2>{nameOf(account)}</h2>
            <BalanceSpan {...account} isPrinted />
            <PrintedTable columns={columns} rows={account.lines} />
          </section>
        ))}
      </PrintedReport>
    </>
  );
});

function useLineColumns() {
  const { t } = useTranslation();
  return useMemo(
    (): FigureColumn<Line>[] => [
      {
        key: 'date',
        head: t('common.field.date'),
        width: '88px',
        text: (line) => line.entry_date,
        isCode: true,
        phone: [2, 'start'],
      },
      {
        key: 'doc',
        head: t('common.field.doc'),
        width: '88px',
        text: (line) => line.doc_no || '—',
        isCode: true,
        phone: [2, 'start'],
      },
      ...debitAndCredit<Line>(t, '120px'),
      {
        key: 'running',
        head: t('common.field.running'),
        width: '140px',
        amount: (line) => line.running_balance,
        isSigned: true,
        phone: [1, 'end'],
      },
      {
        key: 'memo',
        head: t('common.field.memo'),
        width: 'minmax(0, 1fr)',
        text: (line) => line.memo || '—',
        phone: [1, 'start'],
      },
    ],
    [t],
  );
}
