import { afterEach, expect, test, vi } from 'vitest';
import { monthEnd, today } from '../../../common/values/days';
import { Store } from '../../core/store';
import { payables } from '../bills';
import { openBooks } from '../books';
import { receivables } from '../invoices';
import { journal } from '../journal';
import { periodsOf } from '../periods';
import { tenants } from '../tenants';

afterEach(() => {
  vi.useRealTimers();
});

test.each([
  ['the first minutes of a year', '2027-01-01T00:05', ['2026-12', '2027-01']],
  ['the last night of a fiscal year', '2027-06-30T23:50', ['2027-05', '2027-06']],
  ['a leap day', '2028-02-29T11:00', ['2028-01', '2028-02']],
])('the sample books have current entries and open months in %s', (_, time, openMonths) => {
  vi.useFakeTimers({ toFake: ['Date'], now: Date.parse(`${time}+06:00`) });
  const [tenant] = new Store().get(tenants);
  const books = openBooks(tenant?.store as Store, 1);

  const open = periodsOf(books).filter(
    ({ status, ends_on }) => status === 'open' && ends_on <= monthEnd(today()),
  );
  expect(open.map(({ starts_on }) => starts_on.slice(0, 7))).toEqual(openMonths);
  const { entries } = books.get(journal);
  expect(entries.filter(({ date }) => date === today()).length).toBeGreaterThan(20);
  expect(entries.filter(({ at }) => at > Date.now())).toEqual([]);
  expect(payables(books, today()).length).toBeGreaterThan(3);
  expect(receivables(books, today()).length).toBeGreaterThan(3);
});
