import { expect, test } from 'vitest';
import { EMPTY_ADDRESS } from './addresses';
import { contactArea, orderShipAddress, shipArea } from './storedAddress';

const CITY = {
  ship_division: 'Dhaka',
  ship_district: 'Dhaka',
  ship_city_corporation: 'Dhaka North City Corporation',
  ship_thana: 'Mirpur',
  ship_union: '',
};

test('a corrected address clears the levels that it no longer has', () => {
  const village = { ...EMPTY_ADDRESS, division: 'Khulna', district: 'Jashore', thana: 'Abhaynagar' };
  expect(shipArea(village, CITY)).toEqual({
    ship_division: 'Khulna',
    ship_district: 'Jashore',
    ship_city_corporation: null,
    ship_thana: 'Abhaynagar',
  });
  expect(contactArea(village)).toEqual({ division: 'Khulna', district: 'Jashore', thana: 'Abhaynagar' });
});

test('an emptied address does not change the stored one, and an unchanged one is sent in full', () => {
  expect(shipArea(EMPTY_ADDRESS, CITY)).toEqual({});
  const { ship_union: _empty, ...levels } = CITY;
  expect(shipArea(orderShipAddress(CITY), CITY)).toEqual(levels);
});
