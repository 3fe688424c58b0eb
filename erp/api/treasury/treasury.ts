import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, flag, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { listPostings } from '../books/reports';
import {
  companyQueryString,
  getList,
  idempotentRun,
  ifStatus,
  LEDGER_QUERY_KEYS,
  type RunResult,
  withCompanyId,
} from '../company';
import { get, post } from '../request';

/** Loans with interest, and credit lines. */

export interface TreasuryLoan {
  id: number;
  name: string;
  /** Borrowed or lent by the company. */
  direction: 'taken' | 'given';
  counterparty_party_id: number;
  principal: string;
  outstanding_principal: string;
  /** A fraction with eight decimals: 0.12500000 is 12.5 %. */
  annual_interest_rate: string;
  currency_code: string;
  start_on: string;
  maturity_on: string | null;
  status: 'active' | 'closed';
  note: string | null;
  /** Missing in lists of loans. */
  accruals?: LoanAccrual[];
}
export interface LoanAccrual {
  id: number;
  period_id: number;
  amount: string;
  journal_entry_id: number;
  status: string;
}

export interface CreditLine {
  id: number;
  name: string;
  credit_limit: string;
  annual_interest_rate: string;
  currency_code: string;
  cash_account_id: number;
  loc_liability_account_id: number;
  interest_expense_account_id: number;
  note: string;
  drawn: string;
  repaid: string;
  accrued_interest: string;
  status: 'draft' | 'active' | 'closed';
}
export interface CreditLineTransaction {
  id: number;
  transaction_type: 'draw' | 'repay' | 'interest';
  transaction_date: string;
  amount: string;
  memo: string | null;
}

export const listTreasuryLoans = (status?: string) =>
  getList<TreasuryLoan>(`/tre/loans/${companyQueryString({ status: whenSet(status) })}`);
export const getTreasuryLoan = (id: number) => get<TreasuryLoan>(`/tre/loans/${id}/`);
export const listCreditLines = (activeOnly = false) =>
  getList<CreditLine>(`/loc/lines/${companyQueryString({ active_only: flag(activeOnly) })}`);
export const getCreditLine = (id: number) => get<CreditLine>(`/loc/lines/${id}/${companyQueryString()}`);
export const listCreditLineTransactions = (id: number) =>
  getList<CreditLineTransaction>(`/loc/transactions/${companyQueryString({ loc_id: always(id) })}`);

export const treasuryQueries = {
  loans: (status = '') =>
    queryOptions({ queryKey: ['tre-loans', status], queryFn: () => listTreasuryLoans(status) }),
  loan: (id: number) => queryOptions({ queryKey: ['tre-loan', id], queryFn: () => getTreasuryLoan(id) }),
  creditLines: (activeOnly = false) =>
    queryOptions({
      queryKey: ['loc-lines', 'list', activeOnly],
      queryFn: () => listCreditLines(activeOnly),
    }),
  creditLine: (id: number) =>
    queryOptions({ queryKey: ['loc-lines', 'detail', id], queryFn: () => getCreditLine(id) }),
  creditLineTransactions: (id: number) =>
    queryOptions({
      queryKey: ['loc-lines', 'transactions', id],
      queryFn: () => listCreditLineTransactions(id),
    }),
};

type NewLoan = Pick<
  TreasuryLoan,
  | 'name'
  | 'direction'
  | 'counterparty_party_id'
  | 'principal'
  | 'annual_interest_rate'
  | 'start_on'
  | 'maturity_on'
> & { note?: string };
type NewCreditLine = Omit<CreditLine, 'id' | 'status' | 'drawn' | 'repaid' | 'accrued_interest'>;
interface CreditMove {
  id: number;
  amount: string;
  transaction_date: string;
  memo: string;
}

const touchedByLoan = () => [['tre-loans'], ['tre-loan'], ...LEDGER_QUERY_KEYS];
const touchedByLine = () => [['loc-lines'], ...LEDGER_QUERY_KEYS];

const creditMove = (type: 'draw' | 'repay') =>
  defineChange({
    send: ({ id, ...move }: CreditMove): Promise<unknown> =>
      post(`/loc/lines/${id}/${type}/`, withCompanyId(move)),
    invalidates: touchedByLine,
    retry: newIn(
      ({ id }) => listCreditLineTransactions(id),
      (move, { id: _, ...sent }) => move.transaction_type === type && containsValues(move, sent),
    ),
  });

export const treasuryChanges = {
  createTreasuryLoan: defineChange({
    send: (loan: NewLoan) => post<TreasuryLoan>('/tre/loans/', withCompanyId(loan)),
    invalidates: touchedByLoan,
    retry: newIn(() => listTreasuryLoans(), containsValues),
  }),
  /** Posts the interest of one period or of all; each month is charged only once. */
  runTreasuryAccrual: defineChange({
    ...idempotentRun((run: { period_id?: number; loan_id?: number }) =>
      post<RunResult>('/tre/run-accrual/', withCompanyId(run)),
    ),
    invalidates: touchedByLoan,
  }),
  repayTreasuryLoan: defineChange({
    send: ({
      id,
      ...repayment
    }: {
      id: number;
      amount: string;
      payment_account_id: number;
      transaction_date: string;
      memo?: string;
    }): Promise<unknown> => post(`/tre/loans/${id}/repay/`, withCompanyId(repayment)),
    invalidates: touchedByLoan,
    retry: newIn(
      (paid) => listPostings(paid.payment_account_id, paid.transaction_date, 'treasury_loan'),
      (posting, { amount }) => Math.abs(posting.amount) === Number(amount),
    ),
  }),
  closeTreasuryLoan: defineChange({
    send: (id: number): Promise<unknown> => post(`/tre/loans/${id}/close/`, withCompanyId()),
    invalidates: touchedByLoan,
    retry: async (id) => ifStatus(await getTreasuryLoan(id), 'closed'),
  }),
  createCreditLine: defineChange({
    send: (line: NewCreditLine): Promise<unknown> => post('/loc/lines/', withCompanyId(line)),
    invalidates: touchedByLine,
    retry: newIn(() => listCreditLines(), containsValues),
  }),
  activateCreditLine: defineChange({
    send: (id: number): Promise<unknown> => post(`/loc/lines/${id}/activate/`, withCompanyId()),
    invalidates: touchedByLine,
    retry: async (id) => ifStatus(await getCreditLine(id), 'active'),
  }),
  closeCreditLine: defineChange({
    send: (id: number): Promise<unknown> => post(`/loc/lines/${id}/close/`, withCompanyId()),
    invalidates: touchedByLine,
    retry: async (id) => ifStatus(await getCreditLine(id), 'closed'),
  }),
  drawCreditLine: creditMove('draw'),
  repayCreditLine: creditMove('repay'),
  /** Charges the interest up to `as_of`; a second run finds nothing more to charge. */
  runCreditLineInterest: defineChange({
    send: ({ id, as_of }: { id: number; as_of: string }): Promise<unknown> =>
      post(`/loc/lines/${id}/run-interest/`, withCompanyId({ as_of })),
    invalidates: touchedByLine,
    retry: 'idempotent',
  }),
};
