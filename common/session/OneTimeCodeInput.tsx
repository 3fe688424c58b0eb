import { PinInput } from '@mantine/core';
import { useEffect, useRef } from 'react';

export const CODE_LENGTH = 6;

interface OneTimeCodeInputProps {
  value: string;
  onChange(code: string): void;
  /** Describes the code to screen readers. */
  label: string;
  autoFocus?: boolean;
}

/** Six cells for the digits of a code from a message or an authenticator app. */
export function OneTimeCodeInput({ label, ...input }: OneTimeCodeInputProps) {
  const first = useRef<HTMLInputElement>(null);
  const shown = useRef(input.value);
  useEffect(() => {
    // Focuses the first cell again when a wrong code has been cleared.
    if (shown.current && !input.value) first.current?.focus();
    shown.current = input.value;
  }, [input.value]);
  return (
    <PinInput
      {...input}
      ref={first}
      length={CODE_LENGTH}
      gap={4}
      type="number"
      oneTimeCode
      ariaLabel={label}
      placeholder=""
    />
  );
}
