import { type ComponentProps, type KeyboardEvent, useRef } from 'react';
import { NumberField } from '../../../../common/office/NumberField';
import { readNumber } from '../../../../common/readNumber';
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

  function onKeyDown(event: KeyboardEvent) {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (event.repeat) return;
    const scanned = scannedCode(keystrokes.current, event.timeStamp);
    keystrokes.current = [];
    if (!scanned) return onEnter();
    onText(readNumber(scanned.before).digits ?? scanned.before);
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
