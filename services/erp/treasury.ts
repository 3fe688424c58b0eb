import type { Day } from '../../common/values/days';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { post, requireMoney } from './journal';
import { type Money, shareInPaisa, sum } from './money';
import type { Period } from './periods';

/** A loan with interest, either taken or given. */
export interface TreasuryLoan {
  id: number;
  name: string;
  direction: 'taken' | 'given';
  counterparty_party_id: number;
  principal: Money;
  repayments: { on: Day; amount: Money }[];
  /** In units of 1/100,000,000: 12000000 is 12 % a year. */
  annual_rate: number;
  start_on: Day;
  maturity_on: Day | null;
  note: string | null;
  status: 'active' | 'closed';
  accruals: { id: number; period_id: number; amount: Money; journal_entry_id: number; status: 'posted' }[];
}

export const treasuryLoans = table((): TreasuryLoan[] => []);

type Source = { date: Day; memo?: string; by?: number | null; at?: number };

const loanAccount = (books: Store, { direction }: TreasuryLoan) =>
  accountFor(books, direction === 'taken' ? 'loans_taken' : 'loans_given').id;

type LoanTerms = Omit<TreasuryLoan, 'id' | 'repayments' | 'status' | 'accruals'>;

/** Stores the terms of a loan. The payment itself is posted by `startLoan` or manually. */
export function registerLoan(books: Store, terms: LoanTerms): TreasuryLoan {
  const loan: TreasuryLoan = {
    id: (books.platform ?? books).next('treasury-loan'),
    repayments: [],
    status: 'active',
    accruals: [],
    ...terms,
  };
  books.get(treasuryLoans).push(loan);
  return loan;
}

export function startLoan(
  books: Store,
  terms: LoanTerms,
  moneyAccount: number,
  source: Source,
): TreasuryLoan {
  const amount = terms.direction === 'taken' ? terms.principal : -terms.principal;
  if (amount < 0) requireMoney(books, moneyAccount, -amount);
  const loan = registerLoan(books, terms);
  post(
    books,
    [
      { account_id: moneyAccount, amount },
      { account_id: loanAccount(books, loan), amount: -amount },
    ],
    { type: 'treasury_loan', id: loan.id, memo: loan.name, ...source },
  );
  return loan;
}

/** Outstanding principal, now or at the end of a day. */
export const outstandingPrincipal = ({ principal, repayments }: TreasuryLoan, day?: Day): Money =>
  principal - sum(repayments.filter(({ on }) => !day || on <= day).map(({ amount }) => amount));

/** Posts the interest of a month on the principal at its end, only once per month. */
export function accrueInterest(
  books: Store,
  loan: TreasuryLoan,
  { id: period_id, ends_on }: Period,
  source: Omit<Source, 'date'>,
): boolean {
  const isAccrued = loan.accruals.some((one) => one.period_id === period_id);
  const amount = shareInPaisa(outstandingPrincipal(loan, ends_on), loan.annual_rate, 12 * 100_000_000);
  if (isAccrued || loan.status === 'closed' || loan.start_on > ends_on || amount === 0) return false;
  const taken = loan.direction === 'taken';
  const result = accountFor(books, taken ? 'interest_expense' : 'interest_income');
  const signed = taken ? amount : -amount;
  const entry = post(
    books,
    [
      { account_id: result.id, amount: signed },
      { account_id: accountFor(books, 'accrued_interest').id, amount: -signed },
    ],
    { type: 'interest', id: loan.id, memo: `Interest: ${loan.name}`, date: ends_on, ...source },
  );
  loan.accruals.push({
    id: books.next('accrual'),
    period_id,
    amount,
    journal_entry_id: entry.id,
    status: 'posted',
  });
  return true;
}

export function repayLoan(
  books: Store,
  loan: TreasuryLoan,
  amount: Money,
  moneyAccount: number,
  source: Source,
): void {
  const signed = loan.direction === 'taken' ? amount : -amount;
  if (signed > 0) requireMoney(books, moneyAccount, signed);
  post(
    books,
    [
      { account_id: loanAccount(books, loan), amount: signed },
      { account_id: moneyAccount, amount: -signed },
    ],
    { type: 'treasury_loan', id: loan.id, memo: `Repayment: ${loan.name}`, ...source },
  );
  loan.repayments.push({ on: source.date, amount });
}
