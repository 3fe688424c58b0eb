/** Placeholder. */
export function ThemeToggle() {
  return null;
}
