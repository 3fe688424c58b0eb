/*
 * Reads and changes accounts and categories, and helps to name and classify them. The two list
 * functions serve the cached queries and also the changes: a new record is looked for in the list
 * by the values sent, and a category edit is compared with the record found there. The helpers at
 * the end work on records that are already loaded and send nothing.
 */
import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import type { Edit } from '../../../common/office/calls/mergeEdit';
import { containsValues } from '../../../common/values/containsValues';
import { changedFields } from '../changedFields';
import { companyQueryString, withCompanyId } from '../company';
import { get, patch, post } from '../request';

/** The chart of accounts, and the categories of income and expenses. */

export const ACCOUNT_TYPES = ['asset', 'liability', 'equity', 'income', 'expense', 'off_balance'] as const;
/**
 * Derived from the array, so a type added there is allowed here too.
 */
export type AccountType = (typeof ACCOUNT_TYPES)[number];

export const ACCOUNT_KINDS = [
  'ledger',
  'cash',
  'bank',
  'card',
  'mobile_money',
  'party_wallet',
  'salary_personal',
  'owner_personal',
  'loan_payable',
  'accum_depreciation',
  'ico_due_from',
  'ico_due_to',
] as const;
export type AccountKind = (typeof ACCOUNT_KINDS)[number];

/**
 * Kinds that count as money even where `is_money` is false. The set holds plain strings, so the
 * compiler doesn't check them against `AccountKind`; a renamed kind must be changed here by hand.
 */
const MONEY_ACCOUNT_KINDS: ReadonlySet<string> = new Set(['cash', 'bank', 'card', 'mobile_money']);

export interface Account {
  id: number;
  code: string;
  name: string;
  name_bn: string | null;
  acct_type: AccountType;
  kind: AccountKind;
  parent: number | null;
  currency_code: string | null;
  active: boolean;
  is_money: boolean;
  is_control: boolean;
  is_system: boolean;
  cached_balance: string;
}

/** Two levels: a parent has no parent itself. */
export interface Category {
  id: number;
  kind: 'income' | 'expense';
  /**
   * Null on the upper level.
   */
  parent: number | null;
  name: string;
  name_bn: string | null;
  sort_order: number;
  /** Expenses filed under it may be registered as fixed assets. */
  is_asset_khat: boolean;
  active: boolean;
}

export const listAccounts = () => get<Account[]>(`/coa/accounts${companyQueryString()}`);
export const listCategories = () => get<Category[]>(`/coa/categories${companyQueryString()}`);

export const chartQueries = {
  accounts: () => queryOptions({ queryKey: ['accounts'], queryFn: listAccounts }),
  categories: () => queryOptions({ queryKey: ['categories'], queryFn: listCategories }),
};

interface NewAccount {
  code: string;
  name: string;
  name_bn: string;
  acct_type: AccountType;
  kind: AccountKind;
  currency_code: string | null;
}
type CategoryFields = Pick<Category, 'name' | 'sort_order' | 'is_asset_khat'> & { name_bn: string };
/**
 * Takes the field types from `Category`, so `name_bn` may be null again, unlike in
 * `CategoryFields`. `kind` and `parent` are not among the editable fields.
 */
type CategoryEdit = Pick<Category, keyof CategoryFields | 'active'>;

const touchedByCategory = () => [['categories']];

export const chartChanges = {
  createAccount: defineChange({
    // The fields have the same names in the request and in `Account`, so the retry check can
    // compare them directly.
    send: (account: NewAccount): Promise<unknown> => post('/coa/accounts', withCompanyId(account)),
    invalidates: () => [['accounts']],
    retry: newIn(listAccounts, containsValues),
  }),
  createCategory: defineChange({
    // The parent is sent as `parent_id` but read back as `parent`. The retry check therefore
    // compares it separately; for an upper category both are null.
    send: (category: CategoryFields & { kind: Category['kind']; parent_id: number | null }) =>
      post<Category>('/coa/categories', withCompanyId(category)),
    invalidates: touchedByCategory,
    retry: newIn(
      listCategories,
      (category, { parent_id, ...sent }) => category.parent === parent_id && containsValues(category, sent),
    ),
  }),
  updateCategory: defineChange({
    async send({ id, ...edit }: Edit<Partial<CategoryEdit>>): Promise<unknown> {
      // Gives `undefined` if the category is no longer in the list.
      const read = async () => (await listCategories()).find((category) => category.id === id);
      return patch(`/coa/categories/${id}`, withCompanyId(await changedFields(edit, read)));
    },
    invalidates: touchedByCategory,
    retry: 'idempotent',
  }),
  /** Adds the categories and accounts of a small business; existing ones stay unchanged. */
  importCoaTemplate: defineChange({
    send: () =>
      post<{ created_categories: string[]; created_accounts: string[] }>(
        '/coa/templates/import',
        withCompanyId({ template_id: 'bd_small_business' }),
      ),
    invalidates: () => [['categories'], ['accounts']],
    retry: 'idempotent',
  }),
};

/**
 * Accounts and categories both fit. A Bengali name that is absent, null or only blanks gives way
 * to `name`, since `'  '` trims to an empty string.
 */
interface NamedRecord {
  name: string;
  name_bn?: string | null;
}
/** The Bengali name where there is one. */
export const preferredName = ({ name, name_bn }: NamedRecord): string => name_bn?.trim() || name;
/** For example 1000 — Cash. */
export const accountLabel = (account: NamedRecord & { code: string }): string =>
  `${account.code} — ${preferredName(account)}`;
/** The books are kept in taka. */
export const isForeignCurrency = (code: string | null) => Boolean(code) && code !== 'BDT';
/** Default account for payments: the bank. */
export const DEFAULT_ACCOUNT_CODE = '1100';
/**
 * Either sign is enough: a `bank` account with `is_money` false counts, and so does a `ledger`
 * account with `is_money` true.
 */
export const isMoneyAccount = ({ is_money, kind }: Pick<Account, 'is_money' | 'kind'>): boolean =>
  is_money || MONEY_ACCOUNT_KINDS.has(kind);
