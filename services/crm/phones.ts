import { latinDigits } from '../../common/values/latinDigits';

/** One form for every way of writing a number: "+880 1712-345678" and "০১৭১২৩৪৫৬৭৮" are the same phone. */
export function phoneKey(phone: string): string {
  const digits = latinDigits(phone).replace(/\D/g, '');
  return digits.startsWith('880') ? digits.slice(2) : digits;
}

/** A phone out of somebody's table. Spreadsheets take it for a number and drop its leading zero. */
export function readPhone(text: string): string {
  const key = phoneKey(text);
  return /^1\d{9}$/.test(key) ? `0${key}` : key;
}

/** Of Bangladesh, as `readPhone` gives it. */
export const isMobile = (phone: string): boolean => /^01[3-9]\d{8}$/.test(phone);

/**
 * Finds people by what somebody has typed: a phone however it is written, or words that all occur in a text or a number
 * of theirs.
 */
export function personSearch(query: string): (text: string, phones: readonly string[]) => boolean {
  const typed = latinDigits(query.toLowerCase());
  const words = typed.split(/\s+/).filter(Boolean);
  const key = phoneKey(typed);
  const isPhone = key.length >= 5 && /^[\d\s+()-]+$/.test(typed);
  return (text, phones) => {
    if (isPhone && phones.some((phone) => phoneKey(phone).includes(key))) return true;
    const known = latinDigits(`${text} ${phones.join(' ')}`.toLowerCase());
    return words.every((word) => known.includes(word));
  };
}
