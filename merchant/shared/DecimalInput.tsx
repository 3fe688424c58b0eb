import { TextInput, type TextInputProps } from '@mantine/core';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { isPlainDecimal } from '../../common/office/values/amounts';

interface DecimalInputProps extends Omit<TextInputProps, 'onFocus'> {
  value: string;
  /** As many as the service keeps behind the point. */
  decimals?: number;
}

/** An amount that is sent as it is typed. Of one that the service won't take, such as 1,000, the field itself says why. */
export function DecimalInput({ decimals = 4, error, ...field }: DecimalInputProps) {
  const { t } = useTranslation();
  const [isLeft, setIsLeft] = useState(false);
  const isUnread = field.value.trim() !== '' && !isPlainDecimal(field.value, decimals);
  // "12." is on its way to 12.5; a comma only gets worse.
  const isTold = isUnread && (isLeft || field.value.includes(','));
  return (
    <TextInput
      dir="ltr"
      inputMode="decimal"
      autoComplete="off"
      {...field}
      error={isTold ? t('common.plainAmount', { decimals }) : error}
      data-unread={isUnread || undefined}
      onFocus={() => setIsLeft(false)}
      onBlur={(event) => {
        setIsLeft(true);
        field.onBlur?.(event);
      }}
      onKeyDown={(event) => {
        if (event.key === 'Enter') setIsLeft(true);
        field.onKeyDown?.(event);
      }}
    />
  );
}
