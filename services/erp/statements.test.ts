import { expect, test } from 'vitest';
import { Store } from '../core/store';
import { addAccount } from './accounts';
import { EXTRA_CELLS_MESSAGE } from './csv';
import { moneyText } from './money';
import { previewStatement } from './statements';

/** Outgoing amounts are positive. */
test.each([
  ['signed amounts', 'Amount', ['57.50', '-7000'], ['57.5000', '-7000.0000']],
  ['commas between digits', 'Amount', ['"৳ 1,00,000.50"', '"57,50"'], ['100000.5000']],
  ['a Dr/Cr column', 'Amount,Dr/Cr', ['57.50,DR', '7000.00,CR'], ['57.5000', '-7000.0000']],
  ['Debit/Credit cells', 'Amount,Debit/Credit', ['57.50,Debit', '7000.00,Credit'], ['57.5000', '-7000.0000']],
  ['Dr or Cr after amounts', 'Amount', ['57.50 Dr', '7000.00 CR'], ['57.5000', '-7000.0000']],
  ['Debit/Credit cells and signs', 'Amount,Type', ['-57.50,Debit', '7000,Credit'], ['57.5000', '-7000.0000']],
  [
    'the bank’s signs and the newest row first',
    'Amount,Balance',
    ['7000,8442.50', '-57.50,1442.50', '-500,1500'],
    ['-7000.0000', '57.5000', '500.0000'],
  ],
  ['two amount columns', 'Debit,Credit,Balance', [',7000,8500', '57.50,,8442.50'], ['-7000.0000', '57.5000']],
  [
    'two amount columns without balances',
    'Debit,Credit',
    [',7000', '57.50,', '-57.50,', '12,500'],
    ['-7000.0000', '57.5000', '57.5000'],
  ],
  ['deposit and withdrawal columns', 'Deposit,Withdrawal', ['7000,', ',57.50'], ['-7000.0000', '57.5000']],
  [
    'two amount columns that are swapped according to the balances',
    'Debit,Credit,Balance',
    ['7000,,8500', ',57.50,8442.50'],
    ['-7000.0000', '57.5000'],
  ],
  [
    'Dr or Cr after balances',
    'Dr.,Cr.,Balance',
    [',7000,8500 Cr', '57.50,,8442.50 Cr'],
    ['-7000.0000', '57.5000'],
  ],
  [
    'unsigned amounts, whose signs follow from the balances',
    'Amount,Balance',
    ['500,1500', '7000,8500', '57.50,8442.50'],
    ['-7000.0000', '57.5000'],
  ],
])('reads a bank statement with %s', (_, columns, rows, amounts) => {
  const books = new Store(1, new Store(1));
  const bank = addAccount(books, { code: '1100', name: 'Bank', acct_type: 'asset', kind: 'bank' });
  const text = [`Date,Narration,${columns}`, ...rows.map((row) => `24-12-26,Any,${row}`)].join('\n');
  const { lines } = previewStatement(books, bank, { name: 'bank.csv', text }, null);
  expect(lines.map(({ amount }) => moneyText(amount))).toEqual(amounts);
  expect(lines[0]?.txn_date).toBe('2026-12-24');
});

test('an unreadable row is reported with its row number in the file', () => {
  const books = new Store(1, new Store(1));
  const bank = addAccount(books, { code: '1100', name: 'Bank', acct_type: 'asset', kind: 'bank' });
  const text =
    'City Bank\n\nDate,Narration,Amount,\n2026/12/24,"Two\nlines",5\n\n31-11-2026,Fee,57.50\n30-11-2026,Rent,12,500';
  const { lines, bad_rows } = previewStatement(books, bank, { name: 'bank.csv', text }, null);
  expect(lines).toHaveLength(1);
  expect(bad_rows).toEqual([
    { row: 6, errors: ['The date cannot be read.'] },
    { row: 7, errors: [EXTRA_CELLS_MESSAGE] },
  ]);
});

test('a column mapping applies only to the columns that it was made for', () => {
  const books = new Store(1, new Store(1));
  const bank = addAccount(books, { code: '1100', name: 'Bank', acct_type: 'asset', kind: 'bank' });
  const read = (narration: string) => {
    const text = `Date,${narration},Amount\n2026-12-24,Fee,57.50`;
    const mapping = { Date: 'date', Particulars: 'reference', Amount: 'amount' };
    return previewStatement(books, bank, { name: 'bank.csv', text }, mapping).column_map;
  };
  expect(read('Particulars')).toEqual({ date: 0, reference: 1, amount: 2 });
  expect(read('Description')).toEqual({ date: 0, description: 1, amount: 2 });
});
