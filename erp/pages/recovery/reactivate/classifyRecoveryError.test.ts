import { expect, test } from 'vitest';
import { classifyRecoveryError } from './classifyRecoveryError';

test.each([
  ['Wrong password.', 'wrongPassword'],
  ['wrong password or mismatch', 'wrongPassword'],
  ['The file has been tampered with.', 'tampered'],
  ['Decryption failed: this is no recovery file.', 'decryption'],
  ['Tenant mismatch.', 'mismatch'],
  ['This business does not exist any more.', 'notFound'],
  ['Server is on fire', 'unknown'],
])('%s is classified as %s', (text, fault) => expect(classifyRecoveryError(new Error(text))).toBe(fault));
