import '@mantine/dates/styles.css';
import 'dayjs/locale/ar';
import 'dayjs/locale/bn';
import 'dayjs/locale/es';
import 'dayjs/locale/fa';
import 'dayjs/locale/fr';
import 'dayjs/locale/hi';
import 'dayjs/locale/ur';
import 'dayjs/locale/zh';
import { DatePicker, MonthPicker } from '@mantine/dates';
import { useToday } from '../../common/values/useToday';
import { useTranslation } from '../frame/useTranslation';

interface CalendarProps {
  isMonth: boolean;
  value: string;
  onPick(day: string): void;
}

/** Weeks begin on Saturday, as everywhere in Bangladesh. */
export default function Calendar({ isMonth, value, onPick }: CalendarProps) {
  const { i18n } = useTranslation();
  const today = useToday();
  const day = isMonth && value ? `${value}-01` : value;
  const picker = {
    locale: i18n.language,
    value: day || null,
    defaultDate: day || today,
  };
  if (isMonth) return <MonthPicker {...picker} onChange={(month) => month && onPick(month.slice(0, 7))} />;
  return (
    <DatePicker
      {...picker}
      firstDayOfWeek={6}
      weekendDays={[5]}
      onChange={(picked) => picked && onPick(picked)}
    />
  );
}
