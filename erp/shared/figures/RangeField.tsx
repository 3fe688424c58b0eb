import { CloseButton, Text, TextInput } from '@mantine/core';
import { useDebouncedCallback } from '@mantine/hooks';
import { useState } from 'react';
import type { DateRange } from '../../api/company';
import { useTranslation } from '../../frame/useTranslation';
import classes from './RangeField.module.css';

interface RangeFieldProps {
  label?: string;
  range: DateRange;
  onChange(range: DateRange): void;
}

/** From which day to which; both may stay open. */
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
}

/** While a date is typed the browser gives years like 0002 on the way, which nobody wants to see a report of. */
const isTyped = (day: string) => day === '' || day >= '1900';

/** A day that is passed on once its typing pauses. */
export function DayField({ label, isLabelShown = false, value, onChange }: DayFieldProps) {
  const [typed, setTyped] = useState({ over: value, day: value });
  const tell = useDebouncedCallback(onChange, 500);
  return (
    <TextInput
      type="date"
      label={isLabelShown && label}
      aria-label={label}
      value={typed.over === value ? typed.day : value}
      onChange={({ currentTarget }) => {
        const day = currentTarget.value;
        setTyped({ over: value, day });
        if (isTyped(day)) tell(day);
        else tell.cancel();
      }}
      onBlur={() => tell.flush()}
    />
  );
}
