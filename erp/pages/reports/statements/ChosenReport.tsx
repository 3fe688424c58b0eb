import { Alert } from '@mantine/core';
import { keepPreviousData, type UseQueryResult, useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useToday } from '../../../../common/values/useToday';
import { reportQueries } from '../../../api/books/reports';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { AccountLinesView } from './AccountLinesView';
import { BalanceSheetView } from './BalanceSheetView';
import { ItemsReportView } from './ItemsReportView';
import { ProfitAndLossView } from './ProfitAndLossView';
import { balanceDay, type ReportChoice } from './reportChoice';
import { TrialBalanceView } from './TrialBalanceView';

/** Shows the previous dates until the new ones are loaded. */
const KEEP_PREVIOUS = { placeholderData: keepPreviousData } as const;

export function ChosenReport({ choice: { kind, range, partyId, month, year } }: { choice: ReportChoice }) {
  if (kind === 'trial_balance') return <TrialBalance range={range} />;
  if (kind === 'pnl') return <ProfitAndLoss range={range} />;
  if (kind === 'cash_book') return <CashBook range={range} />;
  if (kind === 'balance_sheet') return <BalanceSheet range={range} />;
  if (kind === 'items') return <Items month={month} year={year} />;
  return partyId ? <PartyStatement key={partyId} partyId={partyId} range={range} /> : null;
}

interface OfRange {
  range: DateRange;
}

const TrialBalance = ({ range }: OfRange) => (
  <Report query={useQuery({ ...reportQueries.trialBalance(range), ...KEEP_PREVIOUS })}>
    {(report) => <TrialBalanceView report={report} />}
  </Report>
);
const ProfitAndLoss = ({ range }: OfRange) => (
  <Report query={useQuery({ ...reportQueries.profitAndLoss(range), ...KEEP_PREVIOUS })}>
    {(report) => <ProfitAndLossView report={report} />}
  </Report>
);
const CashBook = ({ range }: OfRange) => (
  <Report query={useQuery({ ...reportQueries.cashBook(range), ...KEEP_PREVIOUS })}>
    {(report) => <AccountLinesView report={report} kind="cash_book" color="green" range={range} />}
  </Report>
);
const BalanceSheet = ({ range }: OfRange) => (
  <Report
    query={useQuery({ ...reportQueries.balanceSheet(balanceDay(range, useToday())), ...KEEP_PREVIOUS })}
  >
    {(report) => <BalanceSheetView report={report} from={range.date_from} />}
  </Report>
);
const PartyStatement = ({ partyId, range }: OfRange & { partyId: number }) => (
  <Report query={useQuery({ ...reportQueries.partyStatement(partyId, range), ...KEEP_PREVIOUS })}>
    {(report) => <AccountLinesView report={report} kind="party_statement" color="blue" range={range} />}
  </Report>
);
const Items = (month: { month: number; year: number }) => (
  <Report query={useQuery({ ...reportQueries.items(month), ...KEEP_PREVIOUS })}>
    {(report) => <ItemsReportView report={report} {...month} />}
  </Report>
);

/** Shows a report, or why it couldn't be loaded. */
function Report<Data>({
  query,
  children,
}: {
  query: UseQueryResult<Data>;
  children: (data: Data) => ReactNode;
}) {
  const { t } = useTranslation();
  const { error, refetch } = query;
  if (error instanceof ApiError && error.status === 403) {
    return (
      <Alert color="orange" title={t('reports.alerts.permissionDeniedTitle')}>
        {t('reports.alerts.permissionDeniedDescription')}
      </Alert>
    );
  }
  if (error) {
    return (
      <FailureAlert title={t('reports.alerts.loadErrorTitle')} error={error} onRetry={() => refetch()} />
    );
  }
  return <Loaded query={query}>{(data) => children(data as Data)}</Loaded>;
}
