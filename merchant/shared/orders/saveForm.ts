import type { KeyboardEvent } from 'react';

/** Ctrl and Enter save what is being filled in, as in a new order. */
export function saveForm({ key, ctrlKey, metaKey, repeat, target }: KeyboardEvent) {
  if (key !== 'Enter' || !(ctrlKey || metaKey) || repeat || !(target instanceof Element)) return;
  const button = target.closest('form')?.querySelector<HTMLElement>('[type=submit]');
  // The form holds what was typed last from the next drawing on.
  setTimeout(() => button?.click());
}
