import { plainNumber } from './latinDigits';

export interface NumberRule {
  /** Maximum number of decimals that the service stores; 0 for whole numbers. */
  decimals?: number | undefined;
  min?: number | undefined;
  max?: number | undefined;
  /** Also accepts 15% for 15. */
  isPercent?: boolean | undefined;
}

/** The plain digits, or the key of the error message. */
export type NumberReading =
  | { digits: string; fault?: undefined }
  | {
      digits?: undefined;
      fault: 'notANumber' | 'wholeNumber' | 'fewerDecimals' | 'atLeast' | 'atMost';
      count: number;
    };

/** Currency marks: Tk 500, ৳500, 500/-, ৫০০ টাকা, and 500 BDT, as copied from our own pages. */
const MARKS = /^(?:BDT|Tk\.?|৳)|(?:BDT|Tk\.?|taka|টাকা|৳|\/[-=])$/gi;
/** 25,000 and 1,00,000.50, but neither 12,50 nor 25.000,50: those may mean another number. */
const NUMBER = /^([-+]?)(\d+|[1-9]\d{0,2}([ ,])(?:\d{2,3}\3)*\d{3})(\.\d*)?$/;
/** Larger numbers lose precision with four decimals. A scanned code mostly is larger. */
const MOST = 99_999_999_999;

/** Reads a number in any format in which users type it. */
export function readNumber(
  typed: string,
  { decimals = 4, min = 0, max = MOST, isPercent = false }: NumberRule = {},
): NumberReading {
  // Restored values may come from an older build, which stored numbers.
  const written = plainNumber(String(typed)).trim();
  if (!written) return { digits: '' };
  const text = written
    .replace(isPercent ? /[%٪]$/ : MARKS, '')
    .replace('−', '-')
    // On Arabic, Persian and Urdu keyboards.
    .replaceAll('٬', ',')
    .replace('٫', '.')
    .trim();
  const [, sign, whole, , fraction = ''] = NUMBER.exec(text) ?? [];
  if (!whole) return { fault: decimals === 0 ? 'wholeNumber' : 'notANumber', count: decimals };
  if (fraction.replace(/0+$/, '').length > decimals + 1) {
    return { fault: decimals === 0 ? 'wholeNumber' : 'fewerDecimals', count: decimals };
  }
  const digits = `${sign === '-' ? '-' : ''}${whole.replace(/\D|^0+(?=\d)/g, '')}${fraction.slice(0, decimals ? decimals + 1 : 0)}`;
  if (Number(digits) < min) return { fault: 'atLeast', count: min };
  if (Number(digits) > max) return { fault: 'atMost', count: max };
  return { digits };
}

/** For totals that are shown during typing: invalid text, such as 1e3, counts as 0. */
export const numberOrZero = (typed: string, rule?: NumberRule) => Number(readNumber(typed, rule).digits) || 0;
