import { CloseButton, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { type DateRange, isReversedRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import { DateField } from '../DateField';
import classes from './RangeField.module.css';

interface RangeFieldProps {
  label?: string;
  range: DateRange;
  onChange(range: DateRange): void;
}

/** A date range. Both ends may stay empty. */
export function RangeField({ label, range: { date_from, date_to }, onChange }: RangeFieldProps) {
  const { t } = useTranslation();
  return (
    <fieldset className={classes.range}>
      <Text component="legend" fw={500} p={0}>
        {label ?? t('common.dateRange.label')}
      </Text>
      <div className={classes.days}>
        <DayField
          label={t('common.field.startDate')}
          value={date_from ?? ''}
          onChange={(day) => onChange({ date_from: day, date_to })}
        />
        <span aria-hidden>–</span>
        <DayField
          label={t('common.field.endDate')}
          value={date_to ?? ''}
          onChange={(day) => onChange({ date_from, date_to: day })}
          error={isReversedRange({ date_from, date_to }) && t('office.turnedRange')}
        />
        <CloseButton
          aria-label={t('common.clear')}
          disabled={!date_from && !date_to}
          onClick={() => onChange({})}
        />
      </div>
    </fieldset>
  );
}

interface DayFieldProps {
  label: string;
  isLabelShown?: boolean;
  value: string;
  onChange(day: string): void;
  error?: ReactNode;
}

export function DayField({ label, isLabelShown = false, ...field }: DayFieldProps) {
  return <DateField label={isLabelShown && label} aria-label={label} {...field} />;
}
