import { afterEach, expect, test, vi } from 'vitest';
import { keepDirection, keepLatinOrder } from './rightToLeft';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['rtl', '24-12-2026', true],
  ['rtl', '24', false],
  ['rtl', 'There is no such category.', true],
  ['rtl', 'Packaging', false],
  ['rtl', 'لا توجد فئة.', false],
  ['ltr', 'There is no such category.', false],
])('on a page in %s, “%s” within a text keeps its own direction: %s', (dir, value, isIsolated) => {
  vi.stubGlobal('document', { documentElement: { dir } });
  expect(keepDirection(value)).toBe(isIsolated ? `\u2066${value}\u2069` : value);
});

test.each([
  ['0 orders', '\u200E0 orders'],
  ['No orders yet.', 'No orders yet.\u200E'],
  ['3 طلبات', '3 طلبات'],
])('on a right-to-left page “%s” keeps its order', (text, shown) => {
  vi.stubGlobal('document', { documentElement: { dir: 'rtl' } });
  expect(keepLatinOrder.process(text, '', {}, undefined)).toBe(shown);
});
