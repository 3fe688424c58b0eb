import { expect, test } from 'vitest';
import { partyInitials } from './partyInitials';

test('two words give their first letters, one its first two', () => {
  expect(['Rahim  Traders Ltd', 'desco', 'X', '  ', 'মেসার্স রহিম'].map(partyInitials)).toEqual([
    'RT',
    'DE',
    'X',
    '?',
    'মের',
  ]);
});
