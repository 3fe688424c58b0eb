import { NumberInput, type NumberInputProps } from '@mantine/core';
import { useState } from 'react';

interface MeasureFieldProps extends Omit<NumberInputProps, 'value' | 'onChange'> {
  value: number;
  /** What an emptied field counts as. */
  fallback: number;
  min?: number;
  max?: number;
  onChange(value: number): void;
}

/** For what is drawn while it is typed: always gives a measure within its bounds, and has steps for the arrow keys. */
export function MeasureField({ value, fallback, onChange, ...input }: MeasureFieldProps) {
  const { min = Number.NEGATIVE_INFINITY, max = Number.POSITIVE_INFINITY } = input;
  const [typed, setTyped] = useState<string | number | null>(null);
  return (
    <NumberInput
      // No paper is a thousand wide: 12,5 is 12.5.
      allowedDecimalSeparators={['.', ',']}
      {...input}
      value={typed ?? value}
      onChange={(given) => {
        setTyped(given);
        const number = Number.parseFloat(String(given));
        onChange(Math.min(max, Math.max(min, Number.isFinite(number) ? number : fallback)));
      }}
      onBlur={() => setTyped(null)}
    />
  );
}
