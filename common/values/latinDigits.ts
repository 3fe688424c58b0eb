/** Bengali, Hindi, Arabic, Persian and Urdu keyboards have their own digits; the services only accept 0 to 9. */
const OTHER_DIGITS = /[০-৯०-९٠-٩۰-۹]/g;

/** ০১৭১২ becomes 01712. */
export const latinDigits = (text: string) =>
  text.replace(OTHER_DIGITS, (digit) => {
    const code = digit.charCodeAt(0);
    // In Unicode the Arabic and Persian digits begin at a multiple of 16, the others six places later.
    return String((code < 0x900 ? code : code - 6) % 16);
  });

/** Also normalises invisible characters, blanks and dashes, as in numbers copied from a messenger. */
export const plainNumber = (text: string) =>
  latinDigits(text)
    .replace(/\p{Cf}/gu, '')
    .replace(/\p{Zs}/gu, ' ')
    .replace(/\p{Pd}/gu, '-');
