import { isTenantPausedError } from '../../../frame/pause';

/** Searched in this order in what the service says. */
const SIGNS = [
  ['wrong password', 'wrongPassword'],
  ['tampered', 'tampered'],
  ['decryption failed', 'decryption'],
  ['mismatch', 'mismatch'],
  ['not found', 'notFound'],
  ['does not exist', 'notFound'],
] as const;

/** Why a business could not be brought back. */
export function classifyRecoveryError(error: unknown): (typeof SIGNS)[number][1] | 'unknown' {
  if (isTenantPausedError(error) || !(error instanceof Error)) return 'unknown';
  const text = error.message.toLowerCase();
  return SIGNS.find(([sign]) => text.includes(sign))?.[1] ?? 'unknown';
}
