import { TextInput } from '@mantine/core';
import type { ChangeEvent } from 'react';
import { useTranslation } from 'react-i18next';

interface CodAmountInputProps {
  value: string;
  onChange: (value: string) => void;
}

/** What the courier collects at the door. Its owner fills it again when somebody empties it. */
export function CodAmountInput({ value, onChange }: CodAmountInputProps) {
  const { t } = useTranslation();

  function change({ currentTarget: field }: ChangeEvent<HTMLInputElement>) {
    onChange(field.value);
    // What is typed next has to take the place of the refilled amount, not to lengthen it.
    if (field.value === '') requestAnimationFrame(() => field.select());
  }

  return (
    <TextInput
      flex="1 1 120px"
      inputMode="decimal"
      label={t('shipping.codAmount')}
      placeholder={t('shipping.codHint')}
      value={value}
      onChange={change}
    />
  );
}
