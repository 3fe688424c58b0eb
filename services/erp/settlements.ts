import { type Day, monthEnd, today } from '../../common/values/days';
import { isDayWithin } from '../core/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { categories } from './categories';
import { entries, personalAccount } from './entries';
import { docNo, journal, type Posting, post, reverse } from './journal';
import { type Money, sum } from './money';
import { partyName } from './parties';
import { openDayFor } from './periods';
import { badFields } from './refusals';

/** Monthly settlement of what the company paid for a party: business, personal and household expenses. */
export interface SettlementRun {
  id: number;
  party_id: number;
  month_of: Day;
  business: Money;
  self: Money;
  home: Money;
  status: 'draft' | 'posted' | 'storno';
  journal_entry: string | null;
}

export const settlementRuns = table((): SettlementRun[] => []);

export function settlementOf(books: Store, id: number): SettlementRun {
  const run = books.get(settlementRuns).find((one) => one.id === id);
  if (!run) throw notFound('Settlement');
  return run;
}

/** Expenses with these words in the category or description are household expenses. */
const HOUSEHOLD = /household|rent|electricity|internet|বাসা/i;

/** Calculates the settlement of a month, or updates its draft. */
export function calculateSettlement(books: Store, partyId: number, month_of: Day): SettlementRun {
  const all = books.get(settlementRuns);
  const existing = all.find(
    (run) => run.party_id === partyId && run.month_of === month_of && run.status !== 'storno',
  );
  if (existing?.status === 'posted') throw new Refusal(409, 'This month has been settled already.');
  const spent = books
    .get(entries)
    .filter(({ etype, status }) => etype === 'expense' && status === 'posted')
    .filter(({ entry_date }) => isDayWithin(entry_date, month_of, monthEnd(month_of)));
  const paidFor = spent.filter(({ on_behalf_party }) => on_behalf_party === partyId);
  const isHome = ({ category, description }: (typeof spent)[number]) =>
    HOUSEHOLD.test(`${books.get(categories).get(category ?? 0)?.name} ${description}`);
  const total = (some: typeof spent) => sum(some.map(({ amount }) => amount));
  const shares = {
    business: total(
      spent.filter(({ party, on_behalf_kind }) => party === partyId && on_behalf_kind === 'business'),
    ),
    self: total(paidFor.filter((entry) => !isHome(entry))),
    home: total(paidFor.filter(isHome)),
  };
  if (existing) return Object.assign(existing, shares);
  const run: SettlementRun = {
    id: books.next('settlement'),
    party_id: partyId,
    month_of,
    ...shares,
    status: 'draft',
    journal_entry: null,
  };
  all.push(run);
  return run;
}

interface SettlementTerms {
  salary: Money;
  home_via: 'drawings' | 'cash';
  cash_account_id: number;
  by: number;
}

/**
 * Posts a settlement. The salary covers the personal expenses, and the rest of it is owed to the party. Household
 * expenses are drawn or repaid in cash. Everything is dated in the settled month.
 */
export function postSettlement(
  books: Store,
  run: SettlementRun,
  { salary, home_via, cash_account_id, by }: SettlementTerms,
): void {
  if (run.status !== 'draft') throw new Refusal(409, 'Only a draft can be posted.');
  if (salary < run.self) throw badFields({ salary_amount: 'The salary has to cover the owner share.' });
  const { party_id, self, home } = run;
  const wages = accountFor(books, 'salaries');
  const personalSide = { account_id: personalAccount(books, party_id), party_id };
  const sides: Posting[] = [
    {
      account_id: wages.id,
      amount: salary,
      party_id,
    },
    { account_id: accountFor(books, 'party_wallet').id, amount: self - salary, party_id },
    { account_id: home_via === 'cash' ? cash_account_id : accountFor(books, 'drawings').id, amount: home },
    { ...personalSide, amount: -(self + home) },
  ];
  const posted = sides.filter(({ amount }) => amount !== 0);
  if (posted.length > 0) {
    const end = monthEnd(run.month_of);
    const entry = post(books, posted, {
      type: 'settlement',
      id: run.id,
      date: end < today() ? openDayFor(books, end) : today(),
      memo: `Settlement of ${run.month_of.slice(0, 7)} with ${partyName(books, party_id)}`,
      by,
    });
    run.journal_entry = docNo(entry);
  }
  run.status = 'posted';
}

export function reverseSettlement(books: Store, run: SettlementRun, by: number): void {
  if (run.status !== 'posted') throw new Refusal(409, 'Only a posted settlement can be reversed.');
  const entry = books.get(journal).entries.find((one) => docNo(one) === run.journal_entry);
  if (entry) reverse(books, entry.id, { date: openDayFor(books, entry.date), by });
  run.status = 'storno';
}
