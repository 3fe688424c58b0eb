import { type Amount, normalizeAmount } from '../../../shared/amounts';

/** Null for a field that was left empty. */
export function optionalAmount(text: string): Amount | null {
  const amount = text.trim();
  return amount ? normalizeAmount(amount) : null;
}
