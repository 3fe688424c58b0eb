import { expect, test } from 'vitest';
import { partyInitials } from './partyInitials';

test('takes the initials of two words, or the first two letters of one', () => {
  expect(['Rahim  Traders Ltd', 'desco', 'X', '  ', 'মেসার্স রহিম'].map(partyInitials)).toEqual([
    'RT',
    'DE',
    'X',
    '?',
    'মের',
  ]);
});
