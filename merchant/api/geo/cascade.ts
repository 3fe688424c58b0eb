import type { AddressValue } from '../orders/addresses';
import {
  findCityCorporationById,
  findCityCorporationByName,
  findDistrictById,
  findDistrictByName,
  findDivisionById,
  findUnionByName,
  findUpazilaByName,
  listCityCorporationThanas,
  listUnionsByUpazila,
  listUpazilasByDistrict,
} from './lookups';

/** How choosing one level of an address changes the levels below it. */

const NO_THANA = { thana: '', union: '', thanaIsFreeText: false };
const NO_CITY = { cityCorporation: undefined, ...NO_THANA };

const nameOf = (areas: readonly { id: string; name: string }[], id: string) =>
  areas.find((area) => area.id === id)?.name ?? '';

export function chooseDivision(value: AddressValue, divisionId: string): AddressValue {
  const division = findDivisionById(divisionId);
  if (!division) return { ...value, division: '' };
  const holdsDistrict = findDistrictByName(value.district)?.divisionId === division.id;
  return { ...value, division: division.name, ...(!holdsDistrict && { district: '', ...NO_CITY }) };
}

export function chooseDistrict(value: AddressValue, districtId: string): AddressValue {
  const district = findDistrictById(districtId);
  const division = district && findDivisionById(district.divisionId);
  return {
    division: division?.name ?? value.division,
    district: district?.name ?? '',
    ...NO_CITY,
  };
}

export const chooseUpazila = (value: AddressValue, upazilaId: string): AddressValue => ({
  ...value,
  ...NO_THANA,
  thana: nameOf(listUpazilasByDistrict(findDistrictByName(value.district)?.id), upazilaId),
});

export function chooseUnion(value: AddressValue, unionId: string): AddressValue {
  const upazila = findUpazilaByName(value.thana, findDistrictByName(value.district)?.id);
  return { ...value, union: nameOf(listUnionsByUpazila(upazila?.id), unionId) };
}

export function chooseCityCorporation(value: AddressValue, cityCorporationId: string): AddressValue {
  const city = findCityCorporationById(cityCorporationId);
  if (!city) return clearCityCorporation(value);
  return { ...value, ...NO_THANA, cityCorporation: city.name, thanaIsFreeText: !city.hasRealThanaData };
}

export const clearCityCorporation = (value: AddressValue): AddressValue => ({ ...value, ...NO_CITY });

export function chooseCityCorporationThana(value: AddressValue, thanaId: string): AddressValue {
  const city = findCityCorporationByName(value.cityCorporation ?? '');
  return { ...value, thana: nameOf(listCityCorporationThanas(city?.id), thanaId), union: '' };
}

export const setFreeTextThana = (value: AddressValue, text: string): AddressValue => ({
  ...value,
  thana: text,
  union: '',
});

/** Thanas that the tables list in two parts. The first part is the default if the union doesn't decide. */
const SPLIT_THANA_VARIANTS: Record<string, readonly [string, ...string[]]> = {
  Savar: ['Savar Model', 'Ashulia'],
  Keraniganj: ['Keraniganj Model', 'South Keraniganj'],
};

/** Typed or imported addresses may lack a level or use an older name. Each of these functions fixes one case. */

export function inferDivision(value: AddressValue): AddressValue | undefined {
  const district = value.division ? undefined : findDistrictByName(value.district);
  const division = district && findDivisionById(district.divisionId);
  return division && { ...value, division: division.name };
}

export function inferCityCorporation(value: AddressValue): AddressValue | undefined {
  const city = value.cityCorporation ? undefined : findCityCorporationByName(value.thana);
  return city && { ...value, cityCorporation: city.name, thanaIsFreeText: !city.hasRealThanaData };
}

export function resolveSplitThana(value: AddressValue): AddressValue | undefined {
  const variants = value.cityCorporation ? undefined : SPLIT_THANA_VARIANTS[value.thana];
  const district = findDistrictByName(value.district);
  if (!variants || !district) return undefined;
  const holdsUnion = (name: string) =>
    findUnionByName(value.union, findUpazilaByName(name, district.id)?.id) !== undefined;
  return { ...value, thana: variants.find(holdsUnion) ?? variants[0] };
}

/** Applies one of the fixes; undefined if the address needs none. */
export const repairAddress = (value: AddressValue): AddressValue | undefined =>
  inferDivision(value) ?? inferCityCorporation(value) ?? resolveSplitThana(value);
