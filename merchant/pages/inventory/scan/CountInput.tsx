import { type ComponentProps, type KeyboardEvent, useRef } from 'react';
import { NumberField } from '../../../../common/office/NumberField';
import { readNumber } from '../../../../common/values/readNumber';
import { findScannedCode, type Keystroke } from './findScannedCode';

interface CountInputProps
  extends Omit<ComponentProps<typeof NumberField>, 'onChange' | 'onKeyDown' | 'onBlur'> {
  onText: (text: string) => void;
  /** Called with a code that a barcode scanner typed into the field. */
  onCode: (code: string) => void;
  /** Called on Enter after a typed number. */
  onEnter: () => void;
}

/** A number field that recognizes scanned codes: 8941100290224 is looked up, not taken as a quantity. */
export function CountInput({ onText, onCode, onEnter, ...field }: CountInputProps) {
  const keystrokes = useRef<Keystroke[]>([{ text: field.value, at: 0 }]);

  function onKeyDown(event: KeyboardEvent<HTMLInputElement>) {
    if (event.key !== 'Enter') return;
    event.preventDefault();
    if (event.repeat) return;
    const scanned = findScannedCode(keystrokes.current, event.timeStamp);
    const number = scanned ? scanned.before : event.currentTarget.value;
    const count = readNumber(number).digits ?? number;
    // An unsaved count stays in the field, and must not become part of the next code.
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
