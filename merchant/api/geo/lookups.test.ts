import { expect, test } from 'vitest';
import { type Area, BANGLADESH_GEO } from './bangladeshGeo';
import { CITY_CORPORATIONS } from './cityCorporations';
import { findCityCorporationThana, listUpazilasByDistrict, toAreaOptions } from './lookups';

const { divisions, districts, upazilas, unions } = BANGLADESH_GEO;
const { cityCorporations, ccThanas } = CITY_CORPORATIONS;

test('the address tables are complete, and every area belongs to an existing one', () => {
  const tables = { divisions, districts, upazilas, cityCorporations, ccThanas };
  expect(Object.fromEntries(Object.entries(tables).map(([name, rows]) => [name, rows.length]))).toEqual({
    divisions: 8,
    districts: 64,
    upazilas: 497,
    cityCorporations: 12,
    ccThanas: 110,
  });

  const ids = (rows: readonly Area[]) => new Set(rows.map((row) => row.id));
  const allIds = [...Object.values(tables).flat(), ...unions];
  expect(ids(allIds).size).toBe(allIds.length);

  const divisionIds = ids(divisions);
  const districtIds = ids(districts);
  expect(districts.filter((row) => !divisionIds.has(row.divisionId))).toEqual([]);
  expect([...upazilas, ...cityCorporations].filter((row) => !districtIds.has(row.districtId))).toEqual([]);
  expect(new Set(unions.map((row) => row.upazilaId))).toEqual(ids(upazilas));
  expect(allIds.filter(({ name }) => name !== name.trim() || name === '')).toEqual([]);
});

test('finds areas by the names used in stored addresses', () => {
  const dhaka = toAreaOptions(listUpazilasByDistrict('BD3026')).map((option) => option.label);
  expect(dhaka.slice(-3)).toEqual(['Savar Model', 'Ashulia (Thana)', 'South Keraniganj']);
  for (const name of ['Joydebpur', 'Sadar']) {
    expect(findCityCorporationThana(name, 'BD30333300')?.name).toBe('Joydebpur');
  }
});
