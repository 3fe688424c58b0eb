/**
 * Leads to a field whose choice is still to come, if there is one. Whatever sends a choice without a `FormFrame` asks this
 * first: until then the last choice stands there.
 */
export function awaitsChoice(): boolean {
  const field = document.querySelector<HTMLElement>('[data-searched][data-unread]');
  field?.focus();
  return field !== null;
}
