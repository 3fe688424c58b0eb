import { beforeEach, expect, test, vi } from 'vitest';
import { moveColumn, orderColumns, readColumnLayout, saveColumnLayout } from './columnLayout';

const columns = ['a', 'b', 'c', 'action'].map((key) => ({ key, labelKey: key, width: 90 }));
const keys = (order?: string[], pinned?: string[]) =>
  orderColumns(columns, order, pinned)
    .map((column) => column.key)
    .join(' ');

test('orders columns as stored, and adds new, action and pinned ones at the end', () => {
  expect(keys()).toBe('a b c action');
  expect(keys([])).toBe('a b c action');
  // One stored column no longer exists, and a new one is not in the stored order.
  expect(keys(['action', 'c', 'gone', 'a'])).toBe('c a b action');
  expect(keys(['c', 'a'], ['b', 'missing'])).toBe('c a action b');
});

test.each([
  ['b up', ['a', 'action', 'b'], 'b', 'up', undefined, 'b a action'],
  ['the first up', ['a', 'b', 'action'], 'a', 'up', undefined, 'a b action'],
  ['the last down', ['a', 'b', 'action'], 'b', 'down', undefined, 'a b action'],
  ['a pinned one', ['a', 'action', 'b'], 'action', 'up', undefined, 'a action b'],
  ['past a pinned one', ['a', 'pin', 'b', 'c'], 'a', 'down', ['pin'], 'b a c pin'],
] as const)('moving %s', (_, list, key, direction, pinned, moved) => {
  expect(moveColumn(list, key, direction, pinned).join(' ')).toBe(moved);
});

const stored = new Map<string, string>();
beforeEach(() => {
  stored.clear();
  vi.stubGlobal('localStorage', {
    getItem: (key: string) => stored.get(key) ?? null,
    setItem: (key: string, value: string) => stored.set(key, value),
    removeItem: (key: string) => stored.delete(key),
  });
});

const CURRENT = 'table_columns.raw';
const LEGACY = 'hidden_columns.raw';

test.each([
  ['empty storage', undefined, undefined, { hidden: [], order: undefined }],
  ['storage', '{"hidden":["a",1],"order":["b",null,"a"]}', '["c"]', { hidden: ['a'], order: ['b', 'a'] }],
  ['an empty order', '{"hidden":[],"order":[]}', undefined, { hidden: [], order: undefined }],
  ['a corrupt layout', '{"hidden":[', '["c"]', { hidden: ['c'], order: undefined }],
  ['the old format', undefined, '["c"]', { hidden: ['c'], order: undefined }],
  ['a corrupt old format', undefined, '{"c":1}', { hidden: [], order: undefined }],
])('reads the column layout from %s', (_, current, legacy, { hidden, order }) => {
  if (current !== undefined) stored.set(CURRENT, current);
  if (legacy !== undefined) stored.set(LEGACY, legacy);
  expect(readColumnLayout(CURRENT, LEGACY)).toEqual({ hidden: new Set(hidden), order });
});

test('saving replaces the layout in the old format', () => {
  stored.set(LEGACY, '["c"]');
  saveColumnLayout(CURRENT, { hidden: new Set() }, LEGACY);
  expect([...stored]).toEqual([[CURRENT, '{"hidden":[]}']]);
});
