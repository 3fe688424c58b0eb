import { defaultOptionsFilter, type OptionsFilter } from '@mantine/core';
import type { KeyboardEvent } from 'react';

/** What is called exactly what was typed comes first: Enter on "Tejgaon" doesn't take "Tejgaon Industrial Area". */
export const findChoices: OptionsFilter = ({ options, search, limit }) => {
  const typed = search.trim().toLowerCase();
  const isMeant = (one: (typeof options)[number]) => 'label' in one && one.label.toLowerCase() === typed;
  const sorted = [...options].sort((one, next) => Number(isMeant(next)) - Number(isMeant(one)));
  return defaultOptionsFilter({ options: sorted, search, limit }) as typeof options;
};

/**
 * Enter takes the first choice found. In a field that was emptied, or says again what is chosen, the library lists all
 * choices: there Enter keeps the chosen one. What isn't found is no choice, so the form is not sent with the last one.
 */
export function takeChoice(event: KeyboardEvent<HTMLInputElement>): void {
  const { key, currentTarget: field } = event;
  const list = document.getElementById(field.getAttribute('aria-controls') ?? '');
  if (!['Enter', 'Tab'].includes(key) || event.nativeEvent.isComposing || field.readOnly || !list) return;
  const typed = field.value.trim();
  const found = list.querySelector<HTMLElement>('[data-combobox-selected]');
  const isChosen = found?.matches('[data-combobox-active]');
  const saysChosen = [...list.querySelectorAll('[data-combobox-active] *')].some(
    (part) => part.textContent === typed,
  );
  const isSearched = typed !== '' && !saysChosen;
  if (key === 'Tab') {
    // Whoever types a name into a form and goes on means that name. Elsewhere a choice may act at once.
    if (isSearched && !isChosen && field.closest('form, fieldset')) found?.click();
    return;
  }
  // The arrow keys have led to a choice where the field names one.
  if (!(isSearched && isChosen) && field.hasAttribute('aria-activedescendant')) return;
  if (isSearched && !found) event.preventDefault();
  if (found && (!isSearched || isChosen)) {
    event.preventDefault();
    // Closes the list, and brings the chosen one's name back.
    field.blur();
    field.focus();
  }
}
