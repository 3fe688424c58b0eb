import { formatterOf } from '../../../../common/office/values/dates';

/** Date and time in the way of the screen's language; what is no time stays as it is. */
export function formatTimestamp(time: string | null | undefined, language: string): string {
  // English alone would put the month first, wherever one is.
  const place = navigator.languages.find((one) => one.startsWith(language)) ?? language;
  return formatterOf(place)(time);
}
