/**
 * Completes a year of two digits in a typed date: 24/12/26 becomes 24/12/2026. 24/12/20 is returned unchanged, as it may
 * be an unfinished 2026, and so is 24-12-26, which may begin with the year.
 */
export const expandShortYear = (text: string): string =>
  text.replace(/^(?<dayAndMonth>\d{1,2}([/.])\d{1,2}\2)(?!20)(?<year>\d\d)$/, '$<dayAndMonth>20$<year>');
