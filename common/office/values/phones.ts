import { latinDigits } from '../../values/latinDigits';

/** Mobile numbers of Bangladesh: 01712345678 nationally, 8801712345678 internationally. */
const MOBILE = /^(?:88)?01[3-9]\d{8}$/;

const digitsOf = (text: string) => latinDigits(text).replace(/\D/g, '');

export const isBdMobile = (text: string) => MOBILE.test(digitsOf(text));

/** The number for chat links: country code and number, only digits. */
export function toBdPhoneDigits(phone: string): string {
  const digits = digitsOf(phone);
  return digits.startsWith('0') ? `88${digits}` : digits;
}

/** The number for `tel:` links. One without 0 or country code stays as typed, as a plus would dial abroad. */
export function toTelNumber(phone: string): string {
  const digits = toBdPhoneDigits(phone);
  return digits.startsWith('88') ? `+${digits}` : phone;
}
