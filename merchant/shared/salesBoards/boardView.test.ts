import { expect, test } from 'vitest';
import { BOARD_START, type BoardView, boardParams } from './boardView';

test.each<[string, Partial<BoardView>, object]>([
  ['no filters', {}, {}],
  ['a colleague', { assigned_user: '7' }, { assigned_user: 7 }],
  ['the current user', { assigned_user: 'me' }, { assigned_user: 'me' }],
  ['unassigned rows only', { assigned_user: 'unassigned' }, { unassigned: true }],
  ['unassigned rows rather than a colleague', { assigned_user: '7', unassigned: true }, { unassigned: true }],
  ['an invalid user from the URL', { assigned_user: '7x' }, {}],
  [
    'search text and other filters',
    { q: '  017 ', source: 'manual', placed_at_gte: '2026-01-01', ordering: 'placed_at' },
    { q: '017', source: 'manual', placed_at_gte: '2026-01-01', ordering: 'placed_at' },
  ],
])('requests rows with %s', (_, chosen, params) => {
  expect(boardParams({ ...BOARD_START, bucket: 'ordered', ...chosen })).toEqual(params);
});
