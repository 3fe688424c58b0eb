import { TextInput, type TextInputProps } from '@mantine/core';
import { useTranslation } from '../frame/useTranslation';

interface WholeNumberInputProps extends Omit<TextInputProps, 'value' | 'onChange'> {
  value: string;
  onChange(digits: string): void;
}

/** Takes a number of days, months and the like: 10.5 stays as it was typed, and its form is not saved. */
export function WholeNumberInput({ value, onChange, error, ...input }: WholeNumberInputProps) {
  const { t } = useTranslation();
  const isUnread = /\D/.test(value);
  return (
    <TextInput
      inputMode="numeric"
      {...input}
      value={value}
      error={isUnread ? t('common.validation.wholeNumber') : error}
      data-unread={isUnread || undefined}
      // A comma separates thousands.
      onChange={(event) => onChange(event.currentTarget.value.replace(/[\s,]/g, ''))}
    />
  );
}
