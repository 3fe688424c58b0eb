import { addDays, addMonths, type Day, monthEnd, monthStart, today } from '../../../common/values/days';
import { pastTimeAt } from '../../core/days';
import type { Store } from '../../core/store';
import { accountByCode } from '../accounts';
import { type Category, categoryByText } from '../categories';
import { companies } from '../companies';
import { payForOtherCompany } from '../group';
import { journal } from '../journal';
import { type Money, taka } from '../money';
import { addFiscalYear, periodsOf } from '../periods';
import { importStarterChart } from '../starterChart';
import { fillHoneyTraderBooks } from './honeyTrader';
import { fillPackagingBooks } from './packagingShop';
import { addSalesDocuments } from './sales';

/** Creates the entries of a sample company for one day. */
type DailyWork = (day: Day) => void;

const COMPANY_BOOKS: Record<string, (books: Store) => DailyWork> = {
  'Sundarban Honey House': fillHoneyTraderBooks,
  'Mouchak Packaging': fillPackagingBooks,
  'Padma Crafts': fillPackagingBooks,
};

/** Person id of the sample bookkeeper. */
const BOOKKEEPER = 1;

/**
 * Creates two years of entries for the sample companies, up to today. New companies have none. All entries go through
 * the same validation as those of users.
 */
export function fillSampleBooks(tenant: Store): void {
  const last = today();
  const first = addMonths(monthStart(last), -24);
  const filledBooks = tenant.get(companies).flatMap(({ id, name, active }) => {
    const prepareBooks = tenant.tenantId <= 3 && active && COMPANY_BOOKS[name];
    if (!prepareBooks) return [];
    const books = tenant.company(id);
    importStarterChart(books);
    const startYear = Number(first.slice(0, 4)) - (first.slice(5, 7) < '07' ? 1 : 0);
    // The next fiscal year exists early enough for revenue that is recognized in it.
    for (let year = startYear; `${year}-07-01` <= addMonths(last, 4); year++) addFiscalYear(books, year, 7);
    const createEntries = prepareBooks(books);
    for (let day = first; day <= last; day = addDays(day, 1)) createEntries(day);
    return books;
  });
  const [one, other] = filledBooks;
  if (one && other) shareCosts(one, other, last);
  for (const books of filledBooks) {
    addSalesDocuments(books, last);
    closeOldMonths(books, last);
    for (const entry of books.get(journal).entries) entry.by ??= BOOKKEEPER;
  }
}

/** Sample payments between two companies of the same owner. */
function shareCosts(one: Store, other: Store, last: Day): void {
  for (let month = 1; month <= 6; month++) {
    const date = addDays(monthStart(addMonths(last, -month)), 17);
    const pay = (payer: Store, owing: Store, amount: Money, name: string, memo: string) =>
      payForOtherCompany([payer, owing], amount, {
        date,
        memo,
        moneyAccount: accountByCode(payer, '1100')?.id as number,
        expense: categoryByText(owing, name) as Category,
        at: pastTimeAt(date, 15),
      });
    pay(one, other, taka(3200), 'Electricity', 'Electricity of the workshop');
    if (month % 2) pay(other, one, taka(2150), 'Packaging', 'Cartons for the shop');
  }
}

/** Locks the first year and closes later months. The month before last can still be corrected. */
function closeOldMonths(books: Store, last: Day): void {
  const lastMonth = monthEnd(addMonths(last, -1));
  for (const [index, period] of periodsOf(books).entries()) {
    if (period.ends_on >= lastMonth) continue;
    if (period.ends_on === monthEnd(addMonths(last, -2))) period.status = 'soft_closed';
    else period.status = index < 12 ? 'locked' : 'closed';
  }
}
