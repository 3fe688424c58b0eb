/*
 * Records receipts, reports what customers owe, sends reminders, and drives e-invoices, revenue
 * recognition and settlements. Aging, statements and reminders start from the receivables on a
 * given day. A new receipt goes through applyPayment, which works out its applications and
 * write-off, and is then written by postReceipt. A settlement is calculated first and then posted
 * or reversed by later calls that load the run by its id. Many routes get their books from a
 * company id, while the e-invoice actions find theirs through findInTenant.
 */
import { z } from 'zod';
import { today } from '../../../common/values/days';
import { isDayWithin } from '../../core/days';
import { day, int } from '../../core/fields';
import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accountFor, defaultCashAccount, moneyAccountOf } from '../../erp/accounts';
import { findInTenant } from '../../erp/books';
import { agingOf, daysOverdue, overdueFirst, totalsOf } from '../../erp/documents';
import { clearEInvoice, einvoices, generateEInvoice } from '../../erp/einvoices';
import { forCompany, id, inCompany, range } from '../../erp/fields';
import {
  invoices,
  postedInvoicesOf,
  postReceipt,
  type Receipt,
  receipts,
  receivables,
  settledAmounts,
  unappliedAmount,
} from '../../erp/invoices';
import { balanceOn, journal } from '../../erp/journal';
import { moneyField, moneyText, sum } from '../../erp/money';
import { parties, partyOf } from '../../erp/parties';
import { periodsOf, startedPeriodOf } from '../../erp/periods';
import { applyPayment, voidReceipt } from '../../erp/receivables';
import { badFields } from '../../erp/refusals';
import { reminderRules, runReminders, sendReminder } from '../../erp/reminders';
import { recognizeRevenue, revenueSchedules } from '../../erp/revenue';
import {
  calculateSettlement,
  postSettlement,
  reverseSettlement,
  type SettlementRun,
  settlementOf,
  settlementRuns,
} from '../../erp/settlements';
import { erp } from '../../services';

/** Receivables: receipts, aging, statements, reminders and settlements. */

const controlBalance = (books: Store, asOf: string) =>
  balanceOn(books.get(journal).ofAccount(accountFor(books, 'receivable').id), asOf);

/**
 * Adds the unapplied part of the receipt as on_account_amount. The journal_entry_id is unpacked
 * only to keep it out of the response.
 */
function receiptRecord(receipt: Receipt) {
  const { total, write_off, applications, journal_entry_id: _, ...rest } = receipt;
  return {
    ...rest,
    total_amount: moneyText(total),
    on_account_amount: moneyText(unappliedAmount(receipt)),
    write_off_amount: moneyText(write_off),
    applications: applications.map((one) => ({ ...one, amount: moneyText(one.amount) })),
  };
}

/**
 * The three amounts get new names as they become text, and taking them out of the run keeps the
 * raw numbers out of the response.
 */
const settlementRecord = ({ business, self, home, ...run }: SettlementRun) => ({
  ...run,
  business_amt: moneyText(business),
  self_amt: moneyText(self),
  home_amt: moneyText(home),
});

const permission = 'ar.manage';
/**
 * Shared by aging and dunning, which both fall back to today when as_of is missing.
 */
const agingQuery = { ...inCompany, as_of: day.optional() };

export default [
  erp.get('/ar/receipts', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(receipts).map(receiptRecord).reverse(),
  ),

  erp.get('/ar/aging', { query: agingQuery }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    const date = query.as_of ?? today();
    // The open items and the control balance are taken on the same date, so that the two can be
    // compared. Without open items the control balance is null, not a zero amount.
    const dues = receivables(books, date);
    return {
      as_of: date,
      ...agingOf(books, dues, date),
      ar_control_balance: dues.length > 0 ? moneyText(controlBalance(books, date)) : null,
    };
  }),

  erp.get('/ar/statements', { query: { ...inCompany, party_id: int, ...range } }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    const { id: party } = partyOf(books, query.party_id);
    // Looked up by invoice id below; an invoice without an entry counts as fully open.
    const settled = settledAmounts(books);
    const billed = postedInvoicesOf(books, party);
    const paid = books
      .get(receipts)
      .filter(({ party_id, status }) => party_id === party && status === 'posted');
    // Without an end date the rows below include future invoices, so the balance has to as well.
    const owed = receivables(books, query.date_to ?? '9999-12-31').filter(
      ({ party_id }) => party_id === party,
    );
    return {
      open_balance: moneyText(sum(owed.map(({ amount }) => amount))),
      invoices: billed
        .filter(({ invoice_date }) => isDayWithin(invoice_date, query.date_from, query.date_to))
        .map(({ id, doc_no, doc_type, invoice_date, due_date, lines }) => {
          const { gross } = totalsOf(lines);
          // A credit note shows its open amount with the sign turned, because it lowers what the
          // party owes: gross 100 with 30 settled gives -70 as amount_due, while grand_total stays
          // 100.
          const open = gross - (settled.get(id) ?? 0);
          return {
            id,
            invoice_id: id,
            doc_no,
            doc_type,
            invoice_date,
            due_date,
            grand_total: moneyText(gross),
            amount_due: moneyText(doc_type === 'credit_note' ? -open : open),
          };
        }),
      payments: paid
        .filter(({ receipt_date }) => isDayWithin(receipt_date, query.date_from, query.date_to))
        .flatMap((receipt) => {
          const { id: receipt_id, receipt_date, reference, applications } = receipt;
          const unapplied = unappliedAmount(receipt);
          // Each application becomes a row of its own, and money that is not applied adds one more
          // with a null invoice_id. A receipt with two applications and 20 unapplied gives three
          // rows, the last one over 20. The reference is left out of a row when it is empty or
          // null.
          return [...applications, ...(unapplied > 0 ? [{ invoice_id: null, amount: unapplied }] : [])].map(
            (one) => ({
              receipt_id,
              receipt_date,
              invoice_id: one.invoice_id,
              amount: moneyText(one.amount),
              ...(reference && { reference }),
            }),
          );
        }),
    };
  }),

  erp.get('/ar/dunning', { query: agingQuery }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    const date = query.as_of ?? today();
    // A due item whose party is not found stays in the list, with an empty name and a null e-mail
    // address.
    const items = overdueFirst(receivables(books, date), date).map((due) => ({
      invoice_id: due.id,
      doc_no: due.doc_no,
      party_name: books.get(parties).get(due.party_id)?.name ?? '',
      party_email: books.get(parties).get(due.party_id)?.email ?? null,
      due_date: due.due_date,
      days_overdue: daysOverdue(due, date),
      amount_due: moneyText(due.amount),
    }));
    return { items, count: items.length };
  }),

  erp.get('/ar/reminders/rules', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(reminderRules),
  ),

  erp.get('/ein/documents', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(einvoices),
  ),

  erp.get(
    '/rev/schedules/',
    { query: { ...inCompany, invoice_id: int.optional(), status: z.enum(['open', 'posted']).optional() } },
    ({ booksOf, query }) =>
      booksOf(query.company_id)
        .get(revenueSchedules)
        .filter(({ invoice_id }) => query.invoice_id === undefined || invoice_id === query.invoice_id)
        .filter(({ status }) => !query.status || status === query.status)
        .map((line) => ({ ...line, amount: moneyText(line.amount) })),
  ),

  erp.get(
    '/settlements/',
    { query: { company_id: int.optional(), party_id: int.optional() } },
    ({ booksOf, tenant, query }) => {
      // Without a company in the query, the first role found among the tenant's users decides
      // which books are read. A tenant without roles gets an empty list, not an error.
      const selected = query.company_id ?? tenant.users.flatMap(({ roles }) => roles)[0]?.company_id;
      if (selected === undefined) return [];
      return booksOf(selected)
        .get(settlementRuns)
        .filter(({ party_id }) => query.party_id === undefined || party_id === query.party_id)
        .map(settlementRecord);
    },
  ),

  erp.post(
    '/ar/receipts',
    {
      permission,
      body: {
        ...forCompany,
        party_id: id,
        receipt_date: day,
        total_amount: moneyField,
        cash_account_id: id.nullable(),
        applications: z.array(z.strictObject({ invoice_id: id, amount: moneyField })).optional(),
        auto_match: z.boolean().optional(),
        allow_on_account: z.boolean().optional(),
        write_off_amount: moneyField.nullable().optional(),
        reference: z.string().nullable(),
        memo: z.string(),
      },
    },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      const { party_id, receipt_date, total_amount: total, reference, memo } = body;
      partyOf(books, party_id);
      // Zero and negative totals stop here, before the payment is applied to invoices.
      if (total <= 0) throw badFields({ total_amount: 'Amount must be greater than zero.' });
      // Both switches count as true when omitted, and an explicit false is kept, because ??
      // replaces only null and undefined. A missing write-off is passed as null, which keeps it
      // distinct from a given zero.
      const { applications, write_off } = applyPayment(books, {
        party_id,
        total,
        applications: body.applications,
        auto_match: body.auto_match ?? true,
        allow_on_account: body.allow_on_account ?? true,
        write_off: body.write_off_amount ?? null,
      });
      // A null cash account means the company's default, which goes through the same lookup as a
      // chosen account. The last argument is the name of the request field.
      const account_id = moneyAccountOf(
        books,
        body.cash_account_id ?? defaultCashAccount(books),
        'cash_account_id',
      ).id;
      const receipt = { party_id, receipt_date, total, applications, write_off, reference, memo, account_id };
      return receiptRecord(postReceipt(books, receipt, user.person.id));
    },
  ),

  erp.post(
    '/ar/receipts/:id/void',
    { permission, query: inCompany },
    ({ booksOf, user, id: receiptId, query }) =>
      voidReceipt(booksOf(query.company_id), receiptId, user.person.id),
  ),

  erp.post(
    '/ar/dunning/send',
    { permission, body: { ...forCompany, as_of: day, invoice_ids: z.array(id).optional() } },
    ({ store, booksOf, body }) => {
      const books = booksOf(body.company_id);
      const late = overdueFirst(receivables(books, body.as_of), body.as_of);
      // Without invoice_ids the whole list is taken, while an empty array selects nothing. Ids
      // that are not in the list from overdueFirst are passed over and show up neither in sent nor
      // in skipped.
      const selected = late.filter(({ id: due }) => body.invoice_ids?.includes(due) ?? true);
      // This filter does the sending: sendReminder runs once for each selected item, and an item
      // for which it returns a falsy result is reported as skipped.
      const reminded = selected.filter((due) => sendReminder(store, books, due, 'email'));
      const idsOf = (dues: typeof selected) =>
        dues.map(({ id: invoice_id, doc_no }) => ({ invoice_id, doc_no }));
      // Each selected item lands in exactly one of sent and skipped, because reminded holds the
      // very objects of selected and includes compares by identity.
      return {
        sent: idsOf(reminded),
        failed: [],
        skipped: idsOf(selected.filter((due) => !reminded.includes(due))),
      };
    },
  ),

  erp.post(
    '/ar/reminders/run',
    { permission, body: { ...forCompany, as_of: day } },
    ({ store, booksOf, body }) => runReminders(store, booksOf(body.company_id), body.as_of),
  ),

  erp.post('/ein/invoices/:id/generate', { permission }, ({ id: invoiceId, ...caller }) => {
    // The request names no company, so the books come back together with the invoice that was
    // found.
    const { books, record: invoice } = findInTenant(caller, invoices, invoiceId);
    // Any status other than posted is refused before generateEInvoice is called.
    if (invoice.status !== 'posted') throw new Refusal(409, 'Only a posted invoice has an e-invoice.');
    return generateEInvoice(books, invoice);
  }),

  erp.post(
    '/ein/documents/:id/clear',
    { permission, body: { force_reject: z.boolean() } },
    ({ id: documentId, body, ...caller }) =>
      clearEInvoice(findInTenant(caller, einvoices, documentId).record, body.force_reject),
  ),

  erp.post(
    '/rev/run-recognition/',
    { permission: 'rev.manage', body: { ...forCompany, period_id: id } },
    ({ booksOf, user, body }) => {
      const books = booksOf(body.company_id);
      // An unknown period is reported against the period_id field, so this check has to come
      // before startedPeriodOf looks at the id.
      if (!periodsOf(books).some((period) => period.id === body.period_id)) {
        throw badFields({ period_id: 'Choose a period.' });
      }
      const { id: periodId } = startedPeriodOf(books, body.period_id);
      return { posted_count: recognizeRevenue(books, periodId, user.person.id) };
    },
  ),

  erp.post(
    '/settlements/',
    {
      permission,
      body: { ...forCompany, party_id: id, month_of: day.regex(/-01$/, 'must be the first of a month') },
    },
    ({ booksOf, body }) => {
      // By now month_of is known to end in -01, so each month is named by its first day:
      // 2024-03-01 passes, and 2024-03-15 is refused by the schema.
      const books = booksOf(body.company_id);
      return settlementRecord(calculateSettlement(books, partyOf(books, body.party_id).id, body.month_of));
    },
  ),

  erp.post(
    '/settlements/:id/post',
    {
      permission,
      body: {
        ...forCompany,
        salary_amount: moneyField,
        settle_home_via: z.enum(['drawings', 'cash']),
        currency_code: z.literal('BDT'),
      },
    },
    ({ booksOf, user, id: runId, body }) => {
      const books = booksOf(body.company_id);
      const run = settlementOf(books, runId);
      // The default cash account is passed whether home is settled by drawings or by cash. The
      // same run object is formatted afterwards, so the record has to be built after this call to
      // show what posting changed on it.
      postSettlement(books, run, {
        salary: body.salary_amount,
        home_via: body.settle_home_via,
        cash_account_id: defaultCashAccount(books),
        by: user.person.id,
      });
      return settlementRecord(run);
    },
  ),

  erp.post(
    '/settlements/:id/storno',
    { permission, body: forCompany },
    ({ booksOf, user, id: runId, body }) => {
      const books = booksOf(body.company_id);
      const run = settlementOf(books, runId);
      // As with posting, the run is formatted only after this call, so that the response reflects
      // the reversal.
      reverseSettlement(books, run, user.person.id);
      return settlementRecord(run);
    },
  ),
];
