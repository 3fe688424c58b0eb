import { TextInput, type TextInputProps } from '@mantine/core';

/** A colour as hex text, chosen with the device's own picker. */
export const ColorField = (props: TextInputProps) => (
  <TextInput type="color" w={56} styles={{ input: { padding: 4, cursor: 'pointer' } }} {...props} />
);
