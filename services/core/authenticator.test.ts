import { expect, test } from 'vitest';
import { authenticatorCode } from './authenticator';

/** The published test vectors, so that real authenticator apps agree as well. */
test.each([
  [59, '287082'],
  [1111111109, '081804'],
  [1111111111, '050471'],
  [20000000000, '353130'],
])('the authenticator code at second %i is %s', (second, code) => {
  expect(authenticatorCode('GEZDGNBVGY3TQOJQGEZDGNBVGY3TQOJQ', second * 1000)).toBe(code);
});
