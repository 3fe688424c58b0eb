/** Placeholder. */
export function ThemeSelect() {
  return null;
}
