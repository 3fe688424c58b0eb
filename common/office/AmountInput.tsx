import { NumberInput, type NumberInputProps } from '@mantine/core';

/** Takes money, with the four decimals that the services keep. */
export const AmountInput = (props: NumberInputProps) => (
  <NumberInput min={0} allowNegative={false} decimalScale={4} inputMode="decimal" {...props} />
);
