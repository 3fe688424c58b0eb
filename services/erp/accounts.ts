import { Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { badFields } from './refusals';

export const ACCOUNT_TYPES = ['asset', 'liability', 'equity', 'income', 'expense', 'off_balance'] as const;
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

export type AccountType = (typeof ACCOUNT_TYPES)[number];
export type AccountKind = (typeof ACCOUNT_KINDS)[number];

/** What automatic postings use an account for. */
export type AccountPurpose =
  | 'receivable'
  | 'payable'
  | 'inventory'
  | 'input_tax'
  | 'output_tax'
  | 'withheld_tax'
  | 'advances'
  | 'party_wallet'
  | 'owner_personal'
  | 'salary_personal'
  | 'lender_loans'
  | 'fixed_assets'
  | 'depreciated'
  | 'depreciation'
  | 'disposal'
  | 'loans_taken'
  | 'loans_given'
  | 'accrued_interest'
  | 'interest_expense'
  | 'interest_income'
  | 'lease_assets'
  | 'lease_liability'
  | 'deferred_revenue'
  | 'due_from_group'
  | 'due_to_group'
  | 'opening'
  | 'drawings'
  | 'retained'
  | 'current_year'
  | 'sales'
  | 'other_income'
  | 'cost_of_goods'
  | 'salaries'
  | 'bank_charges'
  | 'stock_differences'
  | 'bad_debts'
  | 'other_expense';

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
  purpose: AccountPurpose | null;
}

export const MONEY_KINDS: ReadonlySet<AccountKind> = new Set(['cash', 'bank', 'card', 'mobile_money']);

/** A company's chart of accounts, by id. */
export const accounts = table(() => new Map<number, Account>());

export function addAccount(
  books: Store,
  fields: Partial<Account> & Pick<Account, 'code' | 'name' | 'acct_type'>,
) {
  if (accountByCode(books, fields.code))
    throw badFields({ code: `There is an account ${fields.code} already.` });
  const kind = fields.kind ?? 'ledger';
  const account: Account = {
    id: books.next('account'),
    name_bn: null,
    kind,
    parent: null,
    currency_code: null,
    active: true,
    is_money: MONEY_KINDS.has(kind),
    is_control: false,
    is_system: false,
    purpose: null,
    ...fields,
  };
  books.get(accounts).set(account.id, account);
  return account;
}

export const accountByCode = (books: Store, code: string): Account | undefined =>
  [...books.get(accounts).values()].find((account) => account.code === code);

/** Finds the account of a request. Inactive ones are refused. */
export function accountOf(books: Store, id: number, field = 'account_id'): Account {
  const account = books.get(accounts).get(id);
  if (!account?.active) throw badFields({ [field]: 'Choose an account of this company.' });
  return account;
}

export function moneyAccountOf(books: Store, id: number, field = 'account_id'): Account {
  const account = accountOf(books, id, field);
  if (!account.is_money) throw badFields({ [field]: `${account.name} holds no money.` });
  return account;
}

const byPurpose = table(() => new Map<AccountPurpose, Account>());

/** The account for automatic postings with this purpose. */
export function accountFor(books: Store, purpose: AccountPurpose): Account {
  const cached = books.get(byPurpose).get(purpose);
  if (cached) return cached;
  const found = [...books.get(accounts).values()].find((account) => account.purpose === purpose);
  if (!found) {
    throw new Refusal(
      400,
      'This company has no account for that yet. Import the starter Chart of Accounts from the Categories page.',
    );
  }
  books.get(byPurpose).set(purpose, found);
  return found;
}

/** The default account for money of this kind. */
const defaultAccount =
  (kind: AccountKind) =>
  (books: Store): number => {
    const account = [...books.get(accounts).values()].find((one) => one.kind === kind && one.active);
    if (!account) throw new Refusal(400, `This company has no account of the kind ${kind} yet.`);
    return account.id;
  };
export const defaultCashAccount = defaultAccount('cash');
export const defaultBankAccount = defaultAccount('bank');
export const defaultMobileMoneyAccount = defaultAccount('mobile_money');
