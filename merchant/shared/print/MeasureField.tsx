import { NumberInput, type NumberInputProps } from '@mantine/core';
import { useState } from 'react';

interface MeasureFieldProps extends Omit<NumberInputProps, 'value' | 'onChange'> {
  value: number;
  /** The value of an empty field, and of a 0 if `min` is above 0. */
  fallback: number;
  min?: number;
  max?: number;
  onChange(value: number): void;
}

/** A field for measures with a live preview: `onChange` always gets a valid value within the bounds. */
export function MeasureField({ value, fallback, onChange, ...input }: MeasureFieldProps) {
  const { min = Number.NEGATIVE_INFINITY, max = Number.POSITIVE_INFINITY } = input;
  const [typed, setTyped] = useState<string | number | null>(null);
  return (
    <NumberInput
      // Measures never have thousands separators, so 12,5 is 12.5.
      allowedDecimalSeparators={['.', ',']}
      // The bounds are applied in `onChange`. Mantine would change a 0 to the minimum on blur.
      clampBehavior="none"
      {...input}
      value={typed ?? value}
      onChange={(entered) => {
        setTyped(entered);
        const number = Number.parseFloat(String(entered));
        const isEmpty = Number.isNaN(number) || (number === 0 && min > 0);
        onChange(Math.min(max, Math.max(min, isEmpty ? fallback : number)));
      }}
      onBlur={() => setTyped(null)}
    />
  );
}
