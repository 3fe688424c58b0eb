import { addDays, addMonths, type Day, monthEnd, today } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';

export interface Period {
  id: number;
  period_no: number;
  starts_on: Day;
  ends_on: Day;
  status: 'open' | 'soft_closed' | 'closed' | 'locked';
}

export interface FiscalYear {
  id: number;
  label: string;
  starts_on: Day;
  ends_on: Day;
  periods: Period[];
}

/** A company's fiscal years, oldest first. */
export const fiscalYears = table((): FiscalYear[] => []);

export const periodsOf = (books: Store): Period[] => books.get(fiscalYears).flatMap(({ periods }) => periods);

export function periodOf(books: Store, id: number): Period {
  const period = periodsOf(books).find((one) => one.id === id);
  if (!period) throw notFound('Fiscal period');
  return period;
}

/** Finds a period for month-end postings, and refuses one that hasn't started yet. */
export function startedPeriodOf(books: Store, id: number): Period {
  const period = periodOf(books, id);
  if (period.starts_on > today()) throw new Refusal(400, 'This period has not begun yet.');
  return period;
}

export function addFiscalYear(books: Store, startYear: number, startMonth: number, label = ''): FiscalYear {
  const starts_on = `${startYear}-${String(startMonth).padStart(2, '0')}-01`;
  const ends_on = addDays(addMonths(starts_on, 12), -1);
  const years = books.get(fiscalYears);
  if (years.some((year) => year.starts_on <= ends_on && year.ends_on >= starts_on)) {
    throw new Refusal(400, 'This fiscal year overlaps with one that exists.');
  }
  const year: FiscalYear = {
    id: books.next('fiscal-year'),
    label: label || (startMonth === 1 ? String(startYear) : `${startYear}-${startYear + 1}`),
    starts_on,
    ends_on,
    periods: Array.from({ length: 12 }, (_, month): Period => {
      const start = addMonths(starts_on, month);
      return {
        id: books.next('period'),
        period_no: month + 1,
        starts_on: start,
        ends_on: monthEnd(start),
        status: 'open',
      };
    }),
  };
  years.push(year);
  years.sort((one, other) => (one.starts_on < other.starts_on ? -1 : 1));
  return year;
}

/** Nothing can be posted to a closed or locked period. */
export const isClosed = ({ status }: Period): boolean => status === 'closed' || status === 'locked';

function closedPeriodOf(books: Store, day: Day): Period | undefined {
  const year = books.get(fiscalYears).find(({ starts_on, ends_on }) => starts_on <= day && day <= ends_on);
  const period = year?.periods.find(({ ends_on }) => day <= ends_on);
  return period && isClosed(period) ? period : undefined;
}

/** Refuses to post to a month whose books are closed. */
export function requireOpenDay(books: Store, day: Day): void {
  const closed = closedPeriodOf(books, day);
  if (closed) throw new Refusal(400, `The books of ${closed.starts_on} to ${closed.ends_on} are closed.`);
}

/** The date for a late posting: the original one, or today if its month is closed. */
export const openDayFor = (books: Store, day: Day): Day => (closedPeriodOf(books, day) ? today() : day);

/** First day of a day's fiscal year. Years that aren't set up yet begin like the last one, or else in January. */
export function yearStart(books: Store, day: Day): Day {
  const existing = books.get(fiscalYears).findLast(({ starts_on }) => starts_on <= day);
  let start = existing?.starts_on ?? `${day.slice(0, 4)}-01-01`;
  while (addMonths(start, 12) <= day) start = addMonths(start, 12);
  return start;
}
