import { expect, test } from 'vitest';
import { DEFAULT_FILTERS, isFilteredOut, toConversationFilters, visibleConversations } from './listFilters';

test.each([
  ['resolved', { state: 'resolved', group: null, followup: false }],
  ['unread', { state: 'all', group: null, followup: false }],
  ['followup', { state: 'all', group: null, followup: true }],
  ['g:7', { state: 'all', group: 7, followup: false }],
])('the chip "%s" sends its filters', (chip, filters) => {
  expect(toConversationFilters({ ...DEFAULT_FILTERS, chip, search: ' 017 ' })).toMatchObject({
    ...filters,
    q: '017',
  });
});

test('sorts the newest conversations first, and those without a time last', () => {
  const row = (id: number, last_msg_at: string | null, unread = false) => ({ id, last_msg_at, unread });
  const rows = [row(1, null), row(2, '2026-01-01'), row(3, '2026-01-02', true), row(4, 'soon')];
  expect(visibleConversations(rows, 'all').map(({ id }) => id)).toEqual([3, 2, 1, 4]);
  expect(visibleConversations(rows, 'unread').map(({ id }) => id)).toEqual([3]);
});

const conversation = { state: 'open' as const, channel: 'whatsapp', group_ids: [7] };
const read = { unread: false };

test.each([
  ['all', null, read, false],
  ['followup', 'whatsapp', read, false],
  ['all', 'fb_comment', read, true],
  ['open', null, undefined, false],
  ['resolved', null, read, true],
  ['unread', null, read, true],
  ['unread', null, undefined, false],
  ['g:7', null, read, false],
  ['g:7', null, undefined, false],
  ['g:8', null, undefined, true],
])('compares a conversation with the chip "%s" and channel %s', (chip, channel, listed, isOutside) => {
  expect(isFilteredOut({ chip, channel }, conversation, listed)).toBe(isOutside);
});
