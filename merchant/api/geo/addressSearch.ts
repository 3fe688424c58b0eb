import { type AddressValue, EMPTY_ADDRESS, formatAddressTrail } from '../orders/addresses';
import { BANGLADESH_GEO } from './bangladeshGeo';
import { CITY_CORPORATIONS } from './cityCorporations';
import { findCityCorporationById, findDistrictById, findDivisionById } from './lookups';

export interface AddressOption {
  value: AddressValue;
  label: string;
  /** Label and aliases in lower case. */
  searchText: string;
}

const toOption = (value: AddressValue, aliases: readonly string[] = []): AddressOption => {
  const label = formatAddressTrail(value);
  return { value, label, searchText: [label, ...aliases].join(' ').toLowerCase() };
};

/** Every address down to upazila, union or thana of a city corporation, sorted by label. */
export function buildAddressOptions(): AddressOption[] {
  const inDistrict = (districtId: string, thana: string): AddressValue => {
    const district = findDistrictById(districtId);
    const division = findDivisionById(district?.divisionId ?? '');
    return { division: division?.name ?? '', district: district?.name ?? '', thana, union: '' };
  };
  const upazilas = new Map(
    BANGLADESH_GEO.upazilas.map(({ id, districtId, name }) => [id, inDistrict(districtId, name)]),
  );
  const options = [
    ...[...upazilas.values()].map((value) => toOption(value)),
    ...BANGLADESH_GEO.unions.map(({ upazilaId, name }) =>
      toOption({ ...EMPTY_ADDRESS, ...upazilas.get(upazilaId), union: name }),
    ),
    ...CITY_CORPORATIONS.ccThanas.map(({ cityCorporationId, name, aliases }) => {
      const city = findCityCorporationById(cityCorporationId);
      return toOption({ ...inDistrict(city?.districtId ?? '', name), cityCorporation: city?.name }, aliases);
    }),
  ];
  const { compare } = new Intl.Collator('en');
  return options.sort((one, other) => compare(one.label, other.label));
}

let index: AddressOption[] | undefined;
/** Built on first use, then cached. */
export const getAddressSearchIndex = () => {
  index ??= buildAddressOptions();
  return index;
};

/**
 * Exact name matches first, upazilas and thanas before unions, then addresses that contain every word of the query.
 */
export function searchAddressOptions(query: string, limit = 30): AddressOption[] {
  const words = query.trim().toLowerCase().split(/\s+/).filter(Boolean);
  const name = words.join(' ');
  const thanas: AddressOption[] = [];
  const unions: AddressOption[] = [];
  const found: AddressOption[] = [];
  for (const option of getAddressSearchIndex()) {
    const { union, thana } = option.value;
    // Ignores the addition in names such as "Barishal Sadar (Kotwali)".
    const [areaName] = (union || thana).toLowerCase().split(' (');
    if (areaName === name) (union ? unions : thanas).push(option);
    else if (found.length < limit && words.every((word) => option.searchText.includes(word)))
      found.push(option);
  }
  return [...thanas, ...unions, ...found].slice(0, limit);
}
