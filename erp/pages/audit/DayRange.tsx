import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../../shared/DateField';

interface DayRangeProps {
  range: DateRange;
  onChange(range: DateRange): void;
}

export function DayRange({ range, onChange }: DayRangeProps) {
  const { t } = useTranslation();
  return (
    <>
      <DateField
        label={t('common.field.startDate')}
        value={range.date_from ?? ''}
        onChange={(day) => onChange({ ...range, date_from: day })}
      />
      <DateField
        label={t('common.field.endDate')}
        value={range.date_to ?? ''}
        onChange={(day) => onChange({ ...range, date_to: day })}
      />
    </>
  );
}
