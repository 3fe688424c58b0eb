import { addDays, today, weekdayOf } from '../../../../common/values/days';
import type { EntryFilter, SavedFilter } from '../../../api/books/entries';
import type { DateRange } from '../../../api/company';
import { monthToDate } from '../../../shared/monthToDate';

export const QUICK_RANGES = ['today', 'week', 'month', 'custom'] as const;
export type QuickRange = (typeof QUICK_RANGES)[number];

/** The list's filters, as stored in the URL. */
export interface EntryView {
  quick: string;
  /** Only for a custom range. */
  date_from: string;
  date_to: string;
  /** 0 for all. */
  category_id: number;
  amount_min: string;
  amount_max: string;
  ordering: string;
  page_size: number;
}

export const PAGE_SIZES = [25, 50, 100, 200];

/** First day of the week, for languages in which it isn't Sunday (0). */
const FIRST_WEEKDAY: Readonly<Record<string, number>> = { es: 1, fr: 1, ur: 1, zh: 1, ar: 6, fa: 6 };

export function quickRangeDates(quick: string, language: string, date_to = today()): DateRange {
  if (quick === 'today') return { date_from: date_to, date_to };
  if (quick === 'month') return monthToDate(date_to);
  if (quick !== 'week') return {};
  const daysIntoWeek = (weekdayOf(date_to) - (FIRST_WEEKDAY[language] ?? 0) + 7) % 7;
  return { date_from: addDays(date_to, -daysIntoWeek), date_to };
}

/** The dates that the filter currently stands for. */
export const rangeOf = (
  { quick, date_from, date_to }: EntryView,
  language: string,
  now = today(),
): DateRange =>
  quick === 'custom'
    ? { date_from: date_from || undefined, date_to: date_to || undefined }
    : quickRangeDates(quick, language, now);

export const filterOf = (view: EntryView, language: string, now = today()): EntryFilter => ({
  ...rangeOf(view, language, now),
  category_id: view.category_id || undefined,
  amount_min: view.amount_min || undefined,
  amount_max: view.amount_max || undefined,
});

/** The parameters that a saved filter consists of. */
export const paramsOf = (view: EntryView, language: string): SavedFilter['params'] => ({
  quick: view.quick,
  ...rangeOf(view, language),
  category_id: view.category_id || null,
  amount_min: view.amount_min || null,
  amount_max: view.amount_max || null,
  limit: view.page_size,
});

/** The changes that a saved filter makes. "This month" is the current month, not the one in which it was saved. */
export function savedView(params: SavedFilter['params']): Partial<EntryView> {
  const text = (name: string) => (typeof params[name] === 'string' ? (params[name] as string) : '');
  const [quick, date_from, date_to] = [text('quick'), text('date_from'), text('date_to')];
  const isQuick = ['today', 'week', 'month'].includes(quick);
  const limit = Number(params.limit);
  return {
    ...(isQuick && { quick, date_from: '', date_to: '' }),
    ...(!isQuick && date_from && date_to && { quick: 'custom', date_from, date_to }),
    category_id: Number(params.category_id) || 0,
    amount_min: text('amount_min'),
    amount_max: text('amount_max'),
    ...(PAGE_SIZES.includes(limit) && { page_size: limit }),
  };
}
