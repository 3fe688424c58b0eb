import { expect, test } from 'vitest';
import { slugifyColumnKey } from './slugs';

test.each([
  ['Paid Orders!', '', 'paid_orders'],
  ['পেমেন্ট বাকি ৩', 'status', 'status'],
  ['123 Go', 'Ready-To Ship', 'ready_to_ship'],
  ['', '_new', 'custom'],
  [undefined, undefined, 'custom'],
  ['a'.repeat(60), '', 'a'.repeat(48)],
])('a column named %s, or else %s, gets the key %s', (label, fallback, code) => {
  expect(slugifyColumnKey(label, fallback)).toBe(code);
});
