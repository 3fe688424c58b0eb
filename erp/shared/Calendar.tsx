import '@mantine/dates/styles.css';
import 'dayjs/locale/ar';
import 'dayjs/locale/bn';
import 'dayjs/locale/es';
import 'dayjs/locale/fa';
import 'dayjs/locale/fr';
import 'dayjs/locale/hi';
import 'dayjs/locale/ur';
import 'dayjs/locale/zh';
import { DatePicker } from '@mantine/dates';
import { useTranslation } from '../frame/useTranslation';

interface CalendarProps {
  value: string;
  min: string | undefined;
  max: string | undefined;
  onPick(day: string): void;
}

/** Weeks begin on Saturday, as everywhere in Bangladesh. */
export default function Calendar({ value, min, max, onPick }: CalendarProps) {
  const { i18n } = useTranslation();
  return (
    <DatePicker
      locale={i18n.language}
      firstDayOfWeek={6}
      weekendDays={[5]}
      value={value || null}
      defaultDate={value || undefined}
      minDate={min || undefined}
      maxDate={max || undefined}
      onChange={(day) => day && onPick(day)}
    />
  );
}
