import { expect, test } from 'vitest';
import { formatExternalRef } from './formatExternalRef';

test.each([
  ['woo:shop:1042', 'WC #1042'],
  ['wc-lead:7:55', 'LEAD #55'],
  ['manual:abc:9', '#9'],
  ['3f2b7c', null],
  ['woo:', null],
  [undefined, null],
])('formats the external reference %s', (key, reference) => {
  expect(formatExternalRef(key)).toBe(reference);
});
