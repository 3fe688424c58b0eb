import { PinInput } from '@mantine/core';

export const CODE_LENGTH = 6;

interface OneTimeCodeInputProps {
  value: string;
  onChange(code: string): void;
  /** What the code is, for those who cannot see the page. */
  label: string;
  autoFocus?: boolean;
  error?: boolean;
}

/** Six cells for the digits of a code from a message or an authenticator app. */
export function OneTimeCodeInput({ label, ...input }: OneTimeCodeInputProps) {
  return (
    <PinInput {...input} length={CODE_LENGTH} type="number" oneTimeCode ariaLabel={label} placeholder="" />
  );
}
