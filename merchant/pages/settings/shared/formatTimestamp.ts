/** Date and time in the way of the screen's language; what is no time stays as it is. */
export function formatTimestamp(time: string | null | undefined, language: string): string {
  if (!time) return '—';
  const date = new Date(time);
  return Number.isNaN(date.getTime()) ? time : date.toLocaleString(language);
}
