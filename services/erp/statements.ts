import { isDay } from '../../common/values/days';
import { latinDigits } from '../../common/values/latinDigits';
import { isoTime } from '../core/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import type { Account } from './accounts';
import {
  dateTolerance,
  findCandidates,
  groupByAmount,
  importsOf,
  type StatementImport,
  type StatementLine,
  statementImports,
  unmatchedBookLines,
} from './bank';
import { categoryByText } from './categories';
import { EXTRA_CELLS_MESSAGE, hasExtraCells, parseCsv } from './csv';
import { createEntry, type EntryAuthor } from './entries';
import { journalEntryOf } from './journal';
import { type Money, readWrittenMoney } from './money';
import { badFields } from './refusals';

/** Importing bank statements, and matching their lines with journal lines. */

const TARGETS = ['date', 'description', 'amount', 'reference', 'debit', 'credit', 'currency'] as const;
type Target = (typeof TARGETS)[number];
type ColumnMap = Partial<Record<Target, number>>;

/** Column names used by banks. From a bank's point of view, outgoing money is a debit. */
const ALIASES: Record<Target, RegExp> = {
  date: /date|তারিখ/i,
  description: /description|particular|narration|details|বিবরণ/i,
  amount: /amount|টাকা|পরিমাণ/i,
  reference: /ref|cheque|রেফারেন্স|চেক/i,
  debit: /^dr\b|debit|withdraw|ডেবিট|উত্তোলন/i,
  credit: /^cr\b|credit|deposit|ক্রেডিট|জমা/i,
  currency: /currency|মুদ্রা/i,
};
const BALANCE = /balance|স্থিতি|ব্যালেন্স|ব্যালান্স/i;
/** Header of a column with CR (incoming) or DR (outgoing), which overrides the sign of the amount. */
const SIDE = /^d(r|ebit)\W*cr|^cr(edit)?\W*d(r|ebit)|type/i;
/** CR or DR after the amount itself. */
const OWN_SIDE = /[cd]r\.?$/i;

/** Recognizes a column by its header. "Debit amount" is a debit instead of an amount, and balances are ignored. */
const targetOf = (header: string): Target | undefined =>
  BALANCE.test(header) || SIDE.test(header)
    ? undefined
    : (['debit', 'credit', ...TARGETS] as const).find((target) => ALIASES[target].test(header));

/** Finds the header row. Banks write the account's name and number above it. */
function findHeaderRow(rows: readonly string[][]): number {
  const index = rows.slice(0, 30).findIndex((cells) => {
    const targets = cells.map(targetOf);
    return targets.includes('date') && targets.some((one) => /amount|debit|credit/.test(one ?? ''));
  });
  return Math.max(0, index);
}

interface ReadLine {
  line_no: number;
  txn_date: string;
  description: string | null;
  amount: Money;
  reference: string | null;
}

interface Preview {
  account_id: number;
  file: StatementImport['file'];
  lines: ReadLine[];
}
const previews = table(() => new Map<number, Preview>());

const MONTHS = 'jan feb mar apr may jun jul aug sep oct nov dec'.split(' ');

/** Parses dates such as 2025-03-09, 2025/03/09, 09/03/2025, 09-03-25, 09-Mar-2025 and ০৯/০৩/২০২৫. */
function readDay(written: string): string | null {
  const text = latinDigits(written).trim();
  const [, day = '', named = '', year] =
    /^(\d{1,2})[/. -](\d{1,2}|[a-z]{3,})[/., -]+(\d{4}|\d\d)\b/i.exec(text) ?? [];
  const index = MONTHS.indexOf(named.slice(0, 3).toLowerCase()) + 1;
  const month = String(index || named).padStart(2, '0');
  const iso = year
    ? `${year.padStart(4, '20')}-${month}-${day.padStart(2, '0')}`
    : text.slice(0, 10).replaceAll('/', '-');
  return isDay(iso) ? iso : null;
}

const readAmount = (text: string) => readWrittenMoney(text.trim().replace(OWN_SIDE, ''));

/** Parses a balance, which is negative if marked with DR. */
function readBalance(text: string): Money | null {
  const balance = readAmount(text);
  return balance !== null && /dr\.?$/i.test(text.trim()) ? -balance : balance;
}

/** The amount according to the file. Outgoing money is positive here, and a credit in the books. */
function amountInFile(cells: readonly string[], columns: ColumnMap, sideAt: number): Money {
  const read = (index = -1) => readAmount(cells[index] ?? '') ?? 0;
  if (columns.amount === undefined) {
    const [out, into] = [Math.abs(read(columns.debit)), Math.abs(read(columns.credit))];
    // Never both: an unquoted 12,500 would fill both cells.
    return out && into ? 0 : out - into;
  }
  const amount = read(columns.amount);
  const side = cells[sideAt] ?? OWN_SIDE.exec(cells[columns.amount]?.trim() ?? '')?.[0] ?? '';
  if (/^cr?\b|^credit/i.test(side)) return -Math.abs(amount);
  return /^dr?\b|^debit/i.test(side) ? Math.abs(amount) : amount;
}

/** Change of the balance by each row, if it equals the row's amount. Rows may start with the oldest or the newest. */
function changesOf(amounts: readonly Money[], balances: readonly (Money | null)[]): Money[] {
  const [forth = [], back = []] = [-1, 1].map((step) =>
    amounts.map((amount, index) => {
      const [before, after] = [balances[index + step] ?? null, balances[index] ?? null];
      const change = before === null || after === null ? 0 : after - before;
      return Math.abs(change) === Math.abs(amount) ? change : 0;
    }),
  );
  const countKnown = (changes: readonly Money[]) => changes.filter(Boolean).length;
  return countKnown(back) > countKnown(forth) ? back : forth;
}

/**
 * Determines the sign of the amounts from the balances, because banks use different conventions: debit and credit may
 * be swapped, incoming amounts positive, or all amounts unsigned. Rows without a usable balance are read like the
 * others, or as 0 if the others differ.
 */
function amountsOf(fileAmounts: readonly Money[], balances: readonly (Money | null)[]): Money[] {
  const changes = changesOf(fileAmounts, balances);
  const signs = changes.map((change, index) => Math.sign(change * (fileAmounts[index] ?? 0)));
  const defaultSign = signs.includes(1) ? (signs.includes(-1) ? 0 : -1) : 1;
  return fileAmounts.map((amount, index) => -(changes[index] ?? 0) || defaultSign * amount);
}

/** `chosen` maps headers to columns. By default, headers are recognized by their names. */
export function previewStatement(
  books: Store,
  account: Account,
  file: StatementImport['file'],
  chosen: Record<string, string> | null,
) {
  const all = parseCsv(file.text);
  const headerIndex = findHeaderRow(all.map(({ cells }) => cells));
  const headers = all[headerIndex]?.cells ?? [];
  const rows = all.slice(headerIndex + 1);
  // Null bytes mean a binary file, such as a workbook.
  if (headers.length < 2 || file.text.includes('\0'))
    throw badFields({ file: 'This file has no columns. Choose a CSV file.' });
  // Ignores the mapping if it is for another bank's file, even if some headers are the same.
  const mapped = Object.keys(chosen ?? {});
  const isChosen = mapped.length > 0 && mapped.every((name) => headers.includes(name));
  const column_map: ColumnMap = {};
  for (const target of TARGETS) {
    const index = headers.findIndex((name) => (isChosen ? chosen?.[name] : targetOf(name)) === target);
    if (index >= 0) column_map[target] = index;
  }
  const [balanceAt, sideAt] = [BALANCE, SIDE].map((names) => headers.findIndex((name) => names.test(name)));
  const amounts = amountsOf(
    rows.map(({ cells }) => amountInFile(cells, column_map, sideAt ?? -1)),
    rows.map(({ cells }) => readBalance(cells[balanceAt ?? -1] ?? '')),
  );
  const lines: ReadLine[] = [];
  const bad_rows: { row: number; errors: string[] }[] = [];
  for (const [index, { row, cells }] of rows.entries()) {
    const cell = (target: Target) => cells[column_map[target] ?? -1] ?? '';
    const txn_date = readDay(cell('date'));
    const amount = amounts[index];
    const errors = [
      ...(txn_date ? [] : ['The date cannot be read.']),
      ...(amount ? [] : ['The amount cannot be read.']),
      ...(hasExtraCells(headers, cells) ? [EXTRA_CELLS_MESSAGE] : []),
    ];
    if (txn_date && amount && errors.length === 0) {
      const [description, reference] = [cell('description') || null, cell('reference') || null];
      lines.push({ line_no: index + 1, txn_date, description, amount, reference });
    } else bad_rows.push({ row, errors });
  }
  const preview_id = books.next('statement-preview');
  books.get(previews).set(preview_id, { account_id: account.id, file, lines });
  return { preview_id, headers, column_map, lines, bad_rows };
}

export function commitStatement(books: Store, previewId: number): StatementImport {
  const preview = books.get(previews).get(previewId);
  if (!preview) throw new Refusal(409, 'This preview has been imported already.');
  books.get(previews).delete(previewId);
  const all = books.get(statementImports);
  const id = books.next('statement-import');
  const imported: StatementImport = {
    id,
    account_id: preview.account_id,
    status: 'imported',
    imported_at: isoTime(Date.now()),
    file: preview.file,
    lines: preview.lines.map(({ line_no: _, ...line }) => ({
      id: books.next('statement-line'),
      import_id: id,
      ...line,
      match_status: 'unmatched',
      journal_line_id: null,
    })),
  };
  all.push(imported);
  return imported;
}

const OPEN_STATUSES: StatementLine['match_status'][] = ['unmatched', 'suggested'];

function lineOfStatement(books: Store, lineId: number) {
  for (const { account_id, lines } of importsOf(books)) {
    const line = lines.find(({ id }) => id === lineId);
    if (line) return { line, account_id };
  }
  throw notFound('Statement line');
}

function findOpenLine(books: Store, lineId: number) {
  const found = lineOfStatement(books, lineId);
  if (!OPEN_STATUSES.includes(found.line.match_status))
    throw new Refusal(409, 'This line is settled already.');
  return found;
}

/** Matches lines with a single exact candidate, and marks lines with other candidates as suggested. */
export function autoMatch(books: Store, accountId: number, importId?: number) {
  const lines = importsOf(books, accountId)
    .filter(({ id }) => importId === undefined || id === importId)
    .flatMap((one) => one.lines)
    .filter(({ match_status }) => OPEN_STATUSES.includes(match_status));
  const tolerance = books.get(dateTolerance).get(accountId) ?? 3;
  const linesByAmount = groupByAmount(unmatchedBookLines(books, accountId));
  let [matched, suggested] = [0, 0];
  for (const line of lines) {
    const found = findCandidates(books, line, linesByAmount, tolerance);
    const exact = found.filter(({ kind }) => kind === 'exact');
    const [only] = exact;
    if (only?.journal_line_id && exact.length === 1) {
      Object.assign(line, { match_status: 'matched', journal_line_id: only.journal_line_id });
      const same = linesByAmount.get(-line.amount) ?? [];
      linesByAmount.set(
        -line.amount,
        same.filter(({ id }) => id !== only.journal_line_id),
      );
      matched += 1;
    } else if (found.length > 0) {
      line.match_status = 'suggested';
      suggested += 1;
    } else line.match_status = 'unmatched';
  }
  return {
    auto_matched: matched,
    suggested,
    unmatched: lines.length - matched - suggested,
    auto_match_rate: lines.length === 0 ? 0 : matched / lines.length,
  };
}

export function matchLine(books: Store, lineId: number, journalLineId: number): void {
  const { line, account_id } = lineOfStatement(books, lineId);
  // Ignored lines can still be matched.
  if (line.match_status === 'matched') throw new Refusal(409, 'This line is settled already.');
  const bookLine = unmatchedBookLines(books, account_id).find(({ id }) => id === journalLineId);
  if (!bookLine) throw badFields({ journal_line_id: 'This line of the books is matched already.' });
  if (-bookLine.amount !== line.amount) throw new Refusal(409, 'The amounts are not the same.');
  Object.assign(line, { match_status: 'matched', journal_line_id: journalLineId });
}

/** Removes a match, so that the line can be matched again. */
export function voidMatch(books: Store, lineId: number): void {
  const { line } = lineOfStatement(books, lineId);
  if (line.match_status !== 'matched') throw new Refusal(409, 'This line is not matched.');
  Object.assign(line, { match_status: 'unmatched', journal_line_id: null });
}

export function ignoreLine(books: Store, lineId: number): void {
  findOpenLine(books, lineId).line.match_status = 'ignored';
}

/** Creates the missing entry for a statement line, such as bank charges, and matches both. */
export function enterAndMatch(books: Store, lineId: number, categoryName: string, by: EntryAuthor) {
  const { line, account_id } = findOpenLine(books, lineId);
  const etype = line.amount > 0 ? 'expense' : 'income';
  const category = categoryByText(books, categoryName.trim() || 'Bank Charges');
  if (category?.kind !== etype) {
    throw badFields({ category_name: `There is no ${etype} category of this name.` });
  }
  const amount = Math.abs(line.amount);
  const { entry } = createEntry(
    books,
    {
      etype,
      entry_date: line.txn_date,
      amount,
      category_id: category.id,
      party_id: null,
      description: line.description ?? category.name,
      splits: [{ account_id, direction: etype === 'expense' ? 'source' : 'destination', amount }],
    },
    by,
  );
  const posted = journalEntryOf(books, entry.journal_entry_id as number);
  const side = posted.lines.find((one) => one.account_id === account_id);
  Object.assign(line, { match_status: 'matched', journal_line_id: side?.id ?? null });
  return posted;
}
