import { expect, test } from 'vitest';
import { today } from '../../common/values/days';
import { Store } from '../core/store';
import { type Account, accountByCode, addAccount } from './accounts';
import { registerAsset } from './assets';
import { budgetVsActual, setBudget } from './budgets';
import { type Category, categoryByText } from './categories';
import { type CreditLine, interestUntil } from './creditLines';
import { revalue } from './currencies';
import { disposeAsset, runDepreciation } from './depreciation';
import { balanceOn, journal, post } from './journal';
import { addLease, amortizeLeases, commenceLease, terminateLease } from './leases';
import { moneyText, taka } from './money';
import { addParty } from './parties';
import { addFiscalYear, type Period, periodsOf, yearStart } from './periods';
import { calculateSettlement, postSettlement, reverseSettlement } from './settlements';
import { importStarterChart } from './starterChart';
import { accrueInterest, registerLoan, repayLoan } from './treasury';

/** A company with 1000 taka in the bank. */
function newBooks() {
  const books = new Store(1, new Store(1));
  importStarterChart(books);
  addFiscalYear(books, 2026, 1);
  const account = (code: string) => accountByCode(books, code)?.id as number;
  const bank = account('1100');
  const opening = [
    { account_id: bank, amount: taka(1000) },
    { account_id: account('3000'), amount: taka(-1000) },
  ];
  post(books, opening, { type: 'test', id: null, date: '2026-01-01', memo: '' });
  return { books, bank, balance: (code: string) => moneyText(books.get(journal).balance(account(code))) };
}

test('a later repayment doesn’t change the interest of a month', () => {
  const { books, bank, balance } = newBooks();
  const loan = registerLoan(books, {
    name: 'Van',
    direction: 'taken',
    counterparty_party_id: addParty(books, { name: 'Jamal', roles: ['lender'] }).id,
    principal: taka(1000),
    annual_rate: 12_500_000,
    start_on: '2026-06-05',
    maturity_on: null,
    note: null,
  });
  repayLoan(books, loan, taka(400), bank, { date: '2026-07-15', memo: 'First rate' });
  expect(books.get(journal).entries.at(-1)?.memo).toBe('First rate');
  for (const month of periodsOf(books).slice(5, 7)) accrueInterest(books, loan, month, {});
  expect(loan.accruals.map(({ amount }) => moneyText(amount))).toEqual(['10.4200', '6.2500']);
  expect(balance('5810')).toBe('16.6700');
});

test('credit interest counts by transaction date, and interest payments don’t reduce it', () => {
  const move = (
    id: number,
    transaction_type: 'draw' | 'interest' | 'repay',
    day: string,
    amount: number,
  ) => ({
    id,
    transaction_type,
    transaction_date: day,
    amount: taka(amount),
    memo: null,
  });
  const transactions = [
    move(1, 'draw', '2026-07-01', 1000),
    move(2, 'interest', '2026-07-11', 1),
    move(3, 'draw', '2026-07-06', 1000),
    move(4, 'repay', '2026-07-11', 501),
  ];
  const line = { annual_interest_rate: '0.0365', transactions } as CreditLine;
  const interest = ['2026-07-11', '2026-07-21'].map((day) => moneyText(interestUntil(line, day)));
  expect(interest).toEqual(['0.5000', '2.0000']);
});

test('disposing of an asset clears its depreciation, also after its useful life was changed', () => {
  const { books, balance } = newBooks();
  const terms = { name: 'Van', life_months: 36, salvage: 0, start_on: '2026-01-01' };
  const van = registerAsset(books, taka(36_000), terms, {});
  runDepreciation(books, '2026-01-31');
  van.life_months = 24;
  runDepreciation(books, '2026-02-28');
  expect(balance('1510')).toBe('-3000.0000');
  disposeAsset(books, van, { disposed_at: '2026-03-01', proceeds: 0, proceeds_account_id: null }, 1);
  expect([balance('1510'), balance('5820')]).toEqual(['0.0000', '33000.0000']);
});

test('selling an asset at its book value brings no loss, even if depreciation was not run', () => {
  const { books, bank, balance } = newBooks();
  const terms = { name: 'Van', life_months: 12, salvage: 0, start_on: '2026-01-01' };
  const van = registerAsset(books, taka(12_000), terms, {});
  const sale = { disposed_at: '2026-04-01', proceeds: taka(9000), proceeds_account_id: bank };
  expect(() => disposeAsset(books, van, { ...sale, proceeds_account_id: 0 }, 1)).toThrow('cannot be posted');
  expect(balance('5800')).toBe('0.0000');
  disposeAsset(books, van, sale, 1);
  expect(['1510', '5800', '5820'].map(balance)).toEqual(['0.0000', '3000.0000', '0.0000']);
});

test('revaluing an earlier month late doesn’t change the later months', () => {
  const { books } = newBooks();
  const fields = { name_bn: null, acct_type: 'asset', kind: 'bank', currency_code: 'USD' } as const;
  const dollars = addAccount(books, { ...fields, code: '1120', name: 'Dollars' });
  const income = accountByCode(books, '4900') as Account;
  const balanceAt = (day: string) => balanceOn(books.get(journal).ofAccount(dollars.id), day) / 10_000;
  const revalueOn = (date: string, amount: number) =>
    revalue(books, dollars, taka(amount), income, { date, memo: '' });
  revalueOn('2026-03-31', 1150);
  revalueOn('2026-02-28', 1120);
  revalueOn('2026-01-31', 1100);
  expect(['2026-01-31', '2026-02-28', '2026-03-31'].map(balanceAt)).toEqual([1100, 1120, 1150]);
});

test('a lease run pays all leases that are due, or none', () => {
  const { books, bank, balance } = newBooks();
  const running = [100, 200].map((amount) => {
    const terms = { monthly_payment: taka(amount), term_months: 12, annual_discount_rate: '0.12' };
    const lease = addLease(books, { name: 'Shop', start_on: '2026-01-01', end_on: null, note: '', ...terms });
    commenceLease(books, lease);
    return lease;
  });
  const runUntil = (day: string) => amortizeLeases(books, running, day, bank);
  expect(() => runUntil('2026-04-30')).toThrow('not enough money');
  (periodsOf(books)[1] as Period).status = 'closed';
  expect(() => runUntil('2026-02-28')).toThrow('closed');
  expect(balance('1100')).toBe('1000.0000');
  expect([runUntil('2026-01-31'), runUntil('2026-01-31'), balance('1100')]).toEqual([2, 0, '700.0000']);
});

test('a lease terminated before its start leaves no balance in the books', () => {
  const { books } = newBooks();
  const terms = { monthly_payment: taka(100), term_months: 12, annual_discount_rate: '0' };
  const start_on = '2026-12-01';
  const lease = addLease(books, { name: 'Shop', start_on, end_on: null, note: '', ...terms });
  commenceLease(books, lease);
  terminateLease(books, lease, '2026-11-15', 1);
  const ledger = books.get(journal).ofAccount(accountByCode(books, '2400')?.id as number);
  expect([balanceOn(ledger, '2026-11-30'), balanceOn(ledger, start_on)]).toEqual([0, 0]);
});

test('a budget includes subcategories without a budget of their own', () => {
  const { books, bank } = newBooks();
  const category = (name: string) => categoryByText(books, name) as Category;
  const [advertising, ads, leaflets] = ['Advertising', 'Social Media Ads', 'Leaflets and Banners'].map(
    category,
  );
  const [month] = periodsOf(books);
  const plan = (one: Category | undefined, amount: number) =>
    setBudget(books, { period_id: month?.id ?? 0, category_id: one?.id ?? 0, amount: taka(amount) });
  plan(advertising, 500);
  plan(leaflets, 50);
  const costs = [advertising, ads, leaflets].map((one) => ({
    account_id: one?.account_id as number,
    category_id: one?.id ?? 0,
    amount: taka(100),
  }));
  const paid = { account_id: bank, amount: taka(-300) };
  post(books, [...costs, paid], { type: 'test', id: null, date: '2026-01-05', memo: '' });
  const rows = budgetVsActual(books, month?.id ?? 0);
  expect(rows.map(({ actual }) => actual)).toEqual(['200.0000', '100.0000']);
});

test('wages are posted to the settled month, or to the current one if that is closed', () => {
  const { books, bank } = newBooks();
  const { id } = addParty(books, { name: 'Rina', roles: ['employee'] });
  const settle = () => {
    const run = calculateSettlement(books, id, '2026-01-01');
    postSettlement(books, run, { salary: taka(100), home_via: 'drawings', cash_account_id: bank, by: 1 });
    return run;
  };
  const first = settle();
  reverseSettlement(books, first, 1);
  const second = settle();
  const [january] = periodsOf(books);
  if (january) january.status = 'closed';
  reverseSettlement(books, second, 1);
  settle();
  const days = books.get(journal).entries.map(({ date }) => date);
  expect(days.slice(1)).toEqual([...Array(3).fill('2026-01-31'), today(), today()]);
});

test('a fiscal year starts in the same month as the one before, also if it isn’t added yet', () => {
  const books = new Store(1, new Store(1));
  expect(yearStart(books, '2026-07-01')).toBe('2026-01-01');
  addFiscalYear(books, 2025, 7);
  for (const [day, start] of [
    ['2025-06-30', '2025-01-01'],
    ['2026-06-30', '2025-07-01'],
    ['2026-07-01', '2026-07-01'],
    ['2028-02-29', '2027-07-01'],
  ] as const) {
    expect(yearStart(books, day)).toBe(start);
  }
});
