import { expect, test } from 'vitest';
import { type AddressValue, EMPTY_ADDRESS } from '../orders/addresses';
import * as cascade from './cascade';

const address = (parts: Partial<AddressValue>): AddressValue => ({
  ...EMPTY_ADDRESS,
  thanaIsFreeText: false,
  ...parts,
});

const DHAKA = 'BD30';
const kaliakair = address({ division: 'Dhaka', district: 'Gazipur', thana: 'Kaliakair', union: 'Fulbaria' });
const tongi = address({
  division: 'Dhaka',
  district: 'Gazipur',
  cityCorporation: 'Gazipur City Corporation',
  thana: 'Tongi East',
});
const cumilla = address({ division: 'Chattogram', district: 'Cumilla' });

test.each([
  ['its own division', cascade.chooseDivision(kaliakair, DHAKA), kaliakair],
  ['another division', cascade.chooseDivision(tongi, 'BD60'), address({ division: 'Sylhet' })],
  ['no division', cascade.chooseDivision(tongi, ''), { ...tongi, division: '' }],
  [
    'a district of another division',
    cascade.chooseDistrict(tongi, 'BD2019'),
    address({ division: 'Chattogram', district: 'Cumilla' }),
  ],
  ['no district', cascade.chooseDistrict(kaliakair, ''), address({ division: 'Dhaka' })],
  [
    'an upazila',
    cascade.chooseUpazila(kaliakair, 'BD30330034'),
    { ...kaliakair, thana: 'Kaliganj', union: '' },
  ],
  [
    'an upazila of another district',
    cascade.chooseUpazila(kaliakair, 'BD10040009'),
    { ...kaliakair, thana: '', union: '' },
  ],
  [
    'a city corporation with thanas',
    cascade.chooseCityCorporation(kaliakair, 'BD30333300'),
    { ...tongi, thana: '' },
  ],
  [
    'a city corporation without thanas',
    cascade.chooseCityCorporation(cumilla, 'BD20195000'),
    { ...cumilla, cityCorporation: 'Cumilla City Corporation', thanaIsFreeText: true },
  ],
  [
    'no city corporation',
    cascade.chooseCityCorporation(tongi, ''),
    address({ division: 'Dhaka', district: 'Gazipur' }),
  ],
  [
    'a thana of the city',
    cascade.chooseCityCorporationThana(tongi, 'BD30333300-T02'),
    { ...tongi, thana: 'Bason' },
  ],
])('choosing %s keeps or clears the other levels of the address', (_, result, expected) => {
  expect(result).toEqual(expected);
});

/** Repairs an address until nothing changes any more, as the picker does. Fails if that never happens. */
function atRest(value: AddressValue): AddressValue {
  let current = value;
  for (let step = 0; step < 5; step++) {
    const next = cascade.repairAddress(current);
    if (!next) return current;
    current = next;
  }
  throw new Error(`${JSON.stringify(value)} never comes to rest`);
}

test.each<[string, Partial<AddressValue>, Partial<AddressValue>]>([
  ['a missing division', { district: 'Dhaka' }, { division: 'Dhaka' }],
  [
    'a split thana without union',
    { district: 'Dhaka', thana: 'Savar' },
    { division: 'Dhaka', thana: 'Savar Model' },
  ],
  [
    'a split thana by its union',
    { district: 'Dhaka', thana: 'Savar', union: 'Dhamsona' },
    { division: 'Dhaka', thana: 'Ashulia' },
  ],
  [
    'a city corporation in the thana field',
    { district: 'Cumilla', thana: 'Cumilla City Corporation' },
    { division: 'Chattogram', cityCorporation: 'Cumilla City Corporation', thanaIsFreeText: true },
  ],
  ['a split thana in an unknown district', { district: 'Dacca', thana: 'Savar' }, {}],
  ['a city thana of the same name', { cityCorporation: 'Old Town', thana: 'Savar' }, {}],
  ['a valid address', kaliakair, {}],
])('repairs %s if possible, without an endless loop', (_, parts, repaired) => {
  expect(atRest(address(parts))).toEqual({ ...address(parts), ...repaired });
});
