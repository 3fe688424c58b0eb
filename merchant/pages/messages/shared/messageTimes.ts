import { formatLocalDate } from '../../../../common/office/values/dates';

type Time = string | null | undefined;

const inBritish = (options: Intl.DateTimeFormatOptions) => {
  const format = new Intl.DateTimeFormat('en-GB', options);
  return (date: Date) => format.format(date);
};
const clock = inBritish({ hour: '2-digit', minute: '2-digit' });
const shortDay = inBritish({ day: 'numeric', month: 'short' });
const longDay = inBritish({ day: 'numeric', month: 'short', year: 'numeric' });

interface Labels {
  today(date: Date): string;
  yesterday(date: Date): string;
  older(date: Date): string;
}

/** Writes a time by how far its day lies back on this machine's calendar. */
const labelled =
  ({ today, yesterday, older }: Labels) =>
  (time: Time, now = new Date()): string => {
    const date = new Date(time ?? '');
    if (Number.isNaN(date.getTime())) return '';
    const day = formatLocalDate(date);
    if (day === formatLocalDate(now)) return today(date);
    const dayBefore = new Date(now.getFullYear(), now.getMonth(), now.getDate() - 1);
    return day === formatLocalDate(dayBefore) ? yesterday(date) : older(date);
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
