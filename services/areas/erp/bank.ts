/*
 * Serves the routes that import bank statements, reconcile their lines with the journal and keep
 * the matching rules and date tolerance. Each handler opens the books of the company named in the
 * request and leaves the accounting to the erp modules, so the code here is mostly about checking
 * input and shaping answers. An import takes two calls: the preview parses an uploaded file, and
 * the commit names that preview by its id. The workspace route then lists statement lines with
 * suggestions, and the match, void, ignore and create-and-match routes each act on one statement
 * line. Rules and tolerances are kept in the books, where later requests find them.
 */
import { z } from 'zod';
import { daysBetween, today } from '../../../common/values/days';
import { download } from '../../core/downloads';
import { day, int } from '../../core/fields';
import type { Store } from '../../core/store';
import { type Account, accountOf } from '../../erp/accounts';
import {
  bankRules,
  dateTolerance,
  findCandidates,
  groupByAmount,
  importsOf,
  isReconcilable,
  type StatementLine,
  statementFile,
  unmatchedBookLines,
} from '../../erp/bank';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { docNo } from '../../erp/journal';
import { moneyText } from '../../erp/money';
import { badFields } from '../../erp/refusals';
import { chartOf } from '../../erp/starterChart';
import {
  autoMatch,
  commitStatement,
  enterAndMatch,
  ignoreLine,
  matchLine,
  previewStatement,
  voidMatch,
} from '../../erp/statements';
import { erp } from '../../services';

/** Bank statements and their reconciliation. */

const accountQuery = { ...inCompany, account_id: int };
/**
 * An account without a setting of its own gets 3 days. The fallback uses ?? and not ||, because 0
 * is a valid tolerance and has to stay 0.
 */
const toleranceOf = (books: Store, accountId: number) => books.get(dateTolerance).get(accountId) ?? 3;

/**
 * Joins the lines of the account's imports into one flat list. Without an import_id the lines of
 * all these imports are returned; an import_id that isn't among them gives an empty list, not an
 * error.
 */
const statementLines = (
  books: Store,
  { account_id, import_id }: { account_id: number; import_id?: number | undefined },
) =>
  importsOf(books, account_id)
    .filter(({ id }) => import_id === undefined || id === import_id)
    .flatMap(({ lines }) => lines);

/**
 * Copies the line without its journal_line_id and import_id, so clients don't receive them, and
 * turns the amount into text. The stored line keeps its numeric amount, which findCandidates still
 * needs.
 */
const record = ({ journal_line_id: _, import_id: __, ...line }: StatementLine) => ({
  ...line,
  amount: moneyText(line.amount),
});

/**
 * Upper limits in days, each inclusive. The entries must stay in ascending order, because the
 * aging route takes the lower limit of a bucket from the entry before it. The infinite last limit
 * catches every older line.
 */
const BUCKETS: [key: string, upTo: number][] = [
  ['0_7', 7],
  ['8_30', 30],
  ['31_60', 60],
  ['61_plus', Number.POSITIVE_INFINITY],
];

const permission = 'bank.manage';
const lineBody = { ...forCompany, statement_line_id: id };

/**
 * Refuses accounts that can't be reconciled with an error on the account_id field. Callers run it
 * before they store a tolerance or parse a statement, so neither happens for an account of the
 * wrong kind.
 */
function bankAccount(books: Store, accountId: number): Account {
  const account = accountOf(books, accountId);
  if (!isReconcilable(account)) throw badFields({ account_id: 'Choose a bank or mobile account.' });
  return account;
}

/**
 * The RegExp constructor throws on malformed input, and that is the whole test: "fee.*" gives
 * true, while a lone "(" throws and gives false. The expression is never run here.
 */
function isPattern(text: string): boolean {
  try {
    return Boolean(new RegExp(text));
  } catch {
    return false;
  }
}

export default [
  erp.get('/bank/accounts', { query: inCompany }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    // The last import in the list counts as the latest one, so last_imported_at depends on imports
    // being kept in the order they were made. An account without imports gets null.
    return chartOf(books)
      .filter(isReconcilable)
      .map(({ id: account_id, code, name, kind, currency_code }) => ({
        account_id,
        code,
        name,
        kind,
        currency_code,
        date_tolerance_days: toleranceOf(books, account_id),
        last_imported_at: importsOf(books, account_id).at(-1)?.imported_at ?? null,
      }));
  }),

  erp.get(
    '/bank/statements',
    { query: { ...inCompany, account_id: int.optional() } },
    ({ booksOf, query }) => ({
      results: importsOf(booksOf(query.company_id), query.account_id)
        .map(({ lines, file, ...one }) => ({
          ...one,
          file_name: file.name,
          line_count: lines.length,
          has_file: true,
        }))
        .reverse(),
    }),
  ),

  erp.get('/bank/statements/:id/download', { query: inCompany }, ({ booksOf, id, query }) => {
    // The answer is built from the text kept with the import and carries the file name stored
    // there.
    const { name, text } = statementFile(booksOf(query.company_id), id);
    return download(text, 'text/csv', name);
  }),

  erp.get(
    '/bank/reconcile/workspace',
    {
      query: {
        ...accountQuery,
        status: z.enum(['unmatched', 'suggested', 'matched', 'ignored', 'voided']).optional(),
        import_id: int.optional(),
      },
    },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      // The unmatched journal lines are grouped once per request, and the same groups serve the
      // candidate search of every statement line below.
      const open = groupByAmount(unmatchedBookLines(books, query.account_id));
      // Without a status in the query, lines of every status pass. The count in the answer is
      // taken after this filter.
      const lines = statementLines(books, query).filter(
        ({ match_status }) => !query.status || match_status === query.status,
      );
      return {
        count: lines.length,
        lines: lines.map((line) => ({
          ...record(line),
          suggestions: findCandidates(books, line, open, toleranceOf(books, query.account_id)),
        })),
      };
    },
  ),

  erp.get('/bank/reconcile/unmatched-journal', { query: accountQuery }, ({ booksOf, query }) => {
    const lines = unmatchedBookLines(booksOf(query.company_id), query.account_id);
    // Uses the same unmatched journal lines that the workspace draws its suggestions from. An
    // empty memo is sent as null.
    return {
      count: lines.length,
      lines: lines.map(({ id, entry, amount, memo }) => ({
        journal_line_id: id,
        journal_entry_id: entry.id,
        entry_date: entry.date,
        doc_no: docNo(entry),
        memo: memo || null,
        signed_amount: moneyText(amount),
        source_type: entry.source_type,
      })),
    };
  }),

  erp.get(
    '/bank/reconcile/aging',
    { query: { ...accountQuery, as_of: day.optional(), import_id: int.optional() } },
    ({ booksOf, query }) => {
      // One date serves both the filter and the ages. Lines dated after it are left out, so no age
      // is negative, and the lower limit of the first bucket relies on that.
      const as_of = query.as_of ?? today();
      const open = statementLines(booksOf(query.company_id), query)
        .filter(
          ({ match_status, txn_date }) =>
            txn_date <= as_of && ['unmatched', 'suggested'].includes(match_status),
        )
        .map((line) => ({ ...record(line), age_days: daysBetween(line.txn_date, as_of) }));
      // Ages are whole days, so over_30_days equals the counts of the last two buckets added
      // together.
      return {
        as_of,
        total_unreconciled: open.length,
        over_30_days: open.filter(({ age_days }) => age_days > 30).length,
        buckets: BUCKETS.map(([key, upTo], index) => {
          // The first bucket has no predecessor and starts from -1, which lets in lines of age 0.
          // With the limits 7 and 30, a line of 30 days lands in 8_30 and one of 31 days in 31_60,
          // so each line falls into exactly one bucket.
          const previousLimit = BUCKETS[index - 1]?.[1] ?? -1;
          const items = open.filter(({ age_days }) => age_days > previousLimit && age_days <= upTo);
          return { key, count: items.length, items };
        }),
      };
    },
  ),

  erp.get('/bank/rules', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(bankRules),
  ),

  erp.patch(
    '/bank/accounts/:id',
    { permission, body: { ...forCompany, date_tolerance_days: z.number().int().min(0).max(30) } },
    ({ booksOf, id: accountId, body }) => {
      const books = booksOf(body.company_id);
      // The account is checked before the value is written, so a refused request changes nothing.
      // The schema has already limited the value to 0 to 30.
      books.get(dateTolerance).set(bankAccount(books, accountId).id, body.date_tolerance_days);
    },
  ),

  erp.post(
    '/bank/statements/import/preview',
    {
      permission,
      form: true,
      body: {
        company_id: int,
        account_id: int,
        file: z.instanceof(File),
        column_map: z
          .string()
          .transform((text) => JSON.parse(text))
          .pipe(z.record(z.string(), z.string()))
          .optional(),
      },
    },
    async ({ booksOf, body: { company_id, account_id, file, column_map } }) => {
      const books = booksOf(company_id);
      // The lines are taken out of the preview so that the answer doesn't carry them all. The
      // account is checked before the file's text is read, as arguments are evaluated from left to
      // right.
      const { lines, ...preview } = previewStatement(
        books,
        bankAccount(books, account_id),
        { name: file.name, text: await file.text() },
        column_map ?? null,
      );
      // A file with 23 valid lines reports a valid_count of 23 but sends only the first 10 as a
      // sample. The bad rows are sent in full, since they are still part of the preview.
      return {
        ...preview,
        valid_count: lines.length,
        bad_count: preview.bad_rows.length,
        sample: lines.slice(0, 10).map((line) => ({ ...line, amount: moneyText(line.amount) })),
      };
    },
  ),

  erp.post(
    '/bank/statements/import/commit',
    { permission, body: { ...forCompany, preview_id: id } },
    ({ booksOf, body }) => {
      // The request carries only the preview's id and no file, so the preview call has to come
      // first.
      const imported = commitStatement(booksOf(body.company_id), body.preview_id);
      return { id: imported.id, account_id: imported.account_id, line_count: imported.lines.length };
    },
  ),

  erp.post(
    '/bank/reconcile/auto-match',
    { permission, body: { ...forCompany, account_id: id, import_id: id.optional() } },
    ({ booksOf, body }) => autoMatch(booksOf(body.company_id), body.account_id, body.import_id),
  ),

  erp.post(
    '/bank/reconcile/match',
    { permission, body: { ...lineBody, journal_line_id: id } },
    ({ booksOf, body }) => matchLine(booksOf(body.company_id), body.statement_line_id, body.journal_line_id),
  ),

  erp.post('/bank/reconcile/void', { permission, body: lineBody }, ({ booksOf, body }) =>
    voidMatch(booksOf(body.company_id), body.statement_line_id),
  ),

  erp.post('/bank/reconcile/ignore', { permission, body: lineBody }, ({ booksOf, body }) =>
    ignoreLine(booksOf(body.company_id), body.statement_line_id),
  ),

  erp.post(
    '/bank/reconcile/create-and-match',
    { permission, body: { ...lineBody, category_name: z.string() } },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      // The entry that comes back supplies the document number and id for the client, which sent
      // only the statement line and a category name.
      const entry = enterAndMatch(books, body.statement_line_id, body.category_name, { user });
      return { doc_no: docNo(entry), journal_entry_id: entry.id };
    },
  ),

  erp.post(
    '/bank/rules',
    {
      permission,
      body: {
        ...forCompany,
        name: nonEmptyText,
        pattern: nonEmptyText,
        pattern_kind: z.enum(['contains', 'regex']),
        suggest_account_id: id,
        account_id: id.optional(),
        priority: z.number().int(),
        suggest_side: z.enum(['debit', 'credit']),
      },
    },
    ({ booksOf, body: { company_id, account_id = null, ...fields } }) => {
      const books = booksOf(company_id);
      // Called only for its check, as the result isn't used. The third argument names the request
      // field, which isn't the usual account_id.
      accountOf(books, fields.suggest_account_id, 'suggest_account_id');
      // Only regex rules have to compile. A "contains" rule is plain text and may hold characters
      // such as "(" that would be invalid in an expression.
      if (fields.pattern_kind === 'regex' && !isPattern(fields.pattern)) {
        throw badFields({ pattern: 'This is no valid expression.' });
      }
      // The id is drawn after the checks, so a refused rule uses up no number. A rule sent without
      // an account_id is stored with null, and new rules start active.
      const rule = { id: books.next('bank-rule'), account_id, active: true, ...fields };
      books.get(bankRules).push(rule);
      return rule;
    },
  ),
];
