import { useWindowEvent } from '@mantine/hooks';
import { type RefObject, useRef } from 'react';

/** Keeps from a form's fields what is typed while they are held, and collects it for what comes next: a line for each Enter. */
export function useTypedAhead(form: RefObject<HTMLFormElement | null>, isHeld: boolean) {
  const typed = useRef('');
  function add(text: string | null, isBack: boolean) {
    if (!isBack) typed.current += text ?? '';
    else if (!typed.current.endsWith('\n')) typed.current = typed.current.slice(0, -1);
  }
  // The keyboards of phones tell the field alone what was typed.
  useWindowEvent('beforeinput', (event) => {
    if (!isHeld || event.isComposing || !form.current?.contains(event.target as Node)) return;
    event.preventDefault();
    add(event.data, event.inputType === 'deleteContentBackward');
  });
  // A button that was pressed loses the focus meanwhile, so that the keys belong to no field.
  useWindowEvent('keydown', ({ key, ctrlKey, metaKey, target, repeat }) => {
    if (!isHeld) return;
    if (key === 'Enter') {
      const isOurs = target === document.body || form.current?.contains(target as Node);
      // A second press on nothing sends nothing.
      if (isOurs && !repeat && /.$/.test(typed.current)) add('\n', false);
      return;
    }
    if (ctrlKey || metaKey || target instanceof HTMLInputElement) return;
    if (key === 'Backspace' || key.length === 1) add(key, key === 'Backspace');
  });
  return {
    clear() {
      typed.current = '';
    },
    /** The next line, and whether Enter was pressed behind it. */
    take() {
      const [line = '', ...rest] = typed.current.split('\n');
      typed.current = rest.join('\n');
      return { line, isEntered: rest.length > 0 };
    },
  };
}
