/** The day of a timestamp in the browser's own form; empty when it cannot be read. */
export function toLocaleDateText(timestamp: string | null | undefined): string {
  const date = new Date(timestamp ?? '');
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleDateString();
}
