import { useWindowEvent } from '@mantine/hooks';
import { type RefObject, useRef } from 'react';

/** Keeps from a form's fields what is typed while they are held, and collects it for what comes next. */
export function useTypedAhead(form: RefObject<HTMLFormElement | null>, isHeld: boolean) {
  const typed = useRef('');
  function add(text: string | null, isBack: boolean) {
    typed.current = isBack ? typed.current.slice(0, -1) : typed.current + (text ?? '');
  }
  // The keyboards of phones tell the field alone what was typed.
  useWindowEvent('beforeinput', (event) => {
    if (!isHeld || event.isComposing || !form.current?.contains(event.target as Node)) return;
    event.preventDefault();
    add(event.data, event.inputType === 'deleteContentBackward');
  });
  // A button that was pressed loses the focus meanwhile, so that the keys belong to no field.
  useWindowEvent('keydown', ({ key, ctrlKey, metaKey, target }) => {
    if (!isHeld || ctrlKey || metaKey || target instanceof HTMLInputElement) return;
    if (key === 'Backspace' || key.length === 1) add(key, key === 'Backspace');
  });
  return typed;
}
