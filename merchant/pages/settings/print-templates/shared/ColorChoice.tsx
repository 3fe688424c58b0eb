import { ColorInput, type ColorInputProps, isColorValid } from '@mantine/core';

/**
 * A colour on paper. Only a text that is none gives way to the last one when the field is left: the library would set
 * the colour again each time, though somebody only passed it with the keyboard.
 */
export const ColorChoice = ({ value = '', ...field }: ColorInputProps) => (
  <ColorInput
    {...field}
    withEyeDropper={false}
    value={value}
    fixOnBlur={value !== '' && !isColorValid(value)}
  />
);
