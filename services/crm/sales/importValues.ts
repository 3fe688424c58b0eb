import { dayOf } from '../../../common/values/days';
import { latinDigits } from '../../../common/values/latinDigits';
import { readNumber } from '../../../common/values/readNumber';
import { boundaryTime } from '../../core/days';

/** Parsers for cell values, as typed by people or written by spreadsheets. */

/** Parses "৳ ১,১৮০.৫০" and "১১৮০.৫ টাকা" as 1180.5, and also accepts results of divisions, such as 333.3333333333. */
export function parseDecimal(text: string): number {
  const { digits } = readNumber(text.replace(/টাকা|taka/i, ''), { decimals: 20 });
  return digits ? Number(digits) : Number.NaN;
}

/**
 * Unit price. Derived from the total if missing, otherwise compared with it. `isUnreadable` means that the file has
 * a price that can't be read.
 */
export function readPrice(
  priceText: string,
  totalText: string,
  qty: number,
): { price?: number; isUnreadable: boolean; notes: string[] } {
  const [asked, total] = [priceText, totalText].map(parseDecimal) as [number, number];
  const notes = [
    ...(priceText && !(asked >= 0) ? [`The price "${priceText}" cannot be read`] : []),
    ...(totalText && !(total >= 0) ? [`The total "${totalText}" cannot be read`] : []),
  ];
  const price = asked >= 0 ? asked : round(total / qty);
  if (!Number.isFinite(price)) return { isUnreadable: notes.length > 0, notes };
  const cost = round(price * qty);
  // The total often includes a delivery charge.
  if (total >= 0 && qty > 0 && round(total) !== cost)
    notes.push(`The total ${total} is not ${qty} × ${price}; it becomes ${cost}`);
  return { price, isUnreadable: false, notes };
}

const round = (amount: number): number => Math.round(amount * 100) / 100;

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];

/** Parses a date in any common format to YYYY-MM-DD. The day comes before the month, as usual in Bangladesh. */
export function readDay(text: string): string | null {
  // Spreadsheets often format dates as 5-Jan-26.
  const digits = latinDigits(text).replace(
    /[\s-]+([a-z]{3})[a-z]*[\s,-]+/i,
    (_, month) => `-${MONTHS.indexOf(month.toLowerCase()) + 1}-`,
  );
  const parts = digits.match(/^(\d{1,4})[-/.](\d{1,2})[-/.](\d{1,4})(\s|T|$)/);
  if (!parts) return null;
  const [first = '', month = '', last = ''] = parts.slice(1);
  const [year, day] = first.length === 4 ? [first, last] : [last.length === 2 ? `20${last}` : last, first];
  const written = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  const time = boundaryTime(written, 'first');
  return Number.isFinite(time) && dayOf(time) === written ? written : null;
}
