import { expect, test } from 'vitest';
import { holds } from './holds';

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
  ['the same', { party_id: 3, total: '500', lines: [{ description: ' honey', qty: '2' }] }, true],
  ['fields that it does not show', { party_id: 3, post: true }, true],
  ['what the service has filled in', { due_date: null, memo: '' }, true],
  ['another amount', { total: '50' }, false],
  ['another word', { memo: 'to the bank' }, false],
  ['a number that is only written alike', { phone: '1711' }, false],
  ['another quantity in a line', { lines: [{ description: 'Honey', qty: '30' }] }, false],
  ['other quantities of as many', { sizes: [2, 2] }, false],
  ['one more line', { lines: [{ description: 'Honey' }, { description: 'Honey' }] }, false],
])('a record and %s', (_, sent, expected) => expect(holds(record, sent)).toBe(expected));
