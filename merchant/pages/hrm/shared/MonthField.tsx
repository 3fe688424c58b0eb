import { TextInput } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';

const MONTH_PATTERN = /^\d{4}-(0[1-9]|1[0-2])$/;

interface MonthFieldProps {
  /** Such as 2026-03. */
  value: string;
  /** Called with an empty string while the month is incomplete. */
  onChange(month: string): void;
}

/** Browsers without month inputs show a text field instead, which behaves the same. */
export function MonthField({ value, onChange }: MonthFieldProps) {
  const { t } = useTranslation();
  const [typed, setTyped] = useState<string | null>(null);

  function handleInput(text: string) {
    setTyped(text);
    onChange(MONTH_PATTERN.test(text) ? text : '');
  }

  return (
    <TextInput
      type="month"
      inputMode="numeric"
      placeholder="YYYY-MM"
      aria-label={t('hrm.payroll.period')}
      value={typed ?? value}
      onChange={(event) => handleInput(event.currentTarget.value)}
      onBlur={() => setTyped(null)}
    />
  );
}
