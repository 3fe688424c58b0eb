import { z } from 'zod';
import { dayOf } from '../../../common/values/days';
import { isDayWithin, isoTime } from '../../core/days';
import { int } from '../../core/fields';
import type { Store } from '../../core/store';
import { bills } from '../../erp/bills';
import { entries } from '../../erp/entries';
import { inCompany, range } from '../../erp/fields';
import { invoices } from '../../erp/invoices';
import { docNo, journal, journalEntryOf } from '../../erp/journal';
import { erp } from '../../services';

/** The audit log, and reversed entries. */

const TABLES = ['journal_entries', 'entries', 'invoices', 'vendor_bills', 'parties'] as const;

interface Event {
  at: number;
  table_name: (typeof TABLES)[number];
  row_pk: number;
  action: 'insert' | 'update' | 'post' | 'reverse';
  actor_user_id: number | null;
}

/** Derives the log from the records, which contain when they were created and changed. */
function events(books: Store): Event[] {
  const posted = books.get(journal).entries.map(({ id, at, by, reverses }): Event => {
    return {
      at,
      table_name: 'journal_entries',
      row_pk: id,
      action: reverses ? 'reverse' : 'insert',
      actor_user_id: by,
    };
  });
  const entered = books.get(entries).flatMap(({ id, created_at, versions, journal_entry_id }): Event[] => {
    const authorOf = (entryId: number | null) => (entryId ? journalEntryOf(books, entryId).by : null);
    const first = versions[0]?.journal_entry_id ?? journal_entry_id;
    return [
      { at: created_at, table_name: 'entries', row_pk: id, action: 'insert', actor_user_id: authorOf(first) },
      ...versions.map(({ at, reversal_je_id }): Event => {
        return {
          at,
          table_name: 'entries',
          row_pk: id,
          action: 'update',
          actor_user_id: authorOf(reversal_je_id),
        };
      }),
    ];
  });
  const documents = (
    table_name: 'invoices' | 'vendor_bills',
    all: { id: number; journal_entry_id: number | null }[],
  ) =>
    all.flatMap(({ id, journal_entry_id }): Event[] => {
      if (!journal_entry_id) return [];
      const { at, by } = journalEntryOf(books, journal_entry_id);
      return [{ at, table_name, row_pk: id, action: 'post', actor_user_id: by }];
    });
  return [
    ...posted,
    ...entered,
    ...documents('invoices', books.get(invoices)),
    ...documents('vendor_bills', books.get(bills)),
  ];
}

export default [
  erp.get(
    '/audit/log',
    {
      permission: 'audit.view',
      query: {
        ...inCompany,
        table_name: z.enum(TABLES).optional(),
        row_pk: int.optional(),
        ...range,
        limit: int.optional(),
      },
    },
    ({ booksOf, query }) => ({
      results: events(booksOf(query.company_id))
        .sort((one, other) => one.at - other.at)
        .map((event, index) => ({ id: index + 1, ...event }))
        .filter(
          ({ table_name, row_pk, at }) =>
            (!query.table_name || table_name === query.table_name) &&
            (query.row_pk === undefined || row_pk === query.row_pk) &&
            isDayWithin(dayOf(at), query.date_from, query.date_to),
        )
        .reverse()
        .slice(0, query.limit ?? 200)
        .map((event) => ({ ...event, at: isoTime(event.at) })),
    }),
  ),

  erp.get(
    '/audit/voided-reversed',
    { permission: ['audit.view', 'close.view'], query: { ...inCompany, ...range } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      const reversed = books
        .get(journal)
        .entries.filter(({ reversed_by }) => reversed_by !== null)
        .map((entry) => ({
          id: entry.source_id ?? entry.id,
          source: entry.source_type,
          kind: 'reversed' as const,
          doc_no: docNo(entry),
          entry_date: entry.date,
          memo: entry.memo || null,
          status: 'reversed',
        }));
      const voided = books
        .get(invoices)
        .filter(({ status }) => status === 'void')
        .map(({ id, doc_no, invoice_date, memo }) => ({
          id,
          source: 'invoice',
          kind: 'void' as const,
          doc_no,
          entry_date: invoice_date,
          memo: memo || null,
          status: 'void',
        }));
      const rows = [...reversed, ...voided]
        .filter(({ entry_date }) => isDayWithin(entry_date, query.date_from, query.date_to))
        .sort((one, other) => other.entry_date.localeCompare(one.entry_date));
      return { count: rows.length, rows };
    },
  ),
];
