/*
 * Answers read requests for loans and lines of credit. loanRecord and lineRecord shape the entries
 * for both lists and single views, turning amounts into text and leaving out the accruals or
 * transactions. Those are served by the view of one loan and by the transactions route.
 */
import { z } from 'zod';
import { flag, int } from '../core/fields';
import { notFound } from '../core/refusal';
import type { Store } from '../core/store';
import { findInTenant } from '../erp/books';
import { type CreditLine, creditLines, movedBy } from '../erp/creditLines';
import { inCompany } from '../erp/fields';
import { moneyText } from '../erp/money';
import { type TreasuryLoan, treasuryLoans } from '../erp/treasury';
import { erp } from '../services';

/** Loans and lines of credit. */

const loanRecord = ({ principal, repaid, annual_rate, accruals: _, ...loan }: TreasuryLoan) => ({
  ...loan,
  principal: moneyText(principal),
  outstanding_principal: moneyText(principal - repaid),
  annual_interest_rate: (annual_rate / 100_000_000).toFixed(8),
  currency_code: 'BDT',
});

/**
 * The drawn, repaid and interest figures come from movedBy, called once for each kind, so it must
 * get the whole line, including the transactions left out of the result.
 */
const lineRecord = (line: CreditLine) => {
  const { transactions: _, ...rest } = line;
  return {
    ...rest,
    credit_limit: moneyText(line.credit_limit),
    drawn: moneyText(movedBy(line, 'draw')),
    repaid: moneyText(movedBy(line, 'repay')),
    accrued_interest: moneyText(movedBy(line, 'interest')),
  };
};

/**
 * Refuses an unknown id, so callers can use the result without a check. Only the given books are
 * searched.
 */
function lineOf(books: Store, id: number): CreditLine {
  const line = books.get(creditLines).find((one) => one.id === id);
  if (!line) throw notFound('Line of credit');
  return line;
}

/**
 * In the loan routes, a principal of 1000 with 250 repaid leaves 750 outstanding, and a stored
 * rate of 12,000,000 goes out as 0.12000000.
 */
export default [
  erp.get(
    '/tre/loans/',
    { query: { ...inCompany, status: z.enum(['active', 'closed']).optional() } },
    ({ books, query }) =>
      books(query.company_id)
        .get(treasuryLoans)
        .filter(({ status }) => !query.status || status === query.status)
        .map(loanRecord),
  ),

  erp.get('/tre/loans/:id/', {}, ({ id, ...caller }) => {
    // No company is asked for here, so the lookup gets the rest of the handler's argument instead
    // of one company's books.
    const { record: loan } = findInTenant(caller, treasuryLoans, id);
    return {
      ...loanRecord(loan),
      accruals: loan.accruals.map((one) => ({ ...one, amount: moneyText(one.amount) })),
    };
  }),

  erp.get('/loc/lines/', { query: { ...inCompany, active_only: flag.optional() } }, ({ books, query }) => ({
    results: books(query.company_id)
      .get(creditLines)
      .filter(({ status }) => !query.active_only || status === 'active')
      .map(lineRecord),
  })),

  erp.get('/loc/lines/:id/', { query: inCompany }, ({ books, id, query }) =>
    lineRecord(lineOf(books(query.company_id), id)),
  ),

  erp.get('/loc/transactions/', { query: { loc_id: int, ...inCompany } }, ({ books, query }) => ({
    results: lineOf(books(query.company_id), query.loc_id)
      .transactions.map((one) => ({ ...one, amount: moneyText(one.amount) }))
      .reverse(),
  })),
];
