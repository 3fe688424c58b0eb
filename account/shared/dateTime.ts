/** A timestamp in the form of that language, or of the browser; as it came when it cannot be read. */
export function toDateTimeText(timestamp: string | null | undefined, language?: string): string {
  if (!timestamp) return '—';
  const date = new Date(timestamp);
  return Number.isNaN(date.getTime()) ? timestamp : date.toLocaleString(language);
}
