import { z } from 'zod';
import { today } from '../../../common/values/days';
import { text } from '../../core/fields';
import { notFound } from '../../core/refusal';
import type { Store } from '../../core/store';
import { accounts } from '../../erp/accounts';
import { payables } from '../../erp/bills';
import { findInTenant } from '../../erp/books';
import { companies } from '../../erp/companies';
import { forCompany, inCompany, nonEmptyText, range } from '../../erp/fields';
import { type JournalLine, linesWithin, sortByDate } from '../../erp/journal';
import { moneyField, moneyText } from '../../erp/money';
import {
  addParty,
  linesOfParty,
  PARTY_ROLES,
  type Party,
  parties,
  partyBankAccounts,
  partyOf,
  walletOf,
} from '../../erp/parties';
import { badFields, requireEmail } from '../../erp/refusals';
import { erp } from '../../services';

/** Parties that a company deals with, such as customers and vendors. */

const permission = 'party.manage';

const record = ({ credit_limit, ...party }: Party) => ({
  ...party,
  credit_limit: credit_limit === null ? null : moneyText(credit_limit),
});

/** Returns a test for parties with an overdue payable, or above their credit limit. */
function isFlaggedIn(books: Store): (partyId: number) => boolean {
  const day = today();
  const overdueParties = new Set(
    payables(books, day)
      .filter(({ due_date }) => due_date < day)
      .map(({ party_id }) => party_id),
  );
  return (id) => {
    const { balance, on_wallet } = walletOf(books, id);
    return balance < 0 && (overdueParties.has(id) || on_wallet < 0);
  };
}

const nullableText = z.string().min(1).nullable();
const partyFields = {
  name: nonEmptyText,
  phone: nullableText,
  email: nullableText,
  tax_id: nullableText,
  payment_terms_days: z.number().int().nonnegative().nullable(),
  credit_limit: moneyField.nullable(),
  credit_hold: z.boolean(),
  roles: z.array(z.enum(PARTY_ROLES)),
};

const bankFields = {
  beneficiary_name: nonEmptyText,
  bank_name: nonEmptyText,
  branch_name: nullableText,
  account_number: nonEmptyText,
  routing_number: z.string(),
  is_default: z.boolean(),
};

function requireRoutingNumber(routing?: string): void {
  if (routing !== undefined && !/^\d{9}$/.test(routing)) {
    throw badFields({ routing_number: 'The routing number has 9 digits.' });
  }
}

/** Journal lines of the party, or for `entrant` the money lines of the same entries. */
function historyLines(
  books: Store,
  partyId: number,
  view: 'money_owner' | 'entrant',
): readonly JournalLine[] {
  const partyLines = linesOfParty(books, partyId);
  if (view === 'money_owner') return partyLines;
  const entries = new Set(partyLines.map(({ entry }) => entry));
  return [...entries].flatMap(({ lines }) =>
    lines.filter(({ account_id }) => books.get(accounts).get(account_id)?.is_money),
  );
}

export default [
  erp.get(
    '/org/parties',
    {
      query: {
        q: text.optional(),
        company_id: inCompany.company_id.optional(),
        active: z.literal('0').optional(),
      },
    },
    ({ tenant, booksOf, query }) => {
      const company = query.company_id ?? tenant.store.get(companies)[0]?.id;
      if (company === undefined) throw notFound('Company');
      const books = booksOf(company);
      // Ignores case and repeated spaces.
      const normalize = (words: string | null | undefined) =>
        (words ?? '').normalize('NFC').toLowerCase().replace(/\s+/g, ' ');
      const q = normalize(query.q?.trim());
      const results = [...books.get(parties).values()]
        .filter(({ active }) => active !== (query.active === '0'))
        .filter((one) => [one.name, one.phone, one.email].some((field) => normalize(field).includes(q)));
      return {
        results: results.map(record),
        red_badge_party_ids: results.map(({ id }) => id).filter(isFlaggedIn(books)),
      };
    },
  ),

  erp.get('/org/parties/:id', {}, ({ id, ...caller }) => record(findInTenant(caller, parties, id).record)),

  erp.post(
    '/org/parties',
    { permission, body: { ...forCompany, ...partyFields } },
    ({ booksOf, body: { company_id, ...body } }) => {
      requireEmail(body.email);
      return record(addParty(booksOf(company_id), body));
    },
  ),

  erp.patch(
    '/org/parties/:id',
    {
      permission,
      body: z.strictObject({
        ...forCompany,
        ...z.object(partyFields).partial().shape,
        active: z.boolean().optional(),
        bkash_number: nullableText.optional(),
        nagad_number: nullableText.optional(),
        rocket_number: nullableText.optional(),
        wht_tax_code: nullableText.optional(),
      }),
    },
    ({ booksOf, id, body: { company_id, ...body } }) => {
      requireEmail(body.email);
      return record(Object.assign(partyOf(booksOf(company_id), id), body));
    },
  ),

  erp.get(
    '/org/parties/:id/bank-accounts',
    { query: { active: z.literal('0').optional() } },
    ({ id, query, ...caller }) => {
      const { books } = findInTenant(caller, parties, id);
      const results = books
        .get(partyBankAccounts)
        .filter(({ party_id, active }) => party_id === id && (active || query.active === '0'))
        .map(({ party_id: _, ...account }) => account);
      return { results };
    },
  ),

  erp.post('/org/parties/:id/bank-accounts', { permission, body: bankFields }, ({ id, body, ...caller }) => {
    requireRoutingNumber(body.routing_number);
    const { books } = findInTenant(caller, parties, id);
    const all = books.get(partyBankAccounts);
    if (body.is_default) for (const one of all) if (one.party_id === id) one.is_default = false;
    const account = {
      id: caller.tenant.store.next('party-bank-account'),
      party_id: id,
      active: true,
      ...body,
    };
    all.push(account);
    return account;
  }),

  erp.patch(
    '/org/parties/:id/bank-accounts/:account',
    {
      permission,
      body: z.strictObject({
        ...forCompany,
        ...z.object(bankFields).partial().shape,
        active: z.boolean().optional(),
      }),
    },
    ({ booksOf, id, params, body: { company_id, ...body } }) => {
      requireRoutingNumber(body.routing_number);
      const all = booksOf(company_id).get(partyBankAccounts);
      const account = all.find((one) => one.party_id === id && one.id === Number(params.account));
      if (!account) throw notFound('Bank account');
      if (body.is_default) for (const one of all) if (one.party_id === id) one.is_default = false;
      return Object.assign(account, body);
    },
  ),

  erp.get('/org/parties/:id/wallet', { query: inCompany }, ({ booksOf, id, query }) => {
    const books = booksOf(query.company_id);
    partyOf(books, id);
    const { balance, they_owe, we_owe, owner_personal } = walletOf(books, id);
    return {
      wallet_code: `PTW-${String(id).padStart(4, '0')}`,
      balance: moneyText(balance),
      they_owe: moneyText(they_owe),
      we_owe: moneyText(we_owe),
      owner_personal: moneyText(owner_personal),
      red_badge: isFlaggedIn(books)(id),
    };
  }),

  erp.get(
    '/org/parties/:id/history',
    { query: { ...inCompany, view: z.enum(['money_owner', 'entrant']).optional(), ...range } },
    ({ booksOf, id, query }) => {
      const books = booksOf(query.company_id);
      partyOf(books, id);
      const lines = linesWithin(
        historyLines(books, id, query.view ?? 'money_owner'),
        query.date_from,
        query.date_to,
      );
      return {
        lines: sortByDate(lines)
          .reverse()
          .map((line) => {
            const account = books.get(accounts).get(line.account_id);
            return {
              journal_line_id: line.id,
              entry_date: line.entry.date,
              account_code: account?.code ?? '',
              account_kind: account?.kind ?? 'ledger',
              debit: moneyText(Math.max(0, line.amount)),
              credit: moneyText(Math.max(0, -line.amount)),
              memo: line.memo,
            };
          }),
      };
    },
  ),
];
