import { isTenantPausedError } from '../../../frame/pause';

/** Searched for in the service's error message, in this order. */
const SIGNS = [
  ['wrong password', 'wrongPassword'],
  ['tampered', 'tampered'],
  ['decryption failed', 'decryption'],
  ['mismatch', 'mismatch'],
  ['not found', 'notFound'],
  ['does not exist', 'notFound'],
] as const;

/** Why a business couldn't be reactivated. */
export function classifyRecoveryError(error: unknown): (typeof SIGNS)[number][1] | 'unknown' {
  if (isTenantPausedError(error) || !(error instanceof Error)) return 'unknown';
  const text = error.message.toLowerCase();
  return SIGNS.find(([sign]) => text.includes(sign))?.[1] ?? 'unknown';
}
