import { expect, test } from 'vitest';
import type { Account } from '../../api/books/chart';
import { filterAccounts } from './filterAccounts';

const accounts = [
  { code: '1000', name: 'Cash in Hand', name_bn: 'নগদ ক্যাশ', acct_type: 'asset', active: true },
  { code: '1100', name: 'City Bank', name_bn: null, acct_type: 'asset', active: false },
  { code: '5300', name: 'Courier', name_bn: 'Cash on delivery', acct_type: 'expense', active: true },
] as Account[];

test.each([
  ['CAS', '', '', '1000 5300'],
  ['ক্যাশ', '', '', '1000'],
  ['110', '', '', '1100'],
  ['  ', '', '', '1000 1100 5300'],
  ['', 'asset', '', '1000 1100'],
  ['cas', 'asset', 'active', '1000'],
  ['', '', 'inactive', '1100'],
])('filters by search "%s", type "%s" and status "%s"', (q, acct_type, status, codes) => {
  const shown = filterAccounts(accounts, { q, acct_type, status });
  expect(shown.map(({ code }) => code).join(' ')).toBe(codes);
});
