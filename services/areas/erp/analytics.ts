import { z } from 'zod';
import { addDays, monthStart, today } from '../../../common/values/days';
import { day, int } from '../../core/fields';
import type { Store } from '../../core/store';
import { type Account, accountFor, accounts } from '../../erp/accounts';
import { payables } from '../../erp/bills';
import { preferredName } from '../../erp/categories';
import { agingOf, type Due, daysOverdue, overdue } from '../../erp/documents';
import { entries } from '../../erp/entries';
import { inCompany, range } from '../../erp/fields';
import { receivables } from '../../erp/invoices';
import { balanceOn, journal, linesWithin } from '../../erp/journal';
import { moneyText, sum } from '../../erp/money';
import { linesOfParty, PARTY_ACCOUNTS, partyName, partyOf } from '../../erp/parties';
import { results, totalsOfResults } from '../../erp/reports';
import { chartOf } from '../../erp/starterChart';
import { erp } from '../../services';

/** Key figures of the company, and of a single party. */

const right = 'analytics.view';
const TOP = 5;

/** Accounts that hold money: the company's own, and wallets that parties hold for it. */
const isMoneyPlace = ({ is_money, kind, active }: Account) => active && (is_money || kind === 'party_wallet');

function cashPosition(books: Store, asOf: string) {
  const places = chartOf(books)
    .filter(isMoneyPlace)
    .map((account) => ({ account, balance: balanceOn(books.get(journal).ofAccount(account.id), asOf) }));
  return {
    total: moneyText(sum(places.filter(({ account }) => account.is_money).map(({ balance }) => balance))),
    accounts: places.map(({ account, balance }) => ({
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
  overdue(dues, asOf)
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
    { right, query: { ...inCompany, as_of: day.optional() } },
    ({ books, query }) => {
      const own = books(query.company_id);
      const as_of = query.as_of ?? today();
      const month = { date_from: monthStart(as_of), date_to: as_of };
      const [ar, ap] = [receivables(own, as_of), payables(own, as_of)];
      return {
        as_of,
        cash_position: cashPosition(own, as_of),
        pnl_this_month: { ...month, net_income: moneyText(totalsOfResults(results(own, month)).net) },
        ar: dueSummary(own, ar, as_of),
        ap: dueSummary(own, ap, as_of),
        top_overdue: {
          ar: topOverdue(own, ar, as_of).map(({ id: invoice_id, ...due }) => ({ invoice_id, ...due })),
          ap: topOverdue(own, ap, as_of).map(({ id: bill_id, ...due }) => ({ bill_id, ...due })),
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
    ({ books, id, query }) => {
      const own = books(query.company_id);
      partyOf(own, id);
      const { date_from, date_to, category_id, etype } = query;
      const lines = linesOfParty(own, id).filter(
        (line) =>
          (category_id === undefined || line.category_id === category_id) &&
          (!etype ||
            (line.entry.source_type === 'entry' &&
              own.get(entries)[(line.entry.source_id ?? 0) - 1]?.etype === etype)),
      );
      const counted = linesWithin(lines, date_from, date_to);
      const debit = sum(counted.map(({ amount }) => Math.max(0, amount)));
      const credit = sum(counted.map(({ amount }) => Math.max(0, -amount)));
      const balances = (accountId: number) => {
        const ofAccount = lines.filter(({ account_id }) => account_id === accountId);
        return {
          opening_balance: moneyText(date_from ? balanceOn(ofAccount, addDays(date_from, -1)) : 0),
          closing_balance: moneyText(balanceOn(ofAccount, date_to)),
        };
      };
      const used = new Set(lines.map(({ account_id }) => account_id));
      const kept = used.size > 0 ? Object.entries(PARTY_ACCOUNTS) : [];
      return {
        date_from: date_from ?? '',
        date_to: date_to ?? '',
        summary: {
          line_count: counted.length,
          debit_total: moneyText(debit),
          credit_total: moneyText(credit),
          net: moneyText(debit - credit),
        },
        balances: Object.fromEntries(
          kept
            .map(([name, purpose]) => [name, accountFor(own, purpose)] as const)
            .filter(([, account]) => used.has(account.id))
            .map(([name, account]) => [name, { account_code: account.code, ...balances(account.id) }]),
        ),
        accounts: [...used].map((accountId) => ({
          account_id: accountId,
          account_code: own.get(accounts).get(accountId)?.code ?? '',
          account_kind: own.get(accounts).get(accountId)?.kind ?? 'ledger',
          ...balances(accountId),
        })),
      };
    },
  ),
];
