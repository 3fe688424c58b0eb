import { dayOf } from '../../../common/values/days';
import { latinDigits } from '../../../common/values/latinDigits';
import { readNumber } from '../../../common/values/readNumber';
import { moment } from '../../core/days';

/** What people and spreadsheets write into the cells of a table. */

/** "৳ ১,১৮০.৫০" and "১১৮০.৫ টাকা" are 1180.5. What spreadsheets have divided, such as 333.3333333333, is a number too. */
export function numberIn(text: string): number {
  const { digits } = readNumber(text.replace(/টাকা|taka/i, ''), { decimals: 20 });
  return digits ? Number(digits) : Number.NaN;
}

/**
 * What one piece costs. The total helps out where the price is missing, and is compared where it isn't. `isUnread`: the
 * table says a price, but nobody can tell which.
 */
export function readPrice(
  priceText: string,
  totalText: string,
  qty: number,
): { price?: number; isUnread: boolean; notes: string[] } {
  const [asked, total] = [priceText, totalText].map(numberIn) as [number, number];
  const notes = [
    ...(priceText && !(asked >= 0) ? [`The price "${priceText}" cannot be read`] : []),
    ...(totalText && !(total >= 0) ? [`The total "${totalText}" cannot be read`] : []),
  ];
  const price = asked >= 0 ? asked : round(total / qty);
  if (!Number.isFinite(price)) return { isUnread: notes.length > 0, notes };
  const cost = round(price * qty);
  // Mostly a delivery charge is in it.
  if (total >= 0 && qty > 0 && round(total) !== cost)
    notes.push(`The total ${total} is not ${qty} × ${price}; it becomes ${cost}`);
  return { price, isUnread: false, notes };
}

const round = (amount: number): number => Math.round(amount * 100) / 100;

const MONTHS = ['jan', 'feb', 'mar', 'apr', 'may', 'jun', 'jul', 'aug', 'sep', 'oct', 'nov', 'dec'];

/** 2026-03-01 for every way of writing it; the day stands before the month, as everywhere in Bangladesh. */
export function readDay(text: string): string | null {
  // Spreadsheets write 5-Jan-26 by themselves.
  const digits = latinDigits(text).replace(
    /[\s-]+([a-z]{3})[a-z]*[\s,-]+/i,
    (_, month) => `-${MONTHS.indexOf(month.toLowerCase()) + 1}-`,
  );
  const parts = digits.match(/^(\d{1,4})[-/.](\d{1,2})[-/.](\d{1,4})(\s|T|$)/);
  if (!parts) return null;
  const [first = '', month = '', last = ''] = parts.slice(1);
  const [year, day] = first.length === 4 ? [first, last] : [last.length === 2 ? `20${last}` : last, first];
  const written = `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`;
  const time = moment(written, 'first');
  return Number.isFinite(time) && dayOf(time) === written ? written : null;
}
