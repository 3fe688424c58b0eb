import { type KeyboardEvent, type PointerEvent, useRef } from 'react';

/**
 * For forms that create one record after the other: by which device the form was submitted, as people type on without
 * looking up if that was the keyboard. The form sets `isHeld` when such a submission waits for a name to be looked up.
 * The next character or Tab then belongs to the next record, so `putAside` is called before the key takes effect. That holds
 * also if several names were found meanwhile: their field has the focus, and the key would overwrite it.
 */
export function useSubmitDevice(putAside: () => void) {
  /** The last input device: `touch`, `mouse`, `pen` or, since the last Enter or space, `keys`. */
  const device = useRef('mouse');
  const isHeld = useRef(false);
  return {
    device,
    isHeld,
    listeners: {
      onKeyDownCapture({ key, target, ctrlKey, metaKey }: KeyboardEvent) {
        // Both press a button.
        if (key === 'Enter' || key === ' ') device.current = 'keys';
        const isPress = key === 'Enter' || (key === ' ' && target instanceof HTMLButtonElement);
        if (!isHeld.current || isPress || key === 'Shift') return;
        // Any other key, such as Backspace, corrects what was typed.
        isHeld.current = false;
        if ((key.length === 1 || key === 'Tab') && !ctrlKey && !metaKey) putAside();
      },
      onPointerDown({ pointerType }: PointerEvent) {
        device.current = pointerType;
        isHeld.current = false;
      },
    },
  };
}
