import { z } from 'zod';
import { day, int } from '../core/fields';
import type { Store } from '../core/store';
import {
  bankRules,
  candidates,
  dateTolerance,
  importsOf,
  isReconcilable,
  type StatementLine,
  statementFile,
  unmatchedBookLines,
} from '../erp/bank';
import { daysBetween, today } from '../erp/days';
import { inCompany } from '../erp/fields';
import { docNo } from '../erp/journal';
import { moneyText } from '../erp/money';
import { download } from '../erp/pdf';
import { chartOf } from '../erp/starterChart';
import { erp } from '../services';

/** The bank's statements beside the books. */

const ofAccount = { ...inCompany, account_id: int };
const toleranceOf = (books: Store, accountId: number) => books.get(dateTolerance).get(accountId) ?? 3;

const statementLines = (
  books: Store,
  { account_id, import_id }: { account_id: number; import_id?: number | undefined },
) =>
  importsOf(books, account_id)
    .filter(({ id }) => import_id === undefined || id === import_id)
    .flatMap(({ lines }) => lines);

const record = ({ journal_line_id: _, import_id: __, ...line }: StatementLine) => ({
  ...line,
  amount: moneyText(line.amount),
});

const BUCKETS: [key: string, upTo: number][] = [
  ['0_7', 7],
  ['8_30', 30],
  ['31_60', 60],
  ['61_plus', Number.POSITIVE_INFINITY],
];

export default [
  erp.get('/bank/accounts', { query: inCompany }, ({ books, query }) => {
    const own = books(query.company_id);
    return chartOf(own)
      .filter(isReconcilable)
      .map(({ id, code, name, kind, currency_code }) => ({
        account_id: id,
        code,
        name,
        kind,
        currency_code,
        date_tolerance_days: toleranceOf(own, id),
        last_imported_at: importsOf(own, id).at(-1)?.imported_at ?? null,
      }));
  }),

  erp.get(
    '/bank/statements',
    { query: { ...inCompany, account_id: int.optional() } },
    ({ books, query }) => ({
      results: importsOf(books(query.company_id), query.account_id)
        .map(({ lines, ...one }) => ({ ...one, line_count: lines.length, has_file: true }))
        .reverse(),
    }),
  ),

  erp.get('/bank/statements/:id/download', { query: inCompany }, ({ books, id, query }) => {
    const { name, text } = statementFile(books(query.company_id), id);
    return download(text, 'text/csv', name);
  }),

  erp.get(
    '/bank/reconcile/workspace',
    {
      query: {
        ...ofAccount,
        status: z.enum(['unmatched', 'suggested', 'matched', 'ignored', 'voided']).optional(),
        import_id: int.optional(),
      },
    },
    ({ books, query }) => {
      const own = books(query.company_id);
      const open = unmatchedBookLines(own, query.account_id);
      const lines = statementLines(own, query).filter(
        ({ match_status }) => !query.status || match_status === query.status,
      );
      return {
        count: lines.length,
        lines: lines.map((line) => ({
          ...record(line),
          suggestions: candidates(own, line, open, toleranceOf(own, query.account_id)),
        })),
      };
    },
  ),

  erp.get('/bank/reconcile/unmatched-journal', { query: ofAccount }, ({ books, query }) => {
    const lines = unmatchedBookLines(books(query.company_id), query.account_id);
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
    { query: { ...ofAccount, as_of: day.optional(), import_id: int.optional() } },
    ({ books, query }) => {
      const as_of = query.as_of ?? today();
      const open = statementLines(books(query.company_id), query)
        .filter(
          ({ match_status, txn_date }) =>
            txn_date <= as_of && ['unmatched', 'suggested'].includes(match_status),
        )
        .map((line) => ({ ...record(line), age_days: daysBetween(line.txn_date, as_of) }));
      return {
        as_of,
        total_unreconciled: open.length,
        over_30_days: open.filter(({ age_days }) => age_days > 30).length,
        buckets: BUCKETS.map(([key, upTo], index) => {
          const above = BUCKETS[index - 1]?.[1] ?? -1;
          const items = open.filter(({ age_days }) => age_days > above && age_days <= upTo);
          return { key, count: items.length, items };
        }),
      };
    },
  ),

  erp.get('/bank/rules', { query: inCompany }, ({ books, query }) => books(query.company_id).get(bankRules)),
];
