import { completeShortYear } from '../../common/values/completeShortYear';
import { latinDigits } from '../../common/values/latinDigits';

const DAY_FIRST = /^(0?[1-9]|[12]\d|3[01])\D(0?[1-9]|1[0-2])\D(\d{4})$/;

/**
 * Converts a typed date for the services: 24/12/2026 and 24/12/26 become 2026-12-24. Other text is returned unchanged, as the
 * services report it.
 */
export const normalizeTypedDate = (text: string): string =>
  completeShortYear(latinDigits(text.trim())).replace(
    DAY_FIRST,
    (_, day: string, month: string, year: string) =>
      `${year}-${month.padStart(2, '0')}-${day.padStart(2, '0')}`,
  );
