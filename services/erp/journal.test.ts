import { expect, test } from 'vitest';
import { Store } from '../core/store';
import { type Account, accountByCode, addAccount } from './accounts';
import { unmatchedBookLines } from './bank';
import { categoryByText } from './categories';
import { allocate, createEntry, type Entry, type EntryInput, entries, updateEntry } from './entries';
import { journal, post, reverse, type Source } from './journal';
import { moneyText, taka } from './money';
import { addParty } from './parties';
import { addFiscalYear } from './periods';
import { addProject } from './projects';
import { compareProjects } from './reports';
import { importStarterChart } from './starterChart';
import { autoMatch, commitStatement, previewStatement } from './statements';
import { addItem, adjustStock, stock } from './stock';

/** A company with money, a lender and stock. January is closed. */
function newBooks() {
  const books = new Store(1, new Store(1));
  importStarterChart(books);
  const year = addFiscalYear(books, 2026, 1);
  if (year.periods[0]) year.periods[0].status = 'closed';
  const account = (code: string) => accountByCode(books, code)?.id as number;
  const bkash = addAccount(books, {
    code: '1150',
    name: 'bKash',
    acct_type: 'asset',
    kind: 'mobile_money',
  }).id;
  addAccount(books, { code: '9999', name: 'Old', acct_type: 'asset', active: false });
  const source: Source = { type: 'test', id: null, date: '2026-02-01', memo: '' };
  const give = (code: string, amount: number) =>
    post(
      books,
      [
        { account_id: account(code), amount: taka(amount) },
        { account_id: account('3000'), amount: taka(-amount) },
      ],
      source,
    );
  give('1000', 1000);
  give('1100', 5000);
  give('1150', 300);
  const category = (name: string) => categoryByText(books, name)?.id as number;
  const item = addItem(books, {
    name: 'Honey',
    category: category('Cost of Goods Sold'),
    is_inventoriable: true,
  });
  const lender = addParty(books, { name: 'Jamal', roles: ['lender'] });
  return { books, account, source, category, item, lender, bkash };
}
type Books = ReturnType<typeof newBooks>;

const refusal = (act: () => unknown): string => {
  try {
    act();
  } catch (error) {
    return `${(error as { status: number }).status} ${(error as Error).message}`;
  }
  return 'accepted';
};

test.each<[string, [code: string, amount: number][], string, string]>([
  [
    'balances',
    [
      ['1000', 10],
      ['4000', -10],
    ],
    '2026-02-01',
    'accepted',
  ],
  [
    'balances over three accounts',
    [
      ['1000', 0.1],
      ['1100', 0.2],
      ['4000', -0.3],
    ],
    '2026-02-01',
    'accepted',
  ],
  [
    'is unbalanced by the smallest amount',
    [
      ['1000', 10.0001],
      ['4000', -10],
    ],
    '2026-02-01',
    '400 Debit and credit are not equal.',
  ],
  ['has one side', [['1000', 0]], '2026-02-01', '400 A journal entry has at least two sides.'],
  [
    'has an empty side',
    [
      ['1000', 0],
      ['4000', 0],
    ],
    '2026-02-01',
    '400 Every side needs an amount.',
  ],
  [
    'names a closed account',
    [
      ['9999', 10],
      ['4000', -10],
    ],
    '2026-02-01',
    '400 Account #',
  ],
  [
    'falls into a closed month',
    [
      ['1000', 10],
      ['4000', -10],
    ],
    '2026-01-31',
    '400 The books of 2026-01-01',
  ],
])('accepts or rejects an entry that %s', (_, sides, date, expected) => {
  const { books, account, source } = newBooks();
  const before = books.get(journal).lines.length;
  const postings = sides.map(([code, amount]) => ({ account_id: account(code), amount: taka(amount) }));
  const outcome = refusal(() => post(books, postings, { ...source, date }));
  expect(outcome).toContain(expected);
  expect(books.get(journal).lines.length - before).toBe(expected === 'accepted' ? sides.length : 0);
});

test('an entry can be reversed only once', () => {
  const { books, account, source } = newBooks();
  const sides = [
    { account_id: account('5100'), amount: taka(400) },
    { account_id: account('1000'), amount: taka(-400) },
  ];
  const entry = post(books, sides, source);
  expect(reverse(books, entry.id).reverses).toBe(entry.id);
  expect(books.get(journal).balance(account('1000'))).toBe(taka(1000));
  expect(refusal(() => reverse(books, entry.id))).toContain('409');
});

const spend = (
  { account, category }: Books,
  amount: number,
  more: Partial<EntryInput> = {},
  from = '1000',
): EntryInput => ({
  etype: 'expense',
  entry_date: '2026-02-02',
  amount: taka(amount),
  category_id: category('Packaging'),
  party_id: null,
  description: '',
  splits: [{ account_id: account(from), direction: 'source', amount: taka(amount) }],
  ...more,
});
const by = { user: null };

test.each<[string, (company: Books) => EntryInput, string]>([
  ['enough money', (company) => spend(company, 1000), 'accepted'],
  [
    'too little cash',
    (company) => spend(company, 1000.5),
    '409 Cash in Hand holds only 1000.0000. Choose a party that lends the rest (lender_party_id).',
  ],
  ['a lender', (company) => spend(company, 1500, { lender_party_id: company.lender.id }), 'accepted'],
  [
    'a wallet that nobody can lend into',
    (company) => spend(company, 400, { lender_party_id: company.lender.id }, '1150'),
    '409 bKash holds only',
  ],
  ['an income category', (company) => spend(company, 10, { category_id: company.category('Sales') }), '400'],
  [
    'amounts that do not add up',
    (company) => ({ ...spend(company, 10), amount: taka(11) }),
    '400 The money accounts do not add up',
  ],
  [
    'an asset whose salvage value is above its cost',
    (company) => {
      const register_asset = { name: 'Scale', life_months: 12, salvage: taka(11), start_on: '2026-02-02' };
      return spend(company, 10, { register_asset });
    },
    '400 That is more than the asset cost.',
  ],
  [
    'more goods than in stock',
    (company) =>
      spend(company, 10, { item_id: company.item.id, qty: 1000, stock_direction: 'out', splits: [] }),
    '400 Only 0.000 pcs in stock.',
  ],
  [
    'goods without a cost',
    (company) => {
      const free = {
        qty: 2000,
        value: 0,
        kind: 'purchase' as const,
        journal_entry_id: 0,
        date: '2026-02-01',
      };
      company.books.get(stock).move({ item_id: company.item.id, ...free });
      return spend(company, 10, { item_id: company.item.id, qty: 1000, stock_direction: 'out', splits: [] });
    },
    '400 Honey has no cost yet.',
  ],
])('accepts or rejects an expense with %s', (_, input, expected) => {
  const company = newBooks();
  const outcome = refusal(() => createEntry(company.books, input(company), by));
  expect(outcome).toContain(expected);
  // A refused entry leaves nothing behind, not even a loan.
  expect(company.books.get(entries).length > 0).toBe(expected === 'accepted');
  const owed = company.books.get(journal).balance(company.account('2200'));
  expect(owed).toBe(expected === 'accepted' && input(company).lender_party_id ? taka(-500) : 0);
});

test('editing an entry posts it again, and is rejected when its goods are used already', () => {
  const company = newBooks();
  const { books, item, account } = company;
  const goods = { item_id: item.id, category_id: company.category('Cost of Goods Sold') };
  const buy = (qty: number, amount: number) =>
    spend(company, amount, { ...goods, qty, unit_price: taka(50) }, '1100');
  const { entry } = createEntry(books, buy(10_000, 500), by);
  const use = (qty: number) =>
    createEntry(books, spend(company, 1, { ...goods, qty, stock_direction: 'out', splits: [] }), by).entry;
  const used = use(4000);
  expect(moneyText(used.amount)).toBe('200.0000');

  const change = (one: Entry, qty: number, amount: number) =>
    updateEntry(books, one, { ...buy(qty, amount), project_id: null, reason: 'Typing error' }, by);
  expect(refusal(() => change(entry, 3000, 150))).toContain('has been used already');
  expect([entry.current_version, books.get(stock).position(item.id)]).toEqual([
    1,
    { qty: 6000, value: taka(300) },
  ]);

  change(entry, 12_000, 660);
  expect(books.get(stock).position(item.id)).toEqual({ qty: 8000, value: taka(460) });
  expect(books.get(journal).balance(account('1300'))).toBe(taka(460));
  expect(books.get(journal).balance(account('1100'))).toBe(taka(5000 - 660));
  expect(entry).toMatchObject({ current_version: 2, versions: [{ version_no: 1, reason: 'Typing error' }] });
  expect(entry.splits.map(({ active }) => active)).toEqual([false, true]);
  const words = { ...goods, qty: 4000, splits: [], description: 'Gifts', project_id: null, reason: '' };
  updateEntry(books, used, { ...spend(company, 1), ...words }, by);
  expect(used).toMatchObject({ amount: taka(200), description: 'Gifts' });
  // The last unit takes the whole remaining value, so that none is left without stock.
  use(8000);
  expect(books.get(stock).position(item.id)).toEqual({ qty: 0, value: 0 });
});

test('a cost allocated to projects keeps its shares when its entry is edited', () => {
  const company = newBooks();
  const { books } = company;
  const fair = addProject(books, { name: 'Fair' });
  const shop = addProject(books, { name: 'Shop' });
  // So small that the shares have to be rounded.
  const { entry } = createEntry(books, spend(company, 1), by);
  const shares = [
    { project_id: fair.id, weight: 2 },
    { project_id: shop.id, weight: 1 },
  ];
  allocate(books, entry, shares, 'project_allocation', by);
  const bill = spend(company, 300, { category_id: company.category('Utilities') });
  updateEntry(books, entry, { ...bill, reason: 'Typing error' }, by);
  expect(books.get(journal).balance(company.account('5600'))).toBe(0);
  const costs = compareProjects(books, {}).projects.map(({ expense }) => expense);
  expect(costs).toEqual(['200.0000', '100.0000']);
  expect(() => allocate(books, entry, shares, 'project_allocation', by)).toThrow('spread already');
});

test('an edited entry stays matched to its bank line unless the amount changes', () => {
  const company = newBooks();
  const { books } = company;
  const bank = accountByCode(books, '1100') as Account;
  const { entry } = createEntry(books, spend(company, 400, {}, '1100'), by);
  const text = 'Date,Amount\n2026-02-02,400';
  commitStatement(books, previewStatement(books, bank, { name: 'bank.csv', text }, null).preview_id);
  expect(autoMatch(books, bank.id)).toMatchObject({ auto_matched: 1 });
  const openAfter = (amount: number) => {
    updateEntry(books, entry, { ...spend(company, amount, {}, '1100'), reason: '' }, by);
    return unmatchedBookLines(books, bank.id).map((line) => line.amount / 10_000);
  };
  expect([openAfter(400), openAfter(400), openAfter(450)]).toEqual([[], [], [400, -450]]);
});

test('a stock count corrects the stock of its date, and keeps later movements', () => {
  const { books, account, source, category, item } = newBooks();
  const buy = (entry_date: string, qty: number, price: number) =>
    createEntry(
      books,
      {
        etype: 'expense',
        entry_date,
        amount: taka(qty * price),
        category_id: category('Cost of Goods Sold'),
        party_id: null,
        description: '',
        splits: [{ account_id: account('1100'), direction: 'source', amount: taka(qty * price) }],
        item_id: item.id,
        qty: qty * 1000,
        unit_price: taka(price),
      },
      { user: null },
    );
  buy('2026-02-02', 10, 50);
  buy('2026-02-20', 5, 80);
  const count = (date: string, qty: number) =>
    refusal(() => adjustStock(books, item, { countedQty: qty * 1000 }, account('5850'), { ...source, date }));
  expect(count('2026-02-10', 8)).toBe('accepted');
  expect(books.get(stock).position(item.id)).toEqual({ qty: 13_000, value: taka(800) });
  expect(count('2026-02-10', 8)).toMatch(/^400 The count matches the books/);
  expect(count('2026-02-28', 0)).toBe('accepted');
  expect(books.get(stock).position(item.id)).toEqual({ qty: 0, value: 0 });
  // Eight were in stock on the 10th, but all have been used since.
  expect(count('2026-02-10', 6)).toMatch(/^400 .*only 0.000 are left since/);
});

test('a line without a category gets the category of its account', () => {
  const { books, account, source } = newBooks();
  const spent = [5, 7].map((amount, index) => ({
    account_id: account(['5810', '5900'][index] as string),
    amount: taka(amount),
  }));
  const { lines } = post(books, [...spent, { account_id: account('1000'), amount: taka(-12) }], source);
  const named = (name: string) => categoryByText(books, name)?.id;
  expect(lines.map(({ category_id }) => category_id)).toEqual([
    named('Interest Expense'),
    named('Other Expenses'),
    null,
  ]);
});
