import { type KeyboardEvent, type PointerEvent, useRef } from 'react';

/**
 * For forms that make one record after the other. By keyboard people type on without looking up, so the form has to know by
 * which device it was submitted. A press that comes while a name is still being looked up waits for that: `isHeld` says so.
 * Whoever types on meanwhile types the next record, also by Tab to another field of it, so `leave` is called before that key
 * counts. By then the name may have been found, but with others that fit as well: the key would replace it.
 */
export function useTypingOn(leave: () => void) {
  /** The last input device: `touch`, `mouse`, `pen` or, since the last Enter or space, `keys`. */
  const by = useRef('mouse');
  const isHeld = useRef(false);
  return {
    by,
    isHeld,
    listeners: {
      onKeyDownCapture({ key, target, ctrlKey, metaKey }: KeyboardEvent) {
        // Both press a button.
        if (key === 'Enter' || key === ' ') by.current = 'keys';
        const isPress = key === 'Enter' || (key === ' ' && target instanceof HTMLButtonElement);
        if (!isHeld.current || isPress || key === 'Shift') return;
        // Any other key, such as Backspace, corrects what was typed.
        isHeld.current = false;
        if ((key.length === 1 || key === 'Tab') && !ctrlKey && !metaKey) leave();
      },
      onPointerDown({ pointerType }: PointerEvent) {
        by.current = pointerType;
        isHeld.current = false;
      },
    },
  };
}
