/** Placeholder. */
export function CalculatorPopover(_: { compact?: boolean }) {
  return null;
}
