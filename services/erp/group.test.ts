import { expect, test } from 'vitest';
import { Store } from '../core/store';
import { accountByCode } from './accounts';
import { type Category, categoryByText } from './categories';
import { type NettingRun, netPosition, payForOtherCompany, postNetting } from './group';
import { journal } from './journal';
import { taka } from './money';
import { addFiscalYear } from './periods';
import { importStarterChart } from './starterChart';

test('a netting run posts in both companies or in none', () => {
  const tenant = new Store(1);
  const both = [1, 2].map((id) => {
    const books = new Store(id, tenant);
    importStarterChart(books);
    return { books, january: addFiscalYear(books, 2026, 1).periods[0] };
  });
  const [a, b] = both.map(({ books }) => books) as [Store, Store];
  const pay = (payer: Store, other: Store, amount: number) =>
    payForOtherCompany([payer, other], taka(amount), {
      date: '2026-01-10',
      memo: 'Cartons',
      moneyAccount: accountByCode(payer, '1000')?.id as number,
      expense: categoryByText(other, 'Packaging') as Category,
    });
  pay(a, b, 500);
  pay(b, a, 200);
  const relation = { id: 1, company_a_id: 1, company_b_id: 2, active: true };
  const run: NettingRun = {
    id: 1,
    relation_id: 1,
    as_of: '2026-01-31',
    net: taka(300),
    status: 'draft',
    journal_entry_ids: null,
  };
  const january = both[1]?.january;
  if (january) january.status = 'closed';
  expect(() => postNetting([a, b], relation, run, null)).toThrow('are closed');
  expect([a, b].map((books) => books.get(journal).entries.length)).toEqual([2, 2]);

  if (january) january.status = 'open';
  postNetting([a, b], relation, run, null);
  const left = { net: taka(300), dueFromB: taka(300) };
  expect(netPosition([a, b], relation)).toMatchObject(left);
  // A later run for an earlier day has nothing left to settle.
  postNetting([a, b], relation, { ...run, as_of: '2026-01-20' }, null);
  expect(netPosition([a, b], relation)).toMatchObject(left);
});
