import { useEffect, useRef } from 'react';

/** Keeps the form around a field from being sent while the field cannot read what was typed: the press leads to it. */
export function useHeldForm(isUnread: boolean) {
  const field = useRef<HTMLInputElement>(null);
  useEffect(() => {
    const form = isUnread && field.current?.form;
    if (!form) return;
    function hold(event: Event) {
      event.preventDefault();
      event.stopImmediatePropagation();
      field.current?.focus();
    }
    // The page's own listener is React's, above the form.
    form.addEventListener('submit', hold);
    return () => form.removeEventListener('submit', hold);
  }, [isUnread]);
  return field;
}
