import { type Day, today } from '../../common/values/days';
import { isDayWithin } from '../core/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { type Account, accounts } from './accounts';
import { categoryOfAccount } from './categories';
import type { Money } from './money';
import { requireOpenDay } from './periods';

/** One side of a journal entry. Debits are positive, credits negative. */
export interface Posting {
  account_id: number;
  amount: Money;
  /** The party concerned. Not set on money accounts. */
  party_id?: number | null;
  category_id?: number | null;
  project_id?: number | null;
  cost_center_id?: number | null;
  /** Overrides the memo of the entry. */
  memo?: string;
}

/** The origin of a journal entry, such as a cash book entry, an invoice or a payment run. */
export interface Source {
  type: string;
  id: number | null;
  date: Day;
  memo: string;
  by?: number | null;
  /** Time of entry, by default now. */
  at?: number;
}

export interface JournalLine extends Required<Posting> {
  id: number;
  entry: JournalEntry;
}

export interface JournalEntry {
  id: number;
  source_type: string;
  source_id: number | null;
  date: Day;
  memo: string;
  by: number | null;
  at: number;
  lines: JournalLine[];
  /** The entry that this one reverses, and the one that reversed it. */
  reverses: number | null;
  reversed_by: number | null;
}

export const docNo = ({ id }: Pick<JournalEntry, 'id'>): string => `JE-${String(id).padStart(6, '0')}`;

/**
 * A company's journal, from which all balances, reports and due amounts are calculated. Only `post` adds to it, and
 * nothing is ever changed or removed.
 */
class Journal {
  readonly entries: JournalEntry[] = [];
  readonly lines: JournalLine[] = [];
  readonly #pages = new Map<number, { lines: JournalLine[]; balance: Money }>();

  add(entry: JournalEntry): void {
    this.entries.push(entry);
    for (const line of entry.lines) {
      this.lines.push(line);
      const page = this.#pages.get(line.account_id);
      if (page) {
        page.lines.push(line);
        page.balance += line.amount;
      } else this.#pages.set(line.account_id, { lines: [line], balance: line.amount });
    }
  }

  /** Lines of an account in order of entry. For order by date see `sortByDate`. */
  ofAccount(accountId: number): readonly JournalLine[] {
    return this.#pages.get(accountId)?.lines ?? [];
  }

  balance(accountId: number): Money {
    return this.#pages.get(accountId)?.balance ?? 0;
  }
}

export const journal = table(() => new Journal());

const NONE: never[] = [];

/** Checks that an entry balances, is in an open month, and only uses the company's accounts. */
export function requirePostable(books: Store, postings: readonly Posting[], day: Day): void {
  if (postings.length < 2) throw new Refusal(400, 'A journal entry has at least two sides.');
  const chart = books.get(accounts);
  let difference = 0;
  for (const { account_id, amount } of postings) {
    if (!chart.get(account_id)?.active) throw new Refusal(400, `Account #${account_id} cannot be posted to.`);
    if (!Number.isSafeInteger(amount) || amount === 0) throw new Refusal(400, 'Every side needs an amount.');
    difference += amount;
  }
  if (difference !== 0) throw new Refusal(400, 'Debit and credit are not equal.');
  requireOpenDay(books, day);
}

/** Posts a journal entry, or refuses it if it isn't valid. */
export function post(books: Store, postings: readonly Posting[], source: Source): JournalEntry {
  requirePostable(books, postings, source.date);
  const chart = books.get(accounts);
  const all = books.get(journal);
  const entry: JournalEntry = {
    id: all.entries.length + 1,
    source_type: source.type,
    source_id: source.id,
    date: source.date,
    memo: source.memo,
    by: source.by ?? null,
    at: source.at ?? Date.now(),
    lines: NONE,
    reverses: null,
    reversed_by: null,
  };
  const before = all.lines.length;
  entry.lines = postings.map((posting, index) => ({
    id: before + index + 1,
    entry,
    account_id: posting.account_id,
    amount: posting.amount,
    party_id: posting.party_id ?? null,
    category_id:
      posting.category_id ?? categoryOfAccount(books, chart.get(posting.account_id) as Account)?.id ?? null,
    project_id: posting.project_id ?? null,
    cost_center_id: posting.cost_center_id ?? null,
    memo: posting.memo ?? source.memo,
  }));
  all.add(entry);
  return entry;
}

export function journalEntryOf(books: Store, id: number): JournalEntry {
  const entry = books.get(journal).entries[id - 1];
  if (!entry) throw notFound('Journal entry');
  return entry;
}

/** Whether an entry is posted and not reversed, at the end of a day or now. */
export function isInBooks(books: Store, id: number | null, day?: Day): boolean {
  const { entries } = books.get(journal);
  const isPosted = (entry?: JournalEntry) => entry !== undefined && (!day || entry.date <= day);
  const entry = entries[(id ?? 0) - 1];
  return isPosted(entry) && !isPosted(entries[(entry?.reversed_by ?? 0) - 1]);
}

export const laterDay = (one: Day, other: Day): Day => (one > other ? one : other);

/** Reverses an entry on its own date or a later one. */
export function reverse(books: Store, id: number, changes: Partial<Source> = {}): JournalEntry {
  const entry = journalEntryOf(books, id);
  if (entry.reversed_by !== null) throw new Refusal(409, `${docNo(entry)} has been reversed already.`);
  const mirrored = entry.lines.map((line) => ({ ...line, amount: -line.amount }));
  const { source_type: type, source_id, date } = entry;
  const memo = `Reversal of ${docNo(entry)}`;
  const source = { type, id: source_id, memo, ...changes, date: laterDay(date, changes.date ?? date) };
  const reversal = post(books, mirrored, source);
  reversal.reverses = entry.id;
  entry.reversed_by = reversal.id;
  return reversal;
}

const compareByDate = (one: JournalLine, other: JournalLine) =>
  one.entry.date === other.entry.date ? one.id - other.id : one.entry.date < other.entry.date ? -1 : 1;

/** Sorts lines by date, and within a day in order of entry. */
export const sortByDate = (lines: readonly JournalLine[]): JournalLine[] => [...lines].sort(compareByDate);

/** Sum of the lines up to the end of a day, or of all lines. */
export function balanceOn(lines: readonly JournalLine[], day?: Day): Money {
  let balance = 0;
  for (const line of lines) if (!day || line.entry.date <= day) balance += line.amount;
  return balance;
}

export const linesWithin = (lines: readonly JournalLine[], from?: Day, to?: Day): JournalLine[] =>
  lines.filter(({ entry }) => isDayWithin(entry.date, from, to));

/** Money available in an account, today or on a later day. Later receipts don't count yet. */
export const availableMoney = (books: Store, accountId: number, day: Day = today()): Money =>
  balanceOn(books.get(journal).ofAccount(accountId), day > today() ? day : today());

/** Refuses to overdraw a money account. Credit cards may be. */
export function requireMoney(books: Store, accountId: number, amount: Money): void {
  const account = books.get(accounts).get(accountId);
  if (account?.is_money && account.kind !== 'card' && availableMoney(books, accountId) < amount) {
    throw new Refusal(409, `There is not enough money in ${account.name}.`);
  }
}
