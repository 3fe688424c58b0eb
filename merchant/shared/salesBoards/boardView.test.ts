import { expect, test } from 'vitest';
import { BOARD_START, type BoardView, boardParams } from './boardView';

test.each<[string, Partial<BoardView>, object]>([
  ['nothing chosen', {}, {}],
  ['a colleague', { assigned_user: '7' }, { assigned_user: 7 }],
  ['oneself', { assigned_user: 'me' }, { assigned_user: 'me' }],
  ['nobody', { assigned_user: 'unassigned' }, { unassigned: true }],
  ['nobody over a colleague', { assigned_user: '7', unassigned: true }, { unassigned: true }],
  ['a word from a torn address', { assigned_user: '7x' }, {}],
  [
    'words and orders',
    { q: '  017 ', source: 'manual', placed_at_gte: '2026-01-01', ordering: 'placed_at' },
    { q: '017', source: 'manual', placed_at_gte: '2026-01-01', ordering: 'placed_at' },
  ],
])('rows are asked for with %s', (_, chosen, params) => {
  expect(boardParams({ ...BOARD_START, bucket: 'ordered', ...chosen })).toEqual(params);
});
