import { addDays, type Day, daysBetween, today } from '../../common/values/days';
import { isoTime, pastTimeAt } from '../core/days';
import { toDelimitedText } from '../core/downloads';
import { groupBy } from '../core/groupBy';
import { notFound } from '../core/refusal';
import { type Store, sampleTable, table } from '../core/store';
import { type Account, accounts } from './accounts';
import { type JournalLine, journal, linesWithin, sortByDate } from './journal';
import { type Money, moneyText, taka } from './money';

/** A line of a bank statement. `amount` is positive for money that left the account. */
export interface StatementLine {
  id: number;
  import_id: number;
  txn_date: Day;
  description: string | null;
  amount: Money;
  reference: string | null;
  match_status: 'unmatched' | 'suggested' | 'matched' | 'ignored' | 'voided';
  journal_line_id: number | null;
}

export interface StatementImport {
  id: number;
  account_id: number;
  status: 'imported';
  imported_at: string;
  /** As it was uploaded. */
  file: { name: string; text: string };
  lines: StatementLine[];
}

export interface BankRule {
  id: number;
  name: string;
  pattern: string;
  pattern_kind: 'contains' | 'regex';
  suggest_account_id: number;
  account_id: number | null;
  priority: number;
  suggest_side: 'debit' | 'credit';
  active: boolean;
}

export const isReconcilable = ({ kind, active }: Account) =>
  active && (kind === 'bank' || kind === 'mobile_money');

/** Maximum difference in days between the dates of the bank and the books, by account. */
export const dateTolerance = table(() => new Map<number, number>());

/** The sample company has imported three weeks of its bank account. Most lines are in the books as well. */
export const statementImports = sampleTable((books): StatementImport[] => {
  const bank = [...books.get(accounts).values()].find(({ kind }) => kind === 'bank');
  const day = today();
  const bookLines = bank
    ? sortByDate(linesWithin(books.get(journal).ofAccount(bank.id), addDays(day, -21), addDays(day, -1)))
    : [];
  if (!bank || bookLines.length < 20) return [];
  const id = books.next('statement-import');
  const lines = bookLines.slice(0, 120).map(({ id: line, entry, amount }, index): StatementLine => {
    const open = index % 9 === 4;
    return {
      id: books.next('statement-line'),
      import_id: id,
      txn_date: index % 11 === 0 ? addDays(entry.date, 1) : entry.date,
      description: entry.memo.toUpperCase(),
      amount: -amount,
      reference: `FT${String(line).padStart(8, '0')}`,
      match_status: open ? 'unmatched' : 'matched',
      journal_line_id: open ? null : line,
    };
  });
  const unmatchedLine = (txn_date: Day, description: string, amount: number): StatementLine => ({
    id: books.next('statement-line'),
    import_id: id,
    txn_date,
    description,
    amount: taka(amount),
    reference: null,
    match_status: 'unmatched',
    journal_line_id: null,
  });
  lines.push(
    unmatchedLine(addDays(day, -6), 'SMS ALERT FEE', 57.5),
    unmatchedLine(addDays(day, -3), 'EXCISE DUTY', 500),
  );
  const imported_at = isoTime(pastTimeAt(addDays(day, -1), 17));
  const rows = lines.map(({ txn_date, description, amount, reference }) => [
    txn_date,
    description ?? '',
    moneyText(amount),
    reference ?? '',
  ]);
  const text = toDelimitedText([['date', 'description', 'amount', 'reference'], ...rows], ',');
  const file = { name: 'city-bank.csv', text };
  return [{ id, account_id: bank.id, status: 'imported', imported_at, file, lines }];
});

export const bankRules = table((books): BankRule[] => {
  const charges = [...books.get(accounts).values()].find(({ purpose }) => purpose === 'bank_charges');
  if (!charges) return [];
  return [
    {
      id: books.next('bank-rule'),
      name: 'Fees',
      pattern: 'fee',
      pattern_kind: 'contains',
      suggest_account_id: charges.id,
      account_id: null,
      priority: 100,
      suggest_side: 'debit',
      active: true,
    },
  ];
});

export const importsOf = (books: Store, accountId?: number) =>
  books.get(statementImports).filter(({ account_id }) => accountId === undefined || account_id === accountId);

export function statementFile(books: Store, id: number): StatementImport['file'] {
  const found = books.get(statementImports).find((one) => one.id === id);
  if (!found) throw notFound('Statement');
  return found.file;
}

/** Follows a corrected entry to its replacement, if that moved the same amount. */
function correctedLine(books: Store, id: number): number {
  const all = books.get(journal);
  const line = all.lines[id - 1];
  if (!line || line.entry.reversed_by === null) return id;
  const { account_id, amount, entry } = line;
  const isReplacement = (one: JournalLine) =>
    one.amount === amount &&
    one.entry.source_type === entry.source_type &&
    one.entry.source_id === entry.source_id &&
    one.entry.reversed_by === null &&
    one.entry.reverses === null;
  return all.ofAccount(account_id).find(isReplacement)?.id ?? id;
}

/** Journal lines that aren't matched with a statement line, since the date of the first statement. */
export function unmatchedBookLines(books: Store, accountId: number): JournalLine[] {
  const statements = importsOf(books, accountId).flatMap(({ lines }) => lines);
  const [first] = [today(), ...statements.map(({ txn_date }) => txn_date)].sort();
  const matched = new Set(statements.map(({ journal_line_id: line }) => line && correctedLine(books, line)));
  const all = books.get(journal);
  // Reversed entries never reached the bank, unless a statement has the reversal.
  const isReversed = ({ entry: { reversed_by, reverses } }: JournalLine) =>
    reversed_by !== null ||
    (reverses !== null && !all.entries[reverses - 1]?.lines.some(({ id }) => matched.has(id)));
  return sortByDate(linesWithin(all.ofAccount(accountId), first)).filter(
    (line) => !matched.has(line.id) && !isReversed(line),
  );
}

/** Journal lines by amount, because thousands of statement lines are compared with thousands of them. */
type LinesByAmount = ReadonlyMap<Money, readonly JournalLine[]>;
export const groupByAmount = (lines: readonly JournalLine[]): Map<Money, JournalLine[]> =>
  groupBy(lines, ({ amount }) => amount);

/** Journal lines that a statement line may match: same amount, and a date within the tolerance. */
export function findCandidates(books: Store, line: StatementLine, open: LinesByAmount, tolerance: number) {
  if (line.match_status === 'matched' || line.match_status === 'voided') return [];
  const text = (line.description ?? '').toLowerCase();
  const from = addDays(line.txn_date, -tolerance);
  const to = addDays(line.txn_date, tolerance);
  const distance = ({ entry, memo }: JournalLine) =>
    2 * Math.abs(daysBetween(entry.date, line.txn_date)) + Number(memo.toLowerCase() !== text);
  const near = (open.get(-line.amount) ?? [])
    .filter(({ entry }) => from <= entry.date && entry.date <= to)
    // Closest date first, then the best matching text.
    .sort((one, other) => distance(one) - distance(other))
    .slice(0, 5)
    .map(({ id, entry, memo }) => {
      const exact = entry.date === line.txn_date;
      return {
        kind: exact ? ('exact' as const) : ('near' as const),
        confidence: exact ? 1 : 0.8,
        journal_line_id: id,
        entry_date: entry.date,
        memo,
      };
    });
  const rules = books.get(bankRules).filter(({ active, pattern, pattern_kind }) => {
    if (!active) return false;
    return pattern_kind === 'contains' ? text.includes(pattern.toLowerCase()) : matchesPattern(pattern, text);
  });
  return [
    ...near,
    ...rules.map(({ id, name }) => ({
      kind: 'rule' as const,
      confidence: 0.6,
      journal_line_id: null,
      entry_date: line.txn_date,
      memo: null,
      rule_id: id,
      rule_name: name,
    })),
  ];
}

function matchesPattern(pattern: string, text: string): boolean {
  try {
    return new RegExp(pattern, 'i').test(text);
  } catch {
    return false;
  }
}
