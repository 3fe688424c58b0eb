import { type Day, daysBetween } from '../../common/values/days';
import { type Store, table } from '../core/store';
import { post, requireMoney } from './journal';
import { type Money, roundToPaisa, sum } from './money';

/** A credit line of a bank, which can be drawn and repaid at any time. */
export interface CreditLine {
  id: number;
  name: string;
  credit_limit: Money;
  /** As typed, 0.12 is 12 % a year. */
  annual_interest_rate: string;
  currency_code: string;
  cash_account_id: number;
  loc_liability_account_id: number;
  interest_expense_account_id: number;
  note: string;
  status: 'draft' | 'active' | 'closed';
  transactions: {
    id: number;
    transaction_type: 'draw' | 'repay' | 'interest';
    amount: Money;
    transaction_date: Day;
    memo: string | null;
  }[];
}

export const creditLines = table((): CreditLine[] => []);

/** Posts a transaction of a credit line: a draw, a repayment, or interest charged by the bank. */
export function postCreditTransaction(
  books: Store,
  line: CreditLine,
  transaction_type: CreditLine['transactions'][number]['transaction_type'],
  amount: Money,
  { date, memo, ...source }: { date: Day; memo: string; by?: number | null; at?: number },
): void {
  if (transaction_type === 'repay') requireMoney(books, line.cash_account_id, amount);
  const owed = transaction_type === 'repay' ? -amount : amount;
  const contraAccount =
    transaction_type === 'interest' ? line.interest_expense_account_id : line.cash_account_id;
  post(
    books,
    [
      { account_id: contraAccount, amount: owed },
      { account_id: line.loc_liability_account_id, amount: -owed },
    ],
    { type: 'credit_line', id: line.id, date, memo: memo || line.name, ...source },
  );
  line.transactions.push({
    id: books.next('credit-transaction'),
    transaction_type,
    amount,
    transaction_date: date,
    memo: memo || null,
  });
}

export const transactionTotal = (
  { transactions }: CreditLine,
  type: CreditLine['transactions'][number]['transaction_type'],
) =>
  sum(transactions.filter(({ transaction_type }) => transaction_type === type).map(({ amount }) => amount));

export const owedOnCreditLine = (line: CreditLine): Money =>
  transactionTotal(line, 'draw') + transactionTotal(line, 'interest') - transactionTotal(line, 'repay');

/** Interest for the drawn amount by day, less what was already charged. Also right for transactions entered later. */
export function interestUntil(line: CreditLine, until: Day): Money {
  const moves = line.transactions
    .filter(({ transaction_date }) => transaction_date <= until)
    .sort((one, contraAccount) => one.transaction_date.localeCompare(contraAccount.transaction_date));
  let [amountDays, unpaid] = [0, 0];
  for (const { transaction_type, transaction_date, amount } of moves) {
    const days = daysBetween(transaction_date, until);
    if (transaction_type === 'draw') amountDays += amount * days;
    else if (transaction_type === 'interest') unpaid += amount;
    else {
      // Repayments first cover the interest. Only the rest lowers the drawn amount.
      const interest = Math.min(amount, unpaid);
      unpaid -= interest;
      amountDays -= (amount - interest) * days;
    }
  }
  const totalInterest = roundToPaisa(Math.round((amountDays * Number(line.annual_interest_rate)) / 365));
  return Math.max(0, totalInterest - transactionTotal(line, 'interest'));
}
