import { latinDigits } from '../../common/values/latinDigits';

/** Normalizes a phone number: "+880 1712-345678" and "০১৭১২৩৪৫৬৭৮" are the same. */
export function phoneKey(phone: string): string {
  const digits = latinDigits(phone).replace(/\D/g, '');
  return digits.startsWith('880') ? digits.slice(2) : digits;
}

/** Normalizes a phone number, and restores the leading zero that spreadsheets drop. */
export function readPhone(text: string): string {
  const key = phoneKey(text);
  return /^1\d{9}$/.test(key) ? `0${key}` : key;
}

/** Whether a number from `readPhone` is a Bangladeshi mobile number. */
export const isMobile = (phone: string): boolean => /^01[3-9]\d{8}$/.test(phone);

/** Returns a test for a typed query: a phone number in any format, or words that occur in the text or the numbers. */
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
