/** Placeholder. */
export function LanguageSwitcher() {
  return null;
}
