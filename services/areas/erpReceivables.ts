/*
 * Answers read requests about receivables: receipts, aging, statements, overdue invoices, reminder
 * rules, e-invoices, revenue schedules and settlement runs. Most handlers open one company's
 * books, filter a table and turn amounts into text last, since sums and comparisons need numbers.
 * Aging, dunning and the open balance of a statement all start from receivables at a given date,
 * which is today if the query names none.
 */
import { z } from 'zod';
import { day, int } from '../core/fields';
import type { Store } from '../core/store';
import { accountFor } from '../erp/accounts';
import { today, within } from '../erp/days';
import { agingOf, daysOverdue, overdue, totalsOf } from '../erp/documents';
import { einvoices } from '../erp/einvoices';
import { inCompany, range } from '../erp/fields';
import { invoices, onAccount, receipts, receivables, settledBy } from '../erp/invoices';
import { balanceOn, journal } from '../erp/journal';
import { moneyText, sum } from '../erp/money';
import { parties, partyOf } from '../erp/parties';
import { reminderRules } from '../erp/reminders';
import { revenueSchedules } from '../erp/revenue';
import { settlementRuns } from '../erp/settlements';
import { erp } from '../services';

/** What customers owe and have paid, and what is done about it. */

const controlBalance = (books: Store, asOf: string) =>
  balanceOn(books.get(journal).ofAccount(accountFor(books, 'receivable').id), asOf);

const asOf = { ...inCompany, as_of: day.optional() };

export default [
  erp.get('/ar/receipts', { query: inCompany }, ({ books, query }) =>
    books(query.company_id)
      .get(receipts)
      .map((receipt) => {
        // The amounts are taken out because they go back under other names or as text. onAccount
        // gets the whole receipt, with its amounts still numbers.
        const { total, write_off, applications, journal_entry_id: _, ...rest } = receipt;
        return {
          ...rest,
          total_amount: moneyText(total),
          on_account_amount: moneyText(onAccount(receipt)),
          write_off_amount: moneyText(write_off),
          applications: applications.map((one) => ({ ...one, amount: moneyText(one.amount) })),
        };
      })
      .reverse(),
  ),

  erp.get('/ar/aging', { query: asOf }, ({ books, query }) => {
    const own = books(query.company_id);
    // One date serves the dues, the aging and the control balance, so that the figures can be
    // compared with each other.
    const date = query.as_of ?? today();
    const dues = receivables(own, date);
    // The control balance is null when there are no dues at that date, even if the account itself
    // has a balance.
    return {
      as_of: date,
      ...agingOf(own, dues, date),
      ar_control_balance: dues.length > 0 ? moneyText(controlBalance(own, date)) : null,
    };
  }),

  erp.get('/ar/statements', { query: { ...inCompany, party_id: int, ...range } }, ({ books, query }) => {
    const own = books(query.company_id);
    const { id: party } = partyOf(own, query.party_id);
    const settled = settledBy(own);
    // The date range is not applied here but where the two lists are built, so the credit below
    // covers posted receipts outside the range too.
    const billed = own
      .get(invoices)
      .filter(({ party_id, status }) => party_id === party && status === 'posted');
    const paid = own
      .get(receipts)
      .filter(({ party_id, status }) => party_id === party && status === 'posted');
    const owed = receivables(own, query.date_to ?? today()).filter(({ party_id }) => party_id === party);
    // Money on account lowers the open balance: dues of 900 with 200 on account give 700. The
    // result is negative if the credit is larger than the dues.
    const credit = sum(paid.map(onAccount));
    return {
      open_balance: moneyText(sum(owed.map(({ amount }) => amount)) - credit),
      invoices: billed
        .filter(({ invoice_date }) => within(invoice_date, query.date_from, query.date_to))
        .map(({ id, doc_no, doc_type, invoice_date, due_date, lines }) => {
          // The amount due is the gross less what is settled, with 0 for an invoice that is
          // missing from the map. The settled amounts were gathered without a date, so they do not
          // depend on the range asked for.
          const { gross } = totalsOf(lines);
          return {
            id,
            invoice_id: id,
            doc_no,
            doc_type,
            invoice_date,
            due_date,
            grand_total: moneyText(gross),
            amount_due: moneyText(gross - (settled.get(id) ?? 0)),
          };
        }),
      payments: paid
        .filter(({ receipt_date }) => within(receipt_date, query.date_from, query.date_to))
        .flatMap((receipt) => {
          const { id: receipt_id, receipt_date, reference, applications } = receipt;
          const rest = onAccount(receipt);
          // Gives one row for each application, and a further row without an invoice for the money
          // on account. A receipt with 700 applied to one invoice and 300 on account becomes two
          // rows, 700 and 300. With nothing on account the further row is left out, and so is an
          // empty reference.
          return [...applications, ...(rest > 0 ? [{ invoice_id: null, amount: rest }] : [])].map((one) => ({
            receipt_id,
            receipt_date,
            invoice_id: one.invoice_id,
            amount: moneyText(one.amount),
            ...(reference && { reference }),
          }));
        }),
    };
  }),

  erp.get('/ar/dunning', { query: asOf }, ({ books, query }) => {
    const own = books(query.company_id);
    const date = query.as_of ?? today();
    // The same date selects the overdue items and counts their days. If the party is not found,
    // the item still appears, with an empty name and no email address.
    const items = overdue(receivables(own, date), date).map((due) => ({
      invoice_id: due.id,
      doc_no: due.doc_no,
      party_name: own.get(parties).get(due.party_id)?.name ?? '',
      party_email: own.get(parties).get(due.party_id)?.email ?? null,
      due_date: due.due_date,
      days_overdue: daysOverdue(due, date),
      amount_due: moneyText(due.amount),
    }));
    return { items, count: items.length };
  }),

  erp.get('/ar/reminders/rules', { query: inCompany }, ({ books, query }) =>
    books(query.company_id).get(reminderRules),
  ),

  erp.get('/ein/documents', { query: inCompany }, ({ books, query }) =>
    books(query.company_id).get(einvoices),
  ),

  erp.get(
    '/rev/schedules/',
    { query: { ...inCompany, invoice_id: int.optional(), status: z.enum(['open', 'posted']).optional() } },
    ({ books, query }) =>
      books(query.company_id)
        .get(revenueSchedules)
        .filter(({ invoice_id }) => query.invoice_id === undefined || invoice_id === query.invoice_id)
        .filter(({ status }) => !query.status || status === query.status)
        .map((line) => ({ ...line, amount: moneyText(line.amount) })),
  ),

  erp.get(
    '/settlements/',
    { query: { company_id: int.optional(), party_id: int.optional() } },
    ({ books, tenant, query }) => {
      // The company is optional here. Without one, the first role found among the tenant's users,
      // in their stored order, decides; if that gives no company, the answer is an empty list
      // instead of a refusal.
      const chosen = query.company_id ?? tenant.users.flatMap(({ roles }) => roles)[0]?.company_id;
      if (chosen === undefined) return [];
      return books(chosen)
        .get(settlementRuns)
        .filter(({ party_id }) => query.party_id === undefined || party_id === query.party_id)
        .map(({ business, self, home, ...run }) => ({
          ...run,
          business_amt: moneyText(business),
          self_amt: moneyText(self),
          home_amt: moneyText(home),
        }));
    },
  ),
];
