import { TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

const MONTH = /^\d{4}-(0[1-9]|1[0-2])$/;

interface MonthFieldProps {
  /** Such as 2026-03. */
  value: string;
  /** Gets an empty text while there is no whole month in the field. */
  onChange(month: string): void;
}

/** Some browsers have no field for months: there it is a plain one, and what is typed counts as it does in the others. */
export function MonthField({ value, onChange }: MonthFieldProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState<string | null>(null);

  function type(text: string) {
    setTyped(text);
    onChange(MONTH.test(text) ? text : '');
  }

  return (
    <TextInput
      type="month"
      inputMode="numeric"
      placeholder="YYYY-MM"
      aria-label={t('hrm.payroll.period')}
      value={typed ?? value}
      onChange={(event) => type(event.currentTarget.value)}
      onBlur={() => setTyped(null)}
    />
  );
}
