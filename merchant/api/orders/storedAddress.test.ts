import { expect, test } from 'vitest';
import { EMPTY_ADDRESS } from './addresses';
import { orderShipAddress, toContactArea, toShipArea } from './storedAddress';

const CITY = {
  ship_division: 'Dhaka',
  ship_district: 'Dhaka',
  ship_city_corporation: 'Dhaka North City Corporation',
  ship_thana: 'Mirpur',
  ship_union: '',
};

test('a corrected address clears the levels that it no longer has', () => {
  const village = { ...EMPTY_ADDRESS, division: 'Khulna', district: 'Jashore', thana: 'Abhaynagar' };
  expect(toShipArea(village, CITY)).toEqual({
    ship_division: 'Khulna',
    ship_district: 'Jashore',
    ship_city_corporation: null,
    ship_thana: 'Abhaynagar',
  });
  expect(toContactArea(village)).toEqual({ division: 'Khulna', district: 'Jashore', thana: 'Abhaynagar' });
});

test('an emptied address does not change the stored one, and an unchanged one is sent in full', () => {
  expect(toShipArea(EMPTY_ADDRESS, CITY)).toEqual({});
  const { ship_union: _empty, ...levels } = CITY;
  expect(toShipArea(orderShipAddress(CITY), CITY)).toEqual(levels);
});
