import { completeShortYear } from '../../common/values/completeShortYear';
import { isDay } from '../../common/values/days';
import { latinDigits } from '../../common/values/latinDigits';
import type { TextKey } from '../frame/textKey';

const YEAR_FIRST = /^(\d{4})\D(\d{1,2})\D(\d{1,2})$/;
const WITHOUT_MARKS = /^(\d{4})(\d{2})(\d{2})$/;
/** The local way of writing dates; the field then shows the parsed date. */
const DAY_FIRST = /^(\d{1,2})\D(\d{1,2})\D(\d{4})$/;

/** Year, month and day. */
function partsOf(text: string): string[] {
  const yearFirst = YEAR_FIRST.exec(text) ?? WITHOUT_MARKS.exec(text);
  return yearFirst?.slice(1) ?? DAY_FIRST.exec(text)?.slice(1).reverse() ?? [];
}

const normalize = (typed: string) => completeShortYear(latinDigits(typed).trim());

/** Parses a typed date into YYYY-MM-DD. Empty text stays empty, an invalid date gives null. */
export function readDay(typed: string): string | null {
  const text = normalize(typed);
  if (!text) return '';
  const [year, month, day] = partsOf(text);
  // Rejects typing errors such as 0206 for 2026.
  if (!year || !month || !day || year < '1900') return null;
  const read = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  return isDay(read) ? read : null;
}

const MONTH = /^(\d{4})\D?(\d{1,2})$/;
const MONTH_FIRST = /^(\d{1,2})\D(\d{4})$/;

/** The same for a month, as YYYY-MM. */
export function readMonth(typed: string): string | null {
  const text = normalize(typed);
  if (!text) return '';
  const [year, month] = MONTH.exec(text)?.slice(1) ?? MONTH_FIRST.exec(text)?.slice(1).reverse() ?? [];
  return readDay(`${year}-${month}-01`)?.slice(0, 7) ?? null;
}

/** The error message for an invalid date. */
export function dayError(typed: string): TextKey {
  const [year, month] = partsOf(normalize(typed));
  return readMonth(`${year}-${month}`) ? 'office.noSuchDay' : 'office.notADate';
}
