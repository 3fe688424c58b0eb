import { expect, test } from 'vitest';
import { personSearch } from './phones';

test.each([
  ['+880 1712-888004', true],
  ['০১৭১২৮৮৮০০৪', true],
  ['12888004', true],
  ['babu 01712', true],
  ['গাজী ৩৫', true],
  ['babu 01799', false],
  ['0171299', false],
])('"%s" finds Babu with the phone 01712 888004: %s', (query, isFound) => {
  expect(personSearch(query)('Babu গাজী, House 35', ['01999000111', '01712 888004'])).toBe(isFound);
});
