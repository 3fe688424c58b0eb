import type { Store } from '../core/store';
import { type Account, type AccountPurpose, accountByCode, accounts, addAccount } from './accounts';
import { addCategory, type Category, categories } from './categories';

/** Default chart of accounts and categories for a small business. */

type Row = [code: string, name: string, name_bn: string, more?: Partial<Account>];

const control = { is_control: true, is_system: true };
const systemAccount = (purpose: AccountPurpose): Partial<Account> => ({ purpose, is_system: true });

const ACCOUNTS: Record<'asset' | 'liability' | 'equity' | 'income' | 'expense' | 'off_balance', Row[]> = {
  asset: [
    ['1000', 'Cash in Hand', 'হাতে নগদ', { kind: 'cash', is_system: true }],
    ['1100', 'City Bank — Current', 'সিটি ব্যাংক চলতি হিসাব', { kind: 'bank' }],
    ['1200', 'Accounts Receivable', 'গ্রাহকের কাছে পাওনা', { purpose: 'receivable', ...control }],
    ['1300', 'Inventory', 'মজুদ পণ্য', { purpose: 'inventory', ...control }],
    ['1350', 'VAT on Purchases', 'ক্রয়ের ভ্যাট', systemAccount('input_tax')],
    ['1400', 'Advances to Employees', 'কর্মীদের অগ্রিম', systemAccount('advances')],
    ['1410', 'Party Wallets', 'পার্টি ওয়ালেট', { ...systemAccount('party_wallet'), kind: 'party_wallet' }],
    [
      '1420',
      'Owner’s Personal',
      'মালিকের ব্যক্তিগত',
      { ...systemAccount('owner_personal'), kind: 'owner_personal' },
    ],
    [
      '1430',
      'Salary Personal',
      'বেতন থেকে কাটা হবে',
      { ...systemAccount('salary_personal'), kind: 'salary_personal' },
    ],
    ['1500', 'Shop Equipment', 'দোকানের সরঞ্জাম', systemAccount('fixed_assets')],
    [
      '1510',
      'Accumulated Depreciation',
      'সঞ্চিত অবচয়',
      { ...systemAccount('depreciated'), kind: 'accum_depreciation' },
    ],
    ['1520', 'Right-of-Use Assets', 'ইজারা সম্পদ', systemAccount('lease_assets')],
    [
      '1600',
      'Due from Group Companies',
      'গ্রুপ থেকে পাওনা',
      { ...systemAccount('due_from_group'), kind: 'ico_due_from' },
    ],
    ['1700', 'Loans Given', 'প্রদত্ত ঋণ', systemAccount('loans_given')],
  ],
  liability: [
    ['2000', 'Accounts Payable', 'সরবরাহকারীর পাওনা', { purpose: 'payable', ...control }],
    ['2100', 'VAT Payable', 'প্রদেয় ভ্যাট', systemAccount('output_tax')],
    ['2110', 'Withheld Tax Payable', 'কর্তিত কর', systemAccount('withheld_tax')],
    ['2200', 'Loans from Lenders', 'ধার', { ...systemAccount('lender_loans'), kind: 'loan_payable' }],
    ['2250', 'Bank Loans', 'ব্যাংক ঋণ', systemAccount('loans_taken')],
    ['2260', 'Accrued Interest', 'বকেয়া সুদ', systemAccount('accrued_interest')],
    ['2400', 'Lease Liability', 'ইজারা দায়', systemAccount('lease_liability')],
    ['2500', 'Deferred Revenue', 'অগ্রিম আয়', systemAccount('deferred_revenue')],
    ['2600', 'Due to Group Companies', 'গ্রুপের পাওনা', { ...systemAccount('due_to_group'), kind: 'ico_due_to' }],
  ],
  equity: [
    ['3000', 'Opening Balance Equity', 'প্রারম্ভিক মূলধন', systemAccount('opening')],
    ['3200', 'Drawings', 'উত্তোলন', systemAccount('drawings')],
    ['3900', 'Retained Earnings', 'সঞ্চিত মুনাফা', systemAccount('retained')],
    ['3950', 'Current Year Earnings', 'চলতি বছরের মুনাফা', systemAccount('current_year')],
  ],
  income: [
    ['4000', 'Sales', 'বিক্রয়', systemAccount('sales')],
    ['4100', 'Delivery Charge Income', '', {}],
    ['4800', 'Interest Income', 'সুদ আয়', systemAccount('interest_income')],
    ['4900', 'Other Income', 'অন্যান্য আয়', systemAccount('other_income')],
  ],
  expense: [
    ['5000', 'Cost of Goods Sold', 'বিক্রীত পণ্যের ব্যয়', systemAccount('cost_of_goods')],
    ['5100', 'Shop Rent', 'দোকান ভাড়া'],
    ['5200', 'Salaries', 'বেতন', systemAccount('salaries')],
    ['5300', 'Courier Charges', ''],
    ['5400', 'Advertising', 'বিজ্ঞাপন'],
    ['5500', 'Utilities', 'বিদ্যুৎ ও ইন্টারনেট'],
    ['5600', 'Packaging', 'প্যাকেজিং'],
    ['5700', 'Bank Charges', '', systemAccount('bank_charges')],
    ['5800', 'Depreciation', 'অবচয়', systemAccount('depreciation')],
    ['5810', 'Interest Expense', 'সুদ ব্যয়', systemAccount('interest_expense')],
    ['5820', 'Loss on Disposal', 'সম্পদ বিক্রয়ে ক্ষতি', systemAccount('disposal')],
    ['5850', 'Stock Differences', 'মজুদের পার্থক্য', systemAccount('stock_differences')],
    ['5860', 'Bad Debts', 'অনাদায়ী পাওনা', systemAccount('bad_debts')],
    ['5900', 'Other Expenses', 'অন্যান্য ব্যয়', systemAccount('other_expense')],
  ],
  off_balance: [['9000', 'Goods on Consignment', 'অন্যের পণ্য']],
};

type CategoryRow = [name: string, name_bn: string, accountCode: string, more?: Partial<Category>];

/** Categories with their subcategories, each with the code of the account that it is posted to. */
const CATEGORIES: Record<Category['kind'], [...top: CategoryRow, below?: CategoryRow[]][]> = {
  income: [
    ['Sales', 'বিক্রয়', '4000', {}],
    ['Delivery Charge Income', '', '4100', {}],
    ['Interest Income', 'সুদ আয়', '4800', {}],
    ['Other Income', 'অন্যান্য আয়', '4900', {}],
    // Posted to equity, because capital contributions are no income. The same goes for drawings below.
    ['Owner’s Capital', 'মালিকের মূলধন', '3000', {}],
  ],
  expense: [
    ['Cost of Goods Sold', 'বিক্রীত পণ্যের ব্যয়', '5000', {}],
    ['Shop Rent', 'দোকান ভাড়া', '5100', {}],
    ['Salaries', 'বেতন', '5200', {}],
    ['Courier Charges', '', '5300', {}],
    [
      'Advertising',
      'বিজ্ঞাপন',
      '5400',
      {},
      [
        ['Social Media Ads', '', '5400'],
        ['Leaflets and Banners', 'লিফলেট ও ব্যানার', '5400'],
      ],
    ],
    [
      'Utilities',
      'বিদ্যুৎ ও ইন্টারনেট',
      '5500',
      {},
      [
        ['Electricity', 'বিদ্যুৎ বিল', '5500'],
        ['Internet and Phone', 'ইন্টারনেট ও ফোন', '5500'],
      ],
    ],
    ['Packaging', 'প্যাকেজিং', '5600', {}],
    ['Equipment', 'সরঞ্জাম', '5900', { is_asset_khat: true }],
    ['Bank Charges', '', '5700', {}],
    ['Depreciation', 'অবচয়', '5800', {}],
    ['Interest Expense', 'সুদ ব্যয়', '5810', {}],
    ['Loss on Disposal', 'সম্পদ বিক্রয়ে ক্ষতি', '5820', {}],
    ['Stock Differences', 'মজুদের পার্থক্য', '5850', {}],
    ['Bad Debts', 'অনাদায়ী পাওনা', '5860', {}],
    ['Other Expenses', 'অন্যান্য ব্যয়', '5900', {}],
    ['Owner’s Drawings', 'মালিকের উত্তোলন', '3200', {}],
  ],
};

/** Adds the accounts and categories of the starter chart that the company doesn't have yet. */
export function importStarterChart(books: Store) {
  const created_accounts: Account[] = [];
  const created_categories: Category[] = [];

  for (const [acct_type, rows] of Object.entries(ACCOUNTS)) {
    for (const [code, name, name_bn, more] of rows) {
      const existing = accountByCode(books, code);
      if (existing) {
        // An existing account with the same code is also used for automatic postings.
        if (more?.purpose && existing.acct_type === acct_type) existing.purpose ??= more.purpose;
        continue;
      }
      const fields = { code, name, name_bn: name_bn || null, acct_type: acct_type as Account['acct_type'] };
      created_accounts.push(addAccount(books, { ...fields, ...more }));
    }
  }

  const add = (
    kind: Category['kind'],
    parent: Category | null,
    [name, name_bn, code, more]: CategoryRow,
    index: number,
  ) => {
    const existing = [...books.get(categories).values()].find(
      (one) => one.kind === kind && one.name === name,
    );
    if (existing) return existing;
    const fields = { kind, name, name_bn: name_bn || null, parent: parent?.id ?? null, sort_order: index };
    const category = addCategory(books, {
      ...fields,
      account_id: accountByCode(books, code)?.id ?? null,
      ...more,
    });
    created_categories.push(category);
    return category;
  };
  for (const kind of ['income', 'expense'] as const) {
    CATEGORIES[kind].forEach(([name, name_bn, code, more, below], index) => {
      const top = add(kind, null, [name, name_bn, code, more], index);
      below?.forEach((child, childIndex) => {
        add(kind, top, child, childIndex);
      });
    });
  }
  return { created_accounts, created_categories };
}

/** The company's accounts, sorted by code. */
export const chartOf = (books: Store): Account[] =>
  [...books.get(accounts).values()].sort((one, other) => one.code.localeCompare(other.code));
