/**
 * Turns the service's time strings into British-style texts in the device's time zone. One factory
 * builds the absolute formats, and the relative one falls back to a plain date.
 */
const MINUTE = 60_000;

/**
 * An unreadable time gives an empty text instead of "Invalid Date".
 */
const formatterFor = (options?: Intl.DateTimeFormatOptions) => (time: string) => {
  const date = new Date(time);
  return Number.isNaN(date.getTime()) ? '' : date.toLocaleString('en-GB', options);
};

/** "21 Dec 2026, 10:12" */
export const formatDateTime = formatterFor({
  day: 'numeric',
  month: 'short',
  year: 'numeric',
  hour: '2-digit',
  minute: '2-digit',
});

/** "21/12/2026, 10:12:26" */
export const formatExactTime = formatterFor();

const formatDay = formatterFor({ day: '2-digit', month: '2-digit', year: 'numeric' });

/** Relative time such as "3 hours ago"; the date after a week. */
export function formatRelativeTime(time: string, now = Date.now()): string {
  // Rounds down at each step: 1439 minutes are 23 hours and 0 days. A future time gives negative
  // minutes, hence "Just now"; NaN fails each comparison and ends in formatDay's empty text.
  const minutes = Math.floor((now - Date.parse(time)) / MINUTE);
  const hours = Math.floor(minutes / 60);
  const days = Math.floor(hours / 24);
  if (minutes < 1) return 'Just now';
  if (minutes < 60) return `${minutes}m ago`;
  if (hours < 24) return `${hours}h ago`;
  return days < 7 ? `${days}d ago` : formatDay(time);
}
