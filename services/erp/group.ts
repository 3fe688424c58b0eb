import type { Day } from '../../common/values/days';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor, accounts } from './accounts';
import { accountOfCategory, type Category } from './categories';
import { companies } from './companies';
import { balanceOn, type JournalLine, journal, post } from './journal';
import type { Money } from './money';
import { requireOpenDay } from './periods';

/** Transactions between the companies of a tenant. */

export interface Relation {
  id: number;
  company_a_id: number;
  company_b_id: number;
  active: boolean;
}

export interface NettingRun {
  id: number;
  relation_id: number;
  as_of: Day;
  net: Money;
  status: 'draft' | 'posted' | 'reversed';
  /** Journal entries of both companies. */
  journal_entry_ids: [number, number] | null;
}

export interface ConsolidationGroup {
  id: number;
  name: string;
  parent_company_id: number;
  members: { company_id: number }[];
  active: boolean;
}

const firstTwoCompanies = (tenant: Store) => tenant.get(companies).map(({ id }) => id) as [number, number];

export const relations = table((tenant): Relation[] => {
  const [company_a_id, company_b_id] = firstTwoCompanies(tenant);
  if (tenant.tenantId !== 1) return [];
  return [{ id: tenant.next('ico-relation'), company_a_id, company_b_id, active: true }];
});

export const nettingRuns = table((): NettingRun[] => []);

export const consolidationGroups = table((tenant): ConsolidationGroup[] => {
  const [parent_company_id, company_id] = firstTwoCompanies(tenant);
  if (tenant.tenantId !== 1) return [];
  const group = { name: 'Sundarban Group', parent_company_id, members: [{ company_id }], active: true };
  return [{ id: tenant.next('consolidation-group'), ...group }];
});

export function relationOf(tenant: Store, id: number): Relation {
  const relation = tenant.get(relations).find((one) => one.id === id);
  if (!relation) throw notFound('Relation');
  return relation;
}

/** Balance of a company with another one of the group. */
const balanceWithCompany = (
  books: Store,
  purpose: 'due_from_group' | 'due_to_group',
  other: number,
  day?: Day,
): Money => {
  if (books.get(accounts).size === 0) return 0;
  const lines = books.get(journal).ofAccount(accountFor(books, purpose).id);
  return balanceOn(
    lines.filter(({ entry }) => entry.source_id === other),
    day,
  );
};

/** What each company claims from and owes the other, and the net amount between them. */
export function netPosition([a, b]: [Store, Store], { company_a_id, company_b_id }: Relation, day?: Day) {
  const dueFromA = balanceWithCompany(b, 'due_from_group', company_a_id, day);
  const dueToA = -balanceWithCompany(b, 'due_to_group', company_a_id, day);
  const dueFromB = balanceWithCompany(a, 'due_from_group', company_b_id, day);
  const dueToB = -balanceWithCompany(a, 'due_to_group', company_b_id, day);
  return { net: dueFromB - dueToB, dueFromA, dueToA, dueFromB, dueToB };
}

interface SharedCost {
  date: Day;
  memo: string;
  moneyAccount: number;
  /** The other company's category for the expense. */
  expense: Category;
  at?: number;
}

/** One company pays an expense of another. Both post the resulting debt. */
export function payForOtherCompany([payer, other]: [Store, Store], amount: Money, cost: SharedCost): void {
  const source = { type: 'intercompany', date: cost.date, memo: cost.memo, at: cost.at };
  post(
    payer,
    [
      { account_id: accountFor(payer, 'due_from_group').id, amount },
      { account_id: cost.moneyAccount, amount: -amount },
    ],
    { ...source, id: other.tenantId },
  );
  post(
    other,
    [
      { account_id: accountOfCategory(other, cost.expense), amount, category_id: cost.expense.id },
      { account_id: accountFor(other, 'due_to_group').id, amount: -amount },
    ],
    { ...source, id: payer.tenantId },
  );
}

/** Settles mutual debts, so that only one side owes the rest. */
export function postNetting(
  [a, b]: [Store, Store],
  relation: Relation,
  run: NettingRun,
  by: number | null,
): void {
  // Checks both first, so that neither is posted if the other's month is closed.
  for (const books of [a, b]) requireOpenDay(books, run.as_of);
  // Also looks at the overall position, because a run for a later day may already have settled a part.
  const positions = [run.as_of, undefined].map((day) => netPosition([a, b], relation, day));
  const amount = Math.min(...positions.flatMap(({ dueFromB, dueToB }) => [dueFromB, dueToB]));
  const settle = (books: Store, other: number): number =>
    post(
      books,
      [
        { account_id: accountFor(books, 'due_to_group').id, amount },
        { account_id: accountFor(books, 'due_from_group').id, amount: -amount },
      ],
      { type: 'netting_run', id: other, date: run.as_of, memo: `Netting run #${run.id}`, by },
    ).id;
  run.journal_entry_ids =
    amount > 0 ? [settle(a, relation.company_b_id), settle(b, relation.company_a_id)] : null;
  run.status = 'posted';
}

/** Returns a test for journal lines between members of the group, which consolidated figures leave out. */
export function isBetweenMembers(members: ReadonlySet<number>, books: Store): (line: JournalLine) => boolean {
  const purposes = new Set<unknown>(['due_from_group', 'due_to_group']);
  return ({ account_id, entry }) =>
    purposes.has(books.get(accounts).get(account_id)?.purpose) && members.has(entry.source_id ?? 0);
}
