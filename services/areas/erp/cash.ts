/*
 * Serves the routes for cash counts, the notices they can raise, and loans from lenders with their
 * settlement. Loans and counts live in the books of one company, while notices are kept in the
 * tenant's store across all companies, so the notice routes take no company_id. A count compares
 * the counted amount with the books and may return an alert. Notices are then listed and marked as
 * read, one by one or all together.
 */
import { z } from 'zod';
import { today } from '../../../common/values/days';
import { day } from '../../core/fields';
import { groupBy } from '../../core/groupBy';
import { openBooks } from '../../erp/books';
import { countCash, noticeOf, notices } from '../../erp/cash';
import { companies } from '../../erp/companies';
import { repayLender } from '../../erp/entries';
import { forCompany, id, inCompany, nonEmptyText } from '../../erp/fields';
import { lenderLoanOf, lenderLoans } from '../../erp/loans';
import { moneyField, moneyText, sum } from '../../erp/money';
import { partyName } from '../../erp/parties';
import type { Tenant } from '../../erp/tenants';
import { erp } from '../../services';

/** Cash counts, notices about them, and loans that covered a shortfall. */

/** Notices of all companies. Opening the books first creates their sample notices. */
function noticesOf({ store }: Tenant) {
  for (const company of store.get(companies)) openBooks(store, company.id);
  // This is the stored list itself, so setting read on one of its notices is enough to save the
  // change.
  return store.get(notices);
}

export default [
  erp.get(
    '/cash-integrity/loans',
    { permission: 'report.view', query: { ...inCompany, status: z.enum(['open', 'settled']) } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      // A loan is open as long as settled_on is null. Comparing the two booleans covers both
      // choices: "open" keeps loans without a date, "settled" keeps those with one.
      const matching = books
        .get(lenderLoans)
        .filter(({ settled_on }) => (settled_on === null) === (query.status === 'open'));
      // A loan is owed in full until it is settled and then not at all; there are no partial
      // amounts. With the status "settled", every lender's total is therefore 0.
      const outstanding = ({ principal, settled_on }: (typeof matching)[number]) =>
        settled_on ? 0 : principal;
      return {
        by_lender: [...groupBy(matching, ({ lender_party_id }) => lender_party_id)].map(([party, loans]) => ({
          lender_party_id: party,
          lender_name: partyName(books, party),
          total_outstanding: moneyText(sum(loans.map(outstanding))),
          loan_ids: loans.map((loan) => loan.id),
        })),
        loans: matching.map((loan) => ({
          id: loan.id,
          lender_party_id: loan.lender_party_id,
          lender_name: partyName(books, loan.lender_party_id),
          taken_on: loan.taken_on,
          principal: moneyText(loan.principal),
          outstanding: moneyText(outstanding(loan)),
        })),
      };
    },
  ),

  erp.post(
    '/cash-integrity/loans/:id/settle',
    { permission: 'entry.post', body: { ...forCompany, money_account_id: id } },
    ({ booksOf, user, id: loanId, body }) => {
      const books = booksOf(body.company_id);
      // The repayment is dated today and the client can't choose another day. The loan is looked
      // up in the books of the given company.
      repayLender(books, lenderLoanOf(books, loanId), body.money_account_id, today(), { user });
    },
  ),

  erp.post(
    '/cash-integrity/cash-counts',
    {
      permission: 'cash.count',
      body: {
        ...forCompany,
        account_id: id,
        counted_amount: moneyField,
        count_date: day.optional(),
        note: nonEmptyText.optional(),
      },
    },
    ({ booksOf, body: { company_id, count_date, ...body } }) => {
      // A count without a date is taken as today's. The other fields are passed on as sent.
      const { count, difference, alert } = countCash(booksOf(company_id), {
        ...body,
        count_date: count_date ?? today(),
      });
      // The alert key appears only if the count raised one, because spreading an undefined value
      // adds nothing. Of the alert, just the id and kind are sent.
      return {
        difference: moneyText(difference),
        cash_count: {
          ...count,
          book_amount: moneyText(count.book_amount),
          counted_amount: moneyText(count.counted_amount),
        },
        ...(alert && { alert: { id: alert.id, kind: alert.kind } }),
      };
    },
  ),

  erp.get(
    '/cash-integrity/notifications',
    { query: { unread: z.literal('1').optional() } },
    ({ tenant, query }) =>
      noticesOf(tenant)
        .filter(({ read }) => !read || !query.unread)
        .map(({ read: _, ...notice }) => notice),
  ),

  erp.post('/cash-integrity/notifications/:id/read', {}, ({ tenant, id: noticeId }) => {
    // Looks in the store directly, without opening the books of every company first. Marking a
    // notice that is read already changes nothing.
    noticeOf(tenant.store, noticeId).read = true;
  }),

  erp.post('/cash-integrity/notifications/mark-all-read', {}, ({ tenant }) => {
    // The filter makes a separate list before any flag changes, so the number returned is that of
    // the notices newly marked: with 3 unread out of 5, it is 3, and a second call returns 0.
    const unread = noticesOf(tenant).filter(({ read }) => !read);
    for (const notice of unread) notice.read = true;
    return { updated: unread.length };
  }),
];
