import { Select } from '@mantine/core';
import { useToday } from '../../../../common/values/useToday';
import { useTranslation } from '../../../frame/useTranslation';

interface MonthFieldsProps {
  month: number;
  year: number;
  onChange(chosen: { month: number; year: number }): void;
}

export function MonthFields({ month, year, onChange }: MonthFieldsProps) {
  const { t, i18n } = useTranslation();
  const names = new Intl.DateTimeFormat(i18n.language, { month: 'long' });
  const thisYear = Number(useToday().slice(0, 4));
  return (
    <>
      <Select
        label={t('common.field.month')}
        data={Array.from({ length: 12 }, (_, index) => ({
          value: String(index + 1),
          label: names.format(new Date(2000, index)),
        }))}
        value={String(month)}
        allowDeselect={false}
        onChange={(value) => onChange({ month: Number(value), year })}
      />
      <Select
        label={t('common.field.year')}
        data={[thisYear - 1, thisYear, thisYear + 1].map(String)}
        value={String(year)}
        allowDeselect={false}
        onChange={(value) => onChange({ month, year: Number(value) })}
      />
    </>
  );
}
