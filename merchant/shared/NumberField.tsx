import { NumberInput, type NumberInputProps } from '@mantine/core';
import { useState } from 'react';

interface NumberFieldProps extends Omit<NumberInputProps, 'value' | 'onChange'> {
  value: number;
  /** What an emptied field counts as. */
  fallback: number;
  min?: number;
  max?: number;
  onChange(value: number): void;
}

/** Always gives a number within its bounds, while somebody may type one that is not there yet. */
export function NumberField({ value, fallback, onChange, ...input }: NumberFieldProps) {
  const { min = Number.NEGATIVE_INFINITY, max = Number.POSITIVE_INFINITY } = input;
  const [typed, setTyped] = useState<string | number | null>(null);
  return (
    <NumberInput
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
