import { TextInput, type TextInputProps } from '@mantine/core';
import { type KeyboardEvent, type Ref, useRef } from 'react';
import { type Keystroke, scannedCode } from './scannedCode';

interface CountInputProps extends Omit<TextInputProps, 'onChange' | 'onKeyDown'> {
  value: string;
  onText: (text: string) => void;
  /** A hand scanner has typed the next code here. */
  onCode: (code: string) => void;
  ref?: Ref<HTMLInputElement>;
}

/** A field for a number, in which a scanned code is looked up: nobody has counted 8941100290224 jars. */
export function CountInput({ onText, onCode, ...field }: CountInputProps) {
  const keystrokes = useRef<Keystroke[]>([]);

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    const scanned = scannedCode(keystrokes.current, event.timeStamp);
    keystrokes.current = [];
    if (!scanned) return;
    onText(scanned.before);
    onCode(scanned.code);
  }

  return (
    <TextInput
      inputMode="decimal"
      autoComplete="off"
      {...field}
      onChange={(event) => {
        const text = event.currentTarget.value;
        keystrokes.current.push({ text, at: event.timeStamp });
        onText(text);
      }}
      onKeyDown={onKeyDown}
    />
  );
}
