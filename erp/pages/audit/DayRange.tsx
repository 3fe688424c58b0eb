import { TextInput } from '@mantine/core';
import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';

interface DayRangeProps {
  range: DateRange;
  onChange(range: DateRange): void;
}

export function DayRange({ range, onChange }: DayRangeProps) {
  const { t } = useTranslation();
  return (
    <>
      <TextInput
        type="date"
        label={t('common.field.startDate')}
        value={range.date_from ?? ''}
        onChange={(event) => onChange({ ...range, date_from: event.currentTarget.value })}
      />
      <TextInput
        type="date"
        label={t('common.field.endDate')}
        value={range.date_to ?? ''}
        onChange={(event) => onChange({ ...range, date_to: event.currentTarget.value })}
      />
    </>
  );
}
