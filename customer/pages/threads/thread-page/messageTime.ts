import { formatExactTime } from '../../../shared/dateTexts';

/** Time of day for today's messages, else date and time. */
export function formatMessageTime(time: string, now = new Date()): string {
  const date = new Date(time);
  return date.toDateString() === now.toDateString()
    ? date.toLocaleTimeString('en-GB', { hour: '2-digit', minute: '2-digit' })
    : formatExactTime(time);
}
