import { latinDigits } from '../../common/values/latinDigits';

const DAY_FIRST = /^(0?[1-9]|[12]\d|3[01])\D(0?[1-9]|1[0-2])\D(\d{4})$/;

/** A typed day as the services read it: 24/12/2026 is 2026-12-24. What is no day goes as it was typed: they say so. */
export const typedDay = (text: string): string =>
  latinDigits(text.trim()).replace(
    DAY_FIRST,
    (_, day: string, month: string, year: string) =>
      `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`,
  );
