/**
 * Leads to a field whose text isn't found, or not yet, if there is one. Whatever sends a choice without a `FormFrame` asks
 * this first: until then the last choice stands there. A dialog names its form, since the page below it may have others.
 */
export function awaitsChoice(form: ParentNode = document): boolean {
  const field = form.querySelector<HTMLElement>('[data-searched][data-unread]');
  field?.focus();
  return field !== null;
}
