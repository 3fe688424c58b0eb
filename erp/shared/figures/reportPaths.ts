import { today } from '../../../common/values/days';
import type { DateRange } from '../../api/company';
import { monthSoFar } from '../monthSoFar';

const query = (parameters: object) => {
  const given = Object.entries(parameters).filter(([, value]) => value);
  return given.length > 0 ? `?${new URLSearchParams(given)}` : '';
};

/** Where the postings behind a figure stand, over the same days: their sum is that figure. */
export const reportPaths = {
  ledger: (accountId: number, { date_from, date_to }: DateRange): string =>
    `/general-ledger/${accountId}${query({ date_from, date_to })}`,
  /** What led this month to an account's balance as it is now; what is dated ahead doesn't belong to it. */
  balance: (accountId: number) => reportPaths.ledger(accountId, monthSoFar(today())),
  /** Also over all days, which an address without them does not mean. */
  statement: (partyId: number, { date_from = '', date_to = '' }: DateRange) =>
    `/reports?${new URLSearchParams({ kind: 'party_statement', date_from, date_to, party_id: String(partyId) })}`,
  report: (kind: string, { date_from, date_to }: DateRange) =>
    `/reports${query({ kind, date_from, date_to })}`,
};
