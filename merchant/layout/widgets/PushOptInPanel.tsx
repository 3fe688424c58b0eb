/** Placeholder. */
export function PushOptInPanel() {
  return null;
}
