/** Placeholder. */
export function SupportLink(_: { compact?: boolean }) {
  return null;
}
