import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import type { Account } from './accounts';
import {
  candidates,
  dateTolerance,
  importsOf,
  type StatementImport,
  type StatementLine,
  statementImports,
  unmatchedBookLines,
} from './bank';
import { categoryByText } from './categories';
import { rowsOfCsv } from './csv';
import { isoTime } from './days';
import { createEntry, type Entrant } from './entries';
import { journalEntryOf } from './journal';
import { type Money, readMoney } from './money';
import { badFields } from './refusals';

/** Reading a bank's file, and saying which of its lines stands for which line of the books. */

const TARGETS = ['date', 'description', 'amount', 'reference', 'debit', 'credit', 'currency'] as const;
type Target = (typeof TARGETS)[number];
type ColumnMap = Partial<Record<Target, number>>;

/** How banks name their columns. */
const ALIASES: Record<Target, RegExp> = {
  date: /date|তারিখ/i,
  description: /description|particular|narration|details|বিবরণ/i,
  amount: /^amount|টাকা|পরিমাণ/i,
  reference: /ref|রেফারেন্স/i,
  debit: /debit|ডেবিট/i,
  credit: /credit|ক্রেডিট/i,
  currency: /currency|মুদ্রা/i,
};

interface ReadLine {
  line_no: number;
  txn_date: string;
  description: string | null;
  amount: Money;
  reference: string | null;
}

interface Preview {
  account_id: number;
  file_name: string;
  lines: ReadLine[];
}
const previews = table(() => new Map<number, Preview>());

/** 2025-03-09 and 09/03/2025 are the same day; anything else is none. */
function readDay(text: string): string | null {
  const [, day, month, year] = /^(\d{1,2})[/.-](\d{1,2})[/.-](\d{4})$/.exec(text) ?? [];
  const iso = year ? `${year}-${month?.padStart(2, '0')}-${day?.padStart(2, '0')}` : text;
  return /^\d{4}-\d\d-\d\d$/.test(iso) && !Number.isNaN(Date.parse(iso)) ? iso : null;
}

function readAmount(text: string): Money | null {
  const plain = text.replaceAll(/[,\s]/g, '');
  if (!/^-?\d{1,11}(\.\d{1,4})?$/.test(plain)) return null;
  return plain.startsWith('-') ? -readMoney(plain.slice(1)) : readMoney(plain);
}

/** `chosen` says by a header which column it is; without it the headers speak for themselves. */
export function previewStatement(
  books: Store,
  account: Account,
  file: { name: string; text: string },
  chosen: Record<string, string> | null,
) {
  const [headers = [], ...rows] = rowsOfCsv(file.text);
  if (headers.length < 2) throw badFields({ file: 'This file has no columns. Choose a CSV file.' });
  const column_map: ColumnMap = {};
  for (const target of TARGETS) {
    const place = headers.findIndex((name) =>
      chosen ? chosen[name] === target : ALIASES[target].test(name),
    );
    if (place >= 0) column_map[target] = place;
  }
  const lines: ReadLine[] = [];
  const bad_rows: { row: number; errors: string[] }[] = [];
  for (const [index, cells] of rows.entries()) {
    const cell = (target: Target) => cells[column_map[target] ?? -1] ?? '';
    const txn_date = readDay(cell('date'));
    // Where the file has two columns, a credit is money that left the account.
    const amount =
      column_map.amount === undefined
        ? (readAmount(cell('credit') || '0') ?? 0) - (readAmount(cell('debit') || '0') ?? 0)
        : readAmount(cell('amount'));
    const errors = [
      ...(txn_date ? [] : ['The date cannot be read.']),
      ...(amount ? [] : ['The amount cannot be read.']),
    ];
    if (txn_date && amount) {
      const [description, reference] = [cell('description') || null, cell('reference') || null];
      lines.push({ line_no: index + 1, txn_date, description, amount, reference });
    } else bad_rows.push({ row: index + 2, errors });
  }
  const preview_id = books.next('statement-preview');
  books.get(previews).set(preview_id, { account_id: account.id, file_name: file.name, lines });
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
    file_name: preview.file_name,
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

const OPEN: StatementLine['match_status'][] = ['unmatched', 'suggested'];

function lineOfStatement(books: Store, lineId: number) {
  for (const { account_id, lines } of importsOf(books)) {
    const line = lines.find(({ id }) => id === lineId);
    if (line) return { line, account_id };
  }
  throw notFound('Statement line');
}

function openLine(books: Store, lineId: number) {
  const found = lineOfStatement(books, lineId);
  if (!OPEN.includes(found.line.match_status)) throw new Refusal(409, 'This line is settled already.');
  return found;
}

/** Matches what can only be one thing, and marks what might be something. */
export function autoMatch(books: Store, accountId: number, importId?: number) {
  const lines = importsOf(books, accountId)
    .filter(({ id }) => importId === undefined || id === importId)
    .flatMap((one) => one.lines)
    .filter(({ match_status }) => OPEN.includes(match_status));
  const tolerance = books.get(dateTolerance).get(accountId) ?? 3;
  const book = new Set(unmatchedBookLines(books, accountId));
  let [matched, suggested] = [0, 0];
  for (const line of lines) {
    const found = candidates(books, line, [...book], tolerance);
    const exact = found.filter(({ kind }) => kind === 'exact');
    const [only] = exact;
    if (only?.journal_line_id && exact.length === 1) {
      Object.assign(line, { match_status: 'matched', journal_line_id: only.journal_line_id });
      for (const one of book) if (one.id === only.journal_line_id) book.delete(one);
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
  const { line, account_id } = openLine(books, lineId);
  const own = unmatchedBookLines(books, account_id).find(({ id }) => id === journalLineId);
  if (!own) throw badFields({ journal_line_id: 'This line of the books is matched already.' });
  if (-own.amount !== line.amount) throw new Refusal(409, 'The amounts are not the same.');
  Object.assign(line, { match_status: 'matched', journal_line_id: journalLineId });
}

/** The line can be matched anew. */
export function voidMatch(books: Store, lineId: number): void {
  const { line } = lineOfStatement(books, lineId);
  if (line.match_status !== 'matched') throw new Refusal(409, 'This line is not matched.');
  Object.assign(line, { match_status: 'unmatched', journal_line_id: null });
}

export function ignoreLine(books: Store, lineId: number): void {
  openLine(books, lineId).line.match_status = 'ignored';
}

/** Enters what only the bank knew, such as its charges. */
export function enterAndMatch(books: Store, lineId: number, categoryName: string, by: Entrant) {
  const { line, account_id } = openLine(books, lineId);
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
