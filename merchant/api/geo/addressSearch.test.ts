import { expect, test } from 'vitest';
import { searchAddressOptions } from './addressSearch';

const labels = (query: string) => searchAddressOptions(query).map((option) => option.label);

test('finds addresses that contain every word, with the best matches first', () => {
  expect(labels('  SADAR gazipur ').slice(0, 2)).toEqual([
    // Found by its alias.
    'Dhaka > Gazipur > Gazipur City Corporation > Joydebpur',
    'Dhaka > Gazipur > Gazipur Sadar',
  ]);
  expect(labels('dhaka mirpur')).toContain('Dhaka > Dhaka > Dhaka North City Corporation > Mirpur');
  expect(labels('dhaka mirpur').filter((label) => !/dhaka.*mirpur|mirpur.*dhaka/i.test(label))).toEqual([]);
  // Many other addresses in its division contain both words.
  expect(labels('sylhet sadar')[0]).toBe('Sylhet > Sylhet > Sylhet Sadar');
  expect(labels('barishal sadar')[0]).toBe('Barishal > Barisal > Barishal Sadar (Kotwali)');
  // Unions elsewhere have the same name.
  expect(labels('mohammadpur')[0]).toBe('Dhaka > Dhaka > Dhaka North City Corporation > Mohammadpur');
  expect(labels('sadar')).toHaveLength(30);
  expect(labels('cumilla city corporation')).toEqual([]);
});

test('a search result contains the complete address', () => {
  expect(searchAddressOptions('ashulia dhamsona').map((option) => option.value)).toEqual([
    { division: 'Dhaka', district: 'Dhaka', thana: 'Ashulia', union: 'Dhamsona' },
  ]);
});
