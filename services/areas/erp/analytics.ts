import { z } from 'zod';
import { addDays, monthStart, today } from '../../../common/values/days';
import { day, int } from '../../core/fields';
import type { Store } from '../../core/store';
import { type Account, accountFor, accounts } from '../../erp/accounts';
import { payables } from '../../erp/bills';
import { preferredName } from '../../erp/categories';
import { agingOf, type Due, daysOverdue, overdueFirst } from '../../erp/documents';
import { entries } from '../../erp/entries';
import { inCompany, range } from '../../erp/fields';
import { receivables } from '../../erp/invoices';
import { balanceOn, journal, linesWithin } from '../../erp/journal';
import { moneyText, sum } from '../../erp/money';
import { linesOfParty, PARTY_ACCOUNTS, partyName, partyOf } from '../../erp/parties';
import { resultsByCategory, totalsOfResults } from '../../erp/reports';
import { chartOf } from '../../erp/starterChart';
import { erp } from '../../services';

/** Key figures of the company, and of a single party. */

const permission = 'analytics.view';
const TOP = 5;

/** Accounts that hold money: the company's own, and wallets that parties hold for it. */
const holdsMoney = ({ is_money, kind, active }: Account) => active && (is_money || kind === 'party_wallet');

function cashPosition(books: Store, asOf: string) {
  const moneyAccounts = chartOf(books)
    .filter(holdsMoney)
    .map((account) => ({ account, balance: balanceOn(books.get(journal).ofAccount(account.id), asOf) }));
  return {
    total: moneyText(
      sum(moneyAccounts.filter(({ account }) => account.is_money).map(({ balance }) => balance)),
    ),
    accounts: moneyAccounts.map(({ account, balance }) => ({
      account_id: account.id,
      name: preferredName(account),
      code: account.code,
      kind: account.kind,
      balance: moneyText(balance),
    })),
  };
}

function dueSummary(books: Store, dues: readonly Due[], asOf: string) {
  const { grand_total, bucket_totals } = agingOf(books, dues, asOf);
  return { total: grand_total, bucket_totals };
}

const topOverdue = (books: Store, dues: readonly Due[], asOf: string) =>
  overdueFirst(dues, asOf)
    .slice(0, TOP)
    .map((due) => ({
      party_id: due.party_id,
      party_name: partyName(books, due.party_id),
      id: due.id,
      doc_no: due.doc_no,
      days_overdue: daysOverdue(due, asOf),
      amount_due: moneyText(due.amount),
    }));

export default [
  erp.get(
    '/analytics/cfo-dashboard',
    { permission, query: { ...inCompany, as_of: day.optional() } },
    ({ booksOf, query }) => {
      const books = booksOf(query.company_id);
      const as_of = query.as_of ?? today();
      const month = { date_from: monthStart(as_of), date_to: as_of };
      const [ar, ap] = [receivables(books, as_of), payables(books, as_of)];
      return {
        as_of,
        cash_position: cashPosition(books, as_of),
        pnl_this_month: {
          ...month,
          net_income: moneyText(totalsOfResults(resultsByCategory(books, month)).net),
        },
        ar: dueSummary(books, ar, as_of),
        ap: dueSummary(books, ap, as_of),
        top_overdue: {
          ar: topOverdue(books, ar, as_of).map(({ id: invoice_id, ...due }) => ({ invoice_id, ...due })),
          ap: topOverdue(books, ap, as_of).map(({ id: bill_id, ...due }) => ({ bill_id, ...due })),
        },
      };
    },
  ),

  erp.get(
    '/analytics/parties/:id/dashboard/',
    {
      query: {
        ...inCompany,
        ...range,
        category_id: int.optional(),
        etype: z.enum(['income', 'expense', 'transfer', 'loan_in', 'loan_out']).optional(),
      },
    },
    ({ booksOf, id, query }) => {
      const books = booksOf(query.company_id);
      partyOf(books, id);
      const { date_from, date_to, category_id, etype } = query;
      const lines = linesOfParty(books, id).filter(
        (line) =>
          (category_id === undefined || line.category_id === category_id) &&
          (!etype ||
            (line.entry.source_type === 'entry' &&
              books.get(entries)[(line.entry.source_id ?? 0) - 1]?.etype === etype)),
      );
      const linesInRange = linesWithin(lines, date_from, date_to);
      const debit = sum(linesInRange.map(({ amount }) => Math.max(0, amount)));
      const credit = sum(linesInRange.map(({ amount }) => Math.max(0, -amount)));
      const balances = (accountId: number) => {
        const accountLines = lines.filter(({ account_id }) => account_id === accountId);
        return {
          opening_balance: moneyText(date_from ? balanceOn(accountLines, addDays(date_from, -1)) : 0),
          closing_balance: moneyText(balanceOn(accountLines, date_to)),
        };
      };
      const accountIds = new Set(lines.map(({ account_id }) => account_id));
      const partyAccounts = accountIds.size > 0 ? Object.entries(PARTY_ACCOUNTS) : [];
      return {
        date_from: date_from ?? '',
        date_to: date_to ?? '',
        summary: {
          line_count: linesInRange.length,
          debit_total: moneyText(debit),
          credit_total: moneyText(credit),
          net: moneyText(debit - credit),
        },
        balances: Object.fromEntries(
          partyAccounts
            .map(([name, purpose]) => [name, accountFor(books, purpose)] as const)
            .filter(([, account]) => accountIds.has(account.id))
            .map(([name, account]) => [name, { account_code: account.code, ...balances(account.id) }]),
        ),
        accounts: [...accountIds].map((accountId) => ({
          account_id: accountId,
          account_code: books.get(accounts).get(accountId)?.code ?? '',
          account_kind: books.get(accounts).get(accountId)?.kind ?? 'ledger',
          ...balances(accountId),
        })),
      };
    },
  ),
];
