import { TextInput, type TextInputProps } from '@mantine/core';
import { isNumberInput } from '../api/company';
import { useTranslation } from '../frame/useTranslation';
import { readNumberInput } from './amounts';

interface MoneyInputProps extends Omit<TextInputProps, 'value' | 'onChange'> {
  value: string;
  /** The most that it takes behind the point. */
  decimals?: number;
  onChange(amount: string): void;
}

/** Takes an amount as people write it and holds it in plain digits. What is none stays, and its form is not saved. */
export function MoneyInput({ value, decimals, onChange, error, ...input }: MoneyInputProps) {
  const { t } = useTranslation();
  const isUnread = !isNumberInput(value);
  return (
    <TextInput
      inputMode="decimal"
      placeholder="0.00"
      {...input}
      value={value}
      error={error || (isUnread && t('common.validation.invalidAmount'))}
      data-unread={isUnread || undefined}
      onChange={(event) => onChange(readNumberInput(event.currentTarget.value, decimals))}
    />
  );
}
