/**
 * Completes a year of two digits in a typed date: 24/12/26 becomes 24/12/2026. 24/12/19 and 24/12/20 are returned
 * unchanged, as they may be an unfinished 1999 or 2026, and so is 24-12-26, which may begin with the year.
 */
export const completeShortYear = (text: string): string =>
  text.replace(/^(?<dayAndMonth>\d{1,2}([/.])\d{1,2}\2)(?!19|20)(?<year>\d\d)$/, '$<dayAndMonth>20$<year>');
