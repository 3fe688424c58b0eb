import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../common/calls/retry';
import { defineChange } from '../../common/office/calls/defineChange';
import type { Edit } from '../../common/office/calls/mergeEdit';
import { searchTerm, whenSet, zeroWhenOff } from '../../common/office/calls/query';
import { containsValues } from '../../common/values/containsValues';
import { changedFields } from './changedFields';
import { companyQueryString, type DateRange, rangeParameters, withCompanyId } from './company';
import { get, patch, post } from './request';

/** Customers, vendors, employees, owners and lenders in one register; one party may be several of them. */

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
  credit_limit: string | null;
  credit_hold: boolean;
  /** False once it is archived. */
  active: boolean;
  bkash_number: string | null;
  nagad_number: string | null;
  rocket_number: string | null;
  wht_tax_code: string | null;
}

/** A party on the page of all parties. */
export interface RegisteredParty extends Party {
  isOverdue: boolean;
}

export interface PartyBankAccount {
  id: number;
  beneficiary_name: string;
  bank_name: string;
  branch_name: string | null;
  account_number: string;
  /** Nine digits. */
  routing_number: string;
  is_default: boolean;
  active: boolean;
}

export interface PartyWallet {
  wallet_code: string;
  balance: string;
  they_owe: string;
  we_owe: string;
  owner_personal: string;
  red_badge: boolean;
}

export interface PartyHistoryLine {
  journal_line_id: number;
  entry_date: string;
  account_code: string;
  account_kind: string;
  debit: string;
  credit: string;
  memo: string | null;
}

interface PartyFilter {
  q?: string | undefined;
  /** Only archived parties. */
  archived?: boolean | undefined;
}
interface HistoryFilter extends DateRange {
  view?: 'money_owner' | 'entrant' | undefined;
}

const path = (id: number) => `/org/parties/${id}`;

export const listParties = ({ q, archived = false }: PartyFilter = {}) =>
  get<{ results: Party[]; red_badge_party_ids: number[] }>(
    `/org/parties${companyQueryString({ q: searchTerm(q), active: zeroWhenOff(!archived) })}`,
  );
export const getParty = (id: number) => get<Party>(path(id));
export const listPartyBankAccounts = (id: number) =>
  get<{ results: PartyBankAccount[] }>(`${path(id)}/bank-accounts`).then(({ results }) => results);
export const getPartyWallet = (id: number) => get<PartyWallet>(`${path(id)}/wallet${companyQueryString()}`);
export const getPartyHistory = (id: number, { view, ...range }: HistoryFilter = {}) =>
  get<{ lines: PartyHistoryLine[] }>(
    `${path(id)}/history${companyQueryString({ view: whenSet(view), ...rangeParameters(range) })}`,
  );

/** Minimum length of a search term. */
export const MIN_SEARCH_LENGTH = 2;
const filterOf = ({ q = '', archived }: PartyFilter): PartyFilter => ({
  q: q.trim().length >= MIN_SEARCH_LENGTH ? q.trim() : undefined,
  archived,
});

const hasAccount = (accounts: readonly PartyBankAccount[] = []) => accounts.some(({ active }) => active);

export const partyQueries = {
  list: ({ q, archived }: PartyFilter = {}) => {
    const filter = filterOf({ q, archived });
    return queryOptions({ queryKey: ['parties', filter], queryFn: () => listParties(filter) });
  },
  /** The same for the page of all parties, including whether each is overdue. */
  register: ({ q, archived }: PartyFilter = {}) => {
    const filter = filterOf({ q, archived });
    return queryOptions({
      queryKey: ['parties', 'register', filter],
      queryFn: async (): Promise<RegisteredParty[]> => {
        const { results, red_badge_party_ids } = await listParties(filter);
        const flagged = new Set(red_badge_party_ids);
        return results.map((party) => ({ ...party, isOverdue: flagged.has(party.id) }));
      },
    });
  },
  detail: (id: number) => queryOptions({ queryKey: ['party', id], queryFn: () => getParty(id) }),
  bankAccounts: (id: number) =>
    queryOptions({ queryKey: ['party-banks', id], queryFn: () => listPartyBankAccounts(id) }),
  /** The first vendor without a bank account for transfers. Loads the accounts one vendor at a time. */
  missingBankAccount: (vendorIds: readonly number[]) =>
    queryOptions({
      queryKey: ['party-banks', 'check', vendorIds.join()],
      queryFn: async ({ client }): Promise<{ missing?: number }> => {
        for (const id of vendorIds) {
          const accounts = await client.fetchQuery({
            ...partyQueries.bankAccounts(id),
            // Always refetched if there was no account: it may have been added in another tab.
            staleTime: ({ state }) => (hasAccount(state.data) ? 60_000 : 0),
          });
          if (!hasAccount(accounts)) return { missing: id };
        }
        return {};
      },
      enabled: vendorIds.length > 0,
    }),
  wallet: (id: number) =>
    queryOptions({
      queryKey: ['report', 'party-wallet', id],
      queryFn: () => getPartyWallet(id),
      // Several components of a row use it, and they don't all mount at the same time.
      staleTime: 5_000,
    }),
  history: (id: number, filter: HistoryFilter = {}) =>
    queryOptions({
      queryKey: ['report', 'party-history', id, filter],
      queryFn: async () => {
        const { lines } = await getPartyHistory(id, filter);
        return lines.map((line) => ({ ...line, id: line.journal_line_id }));
      },
    }),
};

export type PartyFields = Pick<
  Party,
  'name' | 'phone' | 'email' | 'tax_id' | 'payment_terms_days' | 'credit_limit' | 'credit_hold' | 'roles'
>;
type PayoutFields = Pick<Party, 'bkash_number' | 'nagad_number' | 'rocket_number' | 'wht_tax_code'>;
type BankAccountFields = Omit<PartyBankAccount, 'id' | 'active'>;

const touchedByParty = () => [['parties'], ['party']];
const setActive = (active: boolean) =>
  defineChange({
    send: (id: number): Promise<unknown> => patch(path(id), withCompanyId({ active })),
    invalidates: touchedByParty,
    retry: 'idempotent',
  });

export const partyChanges = {
  createParty: defineChange({
    send: (party: PartyFields) => post<Party>('/org/parties', withCompanyId(party)),
    invalidates: touchedByParty,
    retry: newIn(async ({ name }) => (await listParties({ q: name })).results, containsValues),
  }),
  updateParty: defineChange({
    send: async ({ id, ...edit }: Edit<Partial<PartyFields & PayoutFields>>): Promise<unknown> =>
      patch(path(id), withCompanyId(await changedFields(edit, () => getParty(id)))),
    invalidates: touchedByParty,
    retry: 'idempotent',
  }),
  archiveParty: setActive(false),
  restoreParty: setActive(true),
  createPartyBankAccount: defineChange({
    send: ({ partyId, ...account }: BankAccountFields & { partyId: number }): Promise<unknown> =>
      post(`${path(partyId)}/bank-accounts`, account),
    invalidates: ({ partyId }) => [['party-banks', partyId]],
    retry: newIn(({ partyId }) => listPartyBankAccounts(partyId), containsValues),
  }),
  updatePartyBankAccount: defineChange({
    send: ({
      partyId,
      id,
      ...changes
    }: Partial<BankAccountFields> & { partyId: number; id: number; active?: boolean }): Promise<unknown> =>
      patch(`${path(partyId)}/bank-accounts/${id}`, withCompanyId(changes)),
    invalidates: ({ partyId }) => [['party-banks', partyId]],
    retry: 'idempotent',
  }),
};

/** For comparing names regardless of case and white space. */
export const normalizePartyName = (name: string) => name.trim().toLowerCase().replace(/\s+/g, ' ');
