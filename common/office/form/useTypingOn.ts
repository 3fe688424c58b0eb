import { type KeyboardEvent, useRef } from 'react';

/**
 * For forms that make one record after the other. A press that comes while a name is still being looked up waits for that:
 * `isHeld` says so. Whoever types on meanwhile types the next record, also by Tab to another field of it, so `leave` is
 * called before that key counts. By then the name may have been found, but with others that fit as well: the key would
 * replace it.
 */
export function useTypingOn(leave: () => void) {
  const isHeld = useRef(false);
  return {
    isHeld,
    onKeyDownCapture({ key, target, ctrlKey, metaKey }: KeyboardEvent) {
      const isPress = key === 'Enter' || (key === ' ' && target instanceof HTMLButtonElement);
      if (!isHeld.current || isPress || key === 'Shift') return;
      // Any other key, such as Backspace, corrects what was typed.
      isHeld.current = false;
      if ((key.length === 1 || key === 'Tab') && !ctrlKey && !metaKey) leave();
    },
  };
}
