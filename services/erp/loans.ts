import type { Day } from '../../common/values/days';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import type { Money } from './money';

/** A loan from a party, taken because an account was short. It is repaid in full. */
export interface LenderLoan {
  id: number;
  lender_party_id: number;
  account_id: number;
  taken_on: Day;
  principal: Money;
  settled_on: Day | null;
}

export const lenderLoans = table((): LenderLoan[] => []);

export function lenderLoanOf(books: Store, id: number): LenderLoan {
  const loan = books.get(lenderLoans).find((one) => one.id === id);
  if (!loan) throw notFound('Loan');
  return loan;
}
