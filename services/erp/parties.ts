import { today } from '../../common/values/days';
import { notFound } from '../core/refusal';
import { type Store, table } from '../core/store';
import { type AccountPurpose, accountFor, accounts } from './accounts';
import { balanceOn, type JournalLine, journal } from './journal';
import { type Money, sum } from './money';

export const PARTY_ROLES = ['customer', 'vendor', 'employee', 'owner', 'lender'] as const;
export type PartyRole = (typeof PARTY_ROLES)[number];

export interface Party {
  id: number;
  name: string;
  phone: string | null;
  email: string | null;
  tax_id: string | null;
  roles: PartyRole[];
  payment_terms_days: number | null;
  credit_limit: Money | null;
  credit_hold: boolean;
  active: boolean;
  bkash_number: string | null;
  nagad_number: string | null;
  rocket_number: string | null;
  wht_tax_code: string | null;
}

export interface PartyBankAccount {
  id: number;
  party_id: number;
  beneficiary_name: string;
  bank_name: string;
  branch_name: string | null;
  account_number: string;
  routing_number: string;
  is_default: boolean;
  active: boolean;
}

/** A company's parties, by id. Ids are unique within the tenant, so the company isn't needed to find one. */
export const parties = table(() => new Map<number, Party>());
export const partyBankAccounts = table((): PartyBankAccount[] => []);

/** The bank account to which bank files pay a party. */
export function bankAccountOf(books: Store, partyId: number): PartyBankAccount | undefined {
  const activeAccounts = books
    .get(partyBankAccounts)
    .filter(({ party_id, active }) => party_id === partyId && active);
  return activeAccounts.find(({ is_default }) => is_default) ?? activeAccounts[0];
}

export function addParty(books: Store, fields: Partial<Party> & Pick<Party, 'name'>): Party {
  const party: Party = {
    id: (books.platform ?? books).next('party'),
    phone: null,
    email: null,
    tax_id: null,
    roles: [],
    payment_terms_days: null,
    credit_limit: null,
    credit_hold: false,
    active: true,
    bkash_number: null,
    nagad_number: null,
    rocket_number: null,
    wht_tax_code: null,
    ...fields,
  };
  books.get(parties).set(party.id, party);
  return party;
}

export function partyOf(books: Store, id: number): Party {
  const party = books.get(parties).get(id);
  if (!party) throw notFound('Party');
  return party;
}

export const partyName = (books: Store, id: number | null): string =>
  (id !== null && books.get(parties).get(id)?.name) || '';

/** Purposes of the accounts for balances with a party, by the names used in the API. */
export const PARTY_ACCOUNTS = {
  customer: 'receivable',
  vendor: 'payable',
  party_wallet: 'party_wallet',
  loan_payable: 'lender_loans',
  owner_personal: 'owner_personal',
  salary_personal: 'salary_personal',
  advance: 'advances',
} as const satisfies Record<string, AccountPurpose>;

/** Balances from trading with a party: receivables, payables, and money that the party holds. */
const TRADING: readonly string[] = ['customer', 'vendor', 'party_wallet'];

/** Index of journal lines by party. */
const byParty = table(() => ({ read: 0, lines: new Map<number, JournalLine[]>() }));

export function linesOfParty(books: Store, partyId: number): readonly JournalLine[] {
  const index = books.get(byParty);
  const all = books.get(journal).lines;
  for (; index.read < all.length; index.read++) {
    const line = all[index.read] as JournalLine;
    if (line.party_id === null) continue;
    const existing = index.lines.get(line.party_id);
    if (existing) existing.push(line);
    else index.lines.set(line.party_id, [line]);
  }
  return index.lines.get(partyId) ?? [];
}

export function walletOf(books: Store, partyId: number) {
  const lines = books.get(accounts).size > 0 ? linesOfParty(books, partyId) : [];
  const balanceFor = (purpose: AccountPurpose) => {
    if (lines.length === 0) return 0;
    const { id } = accountFor(books, purpose);
    // Lines with a future date aren't due yet.
    return balanceOn(
      lines.filter(({ account_id }) => account_id === id),
      today(),
    );
  };
  const balances = Object.entries(PARTY_ACCOUNTS).map(
    ([name, purpose]) => [name, balanceFor(purpose)] as const,
  );
  const byName = Object.fromEntries(balances) as Record<keyof typeof PARTY_ACCOUNTS, Money>;
  return {
    balance: sum(balances.filter(([name]) => TRADING.includes(name)).map(([, amount]) => amount)),
    we_owe: -byName.loan_payable,
    they_owe: byName.owner_personal + byName.salary_personal,
    owner_personal: byName.owner_personal,
    on_wallet: byName.party_wallet,
  };
}
