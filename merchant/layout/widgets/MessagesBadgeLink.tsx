/** Placeholder. */
export function MessagesBadgeLink(_: { compact?: boolean }) {
  return null;
}
