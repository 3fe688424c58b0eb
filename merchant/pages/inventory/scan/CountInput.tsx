import { type ComponentProps, type KeyboardEvent, useRef } from 'react';
import { NumberField } from '../../../../common/office/NumberField';
import { readNumber } from '../../../../common/values/readNumber';
import { type Keystroke, scannedCode } from './scannedCode';

interface CountInputProps
  extends Omit<ComponentProps<typeof NumberField>, 'onChange' | 'onKeyDown' | 'onBlur'> {
  onText: (text: string) => void;
  /** A hand scanner has typed the next code here. */
  onCode: (code: string) => void;
  /** Somebody has typed a number and goes on. */
  onEnter: () => void;
}

/** A field for a number, in which a scanned code is looked up: nobody has counted 8941100290224 jars. */
export function CountInput({ onText, onCode, onEnter, ...field }: CountInputProps) {
  const keystrokes = useRef<Keystroke[]>([]);

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (event.repeat) return;
    const scanned = scannedCode(keystrokes.current, event.timeStamp);
    const number = scanned ? scanned.before : event.currentTarget.value;
    const count = readNumber(number).digits ?? number;
    // A count that could not be saved stays in the field, and is no part of the next code.
    keystrokes.current = [{ text: count, at: 0 }];
    if (!scanned) return onEnter();
    onText(count);
    onCode(scanned.code);
  }

  return (
    <NumberField
      {...field}
      onChange={onText}
      onInput={(event) => {
        keystrokes.current.push({ text: event.currentTarget.value, at: event.timeStamp });
      }}
      onKeyDown={onKeyDown}
    />
  );
}
