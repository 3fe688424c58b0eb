import { TextInput, type TextInputProps } from '@mantine/core';
import { sanitizeAmountInput } from './amounts';

interface MoneyInputProps extends Omit<TextInputProps, 'value' | 'onChange'> {
  value: string;
  onChange(amount: string): void;
}

/** Takes digits and one point; the amount stays the text that was typed. */
export const MoneyInput = ({ onChange, ...input }: MoneyInputProps) => (
  <TextInput
    inputMode="decimal"
    placeholder="0.00"
    {...input}
    onChange={(event) => onChange(sanitizeAmountInput(event.currentTarget.value))}
  />
);
