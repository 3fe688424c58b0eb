import { formatExactTime } from '../../../shared/dateTexts';

/** The hour of a message from today; the day too of an older one. */
export function formatMessageTime(time: string, now = new Date()): string {
  const date = new Date(time);
  return date.toDateString() === now.toDateString()
    ? date.toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' })
    : formatExactTime(time);
}
