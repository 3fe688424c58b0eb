import { TextInput, type TextInputProps } from '@mantine/core';
import { useFocusWithin } from '@mantine/hooks';
import { useTranslation } from 'react-i18next';
import { isPlainDecimal } from '../../common/office/values/amounts';

interface DecimalInputProps extends TextInputProps {
  value: string;
  decimals?: number;
}

/** A number that goes out as it is typed. One that cannot, such as "1,000", is told at the field. */
export function DecimalInput({ value, decimals, error, ...input }: DecimalInputProps) {
  const { t } = useTranslation();
  const { ref, focused } = useFocusWithin<HTMLInputElement>();
  // "12." is on its way to 12.5.
  const isFine = !value.trim() || isPlainDecimal(value, decimals) || (focused && /^\s*\d+\.$/.test(value));
  return (
    <TextInput
      {...input}
      ref={ref}
      inputMode="decimal"
      autoComplete="off"
      value={value}
      error={isFine ? error : t('common.plainNumber')}
    />
  );
}
