import { latinDigits } from '../../values/latinDigits';

/** Rules for Bangladesh mobile numbers: 01712345678 at home, 8801712345678 from abroad. */
const MOBILE = /^(?:88)?01[3-9]\d{8}$/;

const digitsOf = (text: string) => latinDigits(text).replace(/\D/g, '');

export const isBdMobile = (text: string) => MOBILE.test(digitsOf(text));

/** The number for chat links: country code and number, digits alone. */
export function toBdPhoneDigits(phone: string): string {
  const digits = digitsOf(phone);
  return digits.startsWith('0') ? `88${digits}` : digits;
}

/** The number behind `tel:`. One without its 0 or country code stays as typed: a plus would dial abroad. */
export function toTelNumber(phone: string): string {
  const digits = toBdPhoneDigits(phone);
  return digits.startsWith('88') ? `+${digits}` : phone;
}
