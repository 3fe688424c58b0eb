/** First letters of the first two parts of a name or e-mail address; "U" if there are none. */
export function initialsOf(name: string | null | undefined): string {
  const parts = (name ?? '').split(/[\s@]+/).filter(Boolean);
  const letters = parts.slice(0, 2).map((part) => [...part][0]?.toUpperCase());
  return letters.join('') || 'U';
}
