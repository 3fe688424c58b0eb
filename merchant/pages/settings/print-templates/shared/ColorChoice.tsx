import { ColorInput, type ColorInputProps, isColorValid } from '@mantine/core';

/**
 * A colour for printing. On blur, only invalid text is replaced by the last colour: by default, the field would set
 * its colour again each time, even if it was only focused.
 */
export const ColorChoice = ({ value = '', ...field }: ColorInputProps) => (
  <ColorInput
    {...field}
    withEyeDropper={false}
    value={value}
    fixOnBlur={value !== '' && !isColorValid(value)}
  />
);
