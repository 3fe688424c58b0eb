import { formatterOf } from '../../../../common/office/values/dates';

/** Formats date and time for the user's language. Invalid values are returned as they are. */
export function formatTimestamp(time: string | null | undefined, language: string): string {
  // Without a region, English would put the month first.
  const locale = navigator.languages.find((one) => one.startsWith(language)) ?? language;
  return formatterOf(locale)(time);
}
