import { expect, test } from 'vitest';
import { containsValues } from './containsValues';

const record = {
  id: 7,
  party_id: 3,
  due_date: '2026-12-31',
  memo: null,
  total: '500.0000',
  phone: '01711',
  sizes: [1, 2],
  lines: [{ line_no: 1, description: 'Honey', qty: '2.000' }],
};

test.each<[string, object, boolean]>([
  ['the same values', { party_id: 3, total: '500', lines: [{ description: ' honey', qty: '2' }] }, true],
  ['a field that it does not have', { party_id: 3, post: true }, true],
  ['empty fields that the service has filled in', { due_date: null, memo: '' }, true],
  ['another amount', { total: '50' }, false],
  ['another text', { memo: 'to the bank' }, false],
  ['a phone number without its leading zero', { phone: '1711' }, false],
  ['another quantity in a line', { lines: [{ description: 'Honey', qty: '30' }] }, false],
  ['a list with another value', { sizes: [2, 2] }, false],
  ['an additional line', { lines: [{ description: 'Honey' }, { description: 'Honey' }] }, false],
])('a stored record compared with %s', (_, sent, expected) =>
  expect(containsValues(record, sent)).toBe(expected),
);
