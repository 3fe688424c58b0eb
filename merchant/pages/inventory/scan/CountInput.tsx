import type { TextInputProps } from '@mantine/core';
import { type KeyboardEvent, type Ref, useRef } from 'react';
import { DecimalInput } from '../../../shared/DecimalInput';
import { type Keystroke, scannedCode } from './scannedCode';

interface CountInputProps extends Omit<TextInputProps, 'onChange' | 'onKeyDown' | 'onBlur'> {
  value: string;
  onText: (text: string) => void;
  /** A hand scanner has typed the next code here. */
  onCode: (code: string) => void;
  /** Somebody has typed a number and goes on. */
  onEnter: () => void;
  ref?: Ref<HTMLInputElement>;
}

/** A field for a number, in which a scanned code is looked up: nobody has counted 8941100290224 jars. */
export function CountInput({ onText, onCode, onEnter, ...field }: CountInputProps) {
  const keystrokes = useRef<Keystroke[]>([]);

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (event.repeat) return;
    const scanned = scannedCode(keystrokes.current, event.timeStamp);
    keystrokes.current = [];
    if (!scanned) return onEnter();
    onText(scanned.before);
    onCode(scanned.code);
  }

  return (
    <DecimalInput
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
