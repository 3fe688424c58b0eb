import { addDays, BUSINESS_ZONE, today as dayNow, dayOf } from '../../../../common/values/days';

type Time = string | null | undefined;

const britishFormatter = (options: Intl.DateTimeFormatOptions) => {
  const format = new Intl.DateTimeFormat('en-GB', { ...options, timeZone: BUSINESS_ZONE });
  return (date: Date) => format.format(date);
};
const clock = britishFormatter({ hour: '2-digit', minute: '2-digit' });
const shortDay = britishFormatter({ day: 'numeric', month: 'short' });
const longDay = britishFormatter({ day: 'numeric', month: 'short', year: 'numeric' });

interface Labels {
  today(date: Date): string;
  yesterday(date: Date): string;
  older(date: Date): string;
}

/** Formats a time depending on how many days ago it was. */
const labelled =
  ({ today, yesterday, older }: Labels) =>
  (time: Time, now = dayNow()): string => {
    const date = new Date(time ?? '');
    const day = dayOf(time);
    if (!day) return '';
    if (day === now) return today(date);
    return day === addDays(now, -1) ? yesterday(date) : older(date);
  };

const dayAndClock = (date: Date) => `${shortDay(date)}, ${clock(date)}`;

export const formatConversationTime = labelled({
  today: clock,
  yesterday: () => 'Yesterday',
  older: shortDay,
});
export const formatMessageTime = labelled({ today: clock, yesterday: dayAndClock, older: dayAndClock });
export const formatDayLabel = labelled({
  today: () => 'Today',
  yesterday: () => 'Yesterday',
  older: longDay,
});
