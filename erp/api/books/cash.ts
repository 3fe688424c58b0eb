/*
 * Reads loans and notifications, and sends cash counts, loan settlements and read marks. A count
 * may raise an alert, so it invalidates the notifications; a settlement also touches the entries
 * and the ledger. Whether a settlement got through is checked against the list of open loans.
 */
import { queryOptions } from '@tanstack/react-query';
import { goneFrom } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, flag } from '../../../common/office/calls/query';
import { companyQueryString, LEDGER_QUERY_KEYS, withCompanyId } from '../company';
import { get, post } from '../request';

/** Checks of the cash against the books: cash counts, loans that covered a shortfall, and notifications. */

export interface LenderLoan {
  id: number;
  lender_name: string;
  taken_on: string;
  /**
   * Amounts are strings here and in the other records. Convert them before adding: `'100' + '50'`
   * is `'10050'`.
   */
  principal: string;
  outstanding: string;
}
export interface LenderLoanSummary {
  lender_party_id: number;
  lender_name: string;
  total_outstanding: string;
  loan_ids: number[];
}
export interface IntegrityNotification {
  id: number;
  /** `cash_short`, `cash_over` or another kind. */
  kind: string;
  title: string;
  body: string;
  created_at: string;
}
export interface CashCount {
  account_id: number;
  counted_amount: string;
  count_date?: string;
  note?: string;
}
export interface CashCountResult {
  /** Counted minus booked amount. */
  difference: string;
  /**
   * The two sides of `difference`: 950 counted against 1000 booked gives -50.
   */
  cash_count: { book_amount: string; counted_amount: string };
  alert?: { kind: string } | null;
}

/**
 * The retry rule of `settleCashLoan` depends on the default: a settled loan is missing from the
 * open ones.
 */
export const listCashLoans = (status = 'open') =>
  get<{ by_lender: LenderLoanSummary[]; loans: LenderLoan[] }>(
    `/cash-integrity/loans${companyQueryString({ status })}`,
  );
/** Includes the notifications of all companies. */
export const listIntegrityNotifications = (unreadOnly = true) =>
  get<IntegrityNotification[]>(`/cash-integrity/notifications${buildQuery({ unread: flag(unreadOnly) })}`);

/**
 * Shared by the query and the changes, so that their keys can't drift apart.
 */
const NOTICES = ['cin-notifications'];

export const cashQueries = {
  // Called through an arrow function, because TanStack Query passes its context object to
  // `queryFn`, and that would arrive as `status`.
  openLoans: () => queryOptions({ queryKey: ['loans'], queryFn: () => listCashLoans(), retry: false }),
  notices: () =>
    queryOptions({
      queryKey: NOTICES,
      // Wrapped for the same reason: the context would arrive as `unreadOnly`.
      queryFn: () => listIntegrityNotifications(),
      staleTime: 60_000,
      retry: false,
    }),
};

export const cashChanges = {
  createCashCount: defineChange({
    send: (count: CashCount) => post<CashCountResult>('/cash-integrity/cash-counts', withCompanyId(count)),
    invalidates: () => [NOTICES],
    // A duplicate count does no harm: it only compares the same cash again.
    retry: 'byHand',
  }),
  settleCashLoan: defineChange({
    send: ({ id, money_account_id }: { id: number; money_account_id: number }): Promise<unknown> =>
      post(`/cash-integrity/loans/${id}/settle`, withCompanyId({ money_account_id })),
    invalidates: () => [['loans'], ['entries'], ...LEDGER_QUERY_KEYS],
    retry: goneFrom(
      async () => (await listCashLoans()).loans,
      (loan, { id }) => loan.id === id,
    ),
  }),
  markIntegrityNotificationRead: defineChange({
    // Sent without a company, as the notifications span all companies.
    send: (id: number): Promise<unknown> => post(`/cash-integrity/notifications/${id}/read`),
    invalidates: () => [NOTICES],
    retry: 'idempotent',
  }),
  markAllIntegrityNotificationsRead: defineChange({
    send: () => post<{ updated: number }>('/cash-integrity/notifications/mark-all-read'),
    invalidates: () => [NOTICES],
    retry: 'idempotent',
  }),
};
