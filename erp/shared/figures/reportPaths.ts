import { today } from '../../../common/values/days';
import type { DateRange } from '../../api/company';
import { monthToDate } from '../monthToDate';

const query = (parameters: object) => {
  const entries = Object.entries(parameters).filter(([, value]) => value);
  return entries.length > 0 ? `?${new URLSearchParams(entries)}` : '';
};

/** Paths of the postings behind a figure, for the same dates, so that they add up to it. */
export const reportPaths = {
  ledger: (accountId: number, { date_from, date_to }: DateRange): string =>
    `/general-ledger/${accountId}${query({ date_from, date_to })}`,
  /** The postings of this month that led to an account's current balance, without future ones. */
  balance: (accountId: number) => reportPaths.ledger(accountId, monthToDate(today())),
  /** Always includes the dates, even if empty: a URL without them means the default range, not all dates. */
  statement: (partyId: number, { date_from = '', date_to = '' }: DateRange) =>
    `/reports?${new URLSearchParams({ kind: 'party_statement', date_from, date_to, party_id: String(partyId) })}`,
  report: (kind: string, { date_from, date_to }: DateRange) =>
    `/reports${query({ kind, date_from, date_to })}`,
};
