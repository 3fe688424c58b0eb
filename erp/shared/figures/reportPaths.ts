import type { DateRange } from '../../api/company';

const query = (parameters: object) => {
  const given = Object.entries(parameters).filter(([, value]) => value);
  return given.length > 0 ? `?${new URLSearchParams(given)}` : '';
};

/** Where the entries behind a figure stand, over the same days. */
export const reportPaths = {
  ledger: (accountId: number, { date_from, date_to }: DateRange) =>
    `/general-ledger/${accountId}${query({ date_from, date_to })}`,
  entries: (categoryId: number, { date_from, date_to }: DateRange) =>
    `/entries${query({ quick: 'custom', date_from, date_to, category_id: String(categoryId) })}`,
  /** Also over all days, which an address without them does not mean. */
  statement: (partyId: number, { date_from = '', date_to = '' }: DateRange) =>
    `/reports?${new URLSearchParams({ kind: 'party_statement', date_from, date_to, party_id: String(partyId) })}`,
  report: (kind: string, { date_from, date_to }: DateRange) =>
    `/reports${query({ kind, date_from, date_to })}`,
};
