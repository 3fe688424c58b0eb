import { NumberInput, type NumberInputProps } from '@mantine/core';
import { useState } from 'react';

interface MeasureFieldProps extends Omit<NumberInputProps, 'value' | 'onChange'> {
  value: number;
  /** What an emptied field counts as, and 0 where the smallest measure is larger. */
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
      // The bounds hold below. The library's own make the smallest measure of a 0 when the field is left.
      clampBehavior="none"
      {...input}
      value={typed ?? value}
      onChange={(given) => {
        setTyped(given);
        const number = Number.parseFloat(String(given));
        const isNone = Number.isNaN(number) || (number === 0 && min > 0);
        onChange(Math.min(max, Math.max(min, isNone ? fallback : number)));
      }}
      onBlur={() => setTyped(null)}
    />
  );
}
