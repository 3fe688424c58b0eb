import type { Area, District, Upazila } from '../../api/geo/bangladeshGeo';
import type { CityCorporation } from '../../api/geo/cityCorporations';
import {
  areaLabel,
  listCityCorporationsByDistrict,
  listCityCorporationThanas,
  listDistrictsByDivision,
  listDivisions,
  listUnionsByUpazila,
  listUpazilasByDistrict,
} from '../../api/geo/lookups';
import { type AddressValue, EMPTY_ADDRESS, formatAddressTrail } from '../../api/orders/addresses';

/** Browses the levels of an address, one list at a time. */

export interface BrowsePath {
  division?: Area;
  district?: District;
  cityCorporation?: CityCorporation;
  upazila?: Upazila;
}

/** Either opens the next level, or is a complete address. */
export type AddressChoice = { id: string; label: string } & ({ path: BrowsePath } | { value: AddressValue });

export interface ChoiceGroup {
  /** Heading of the list, if there are two kinds of places. */
  title?: 'cityCorporation' | 'thana';
  choices: AddressChoice[];
}

const addressOn = (path: BrowsePath, chosen: Partial<AddressValue> = {}): AddressValue => ({
  ...EMPTY_ADDRESS,
  division: path.division?.name ?? '',
  district: path.district?.name ?? '',
  cityCorporation: path.cityCorporation?.name,
  thanaIsFreeText: false,
  ...chosen,
});

export function listChoices(path: BrowsePath): ChoiceGroup[] {
  const { division, district, cityCorporation, upazila } = path;
  const ending = (area: Area, chosen: Partial<AddressValue>): AddressChoice => ({
    id: area.id,
    label: areaLabel(area),
    value: addressOn(path, chosen),
  });
  const leading = (area: Area, further: BrowsePath): AddressChoice => ({
    id: area.id,
    label: areaLabel(area),
    path: { ...path, ...further },
  });

  if (upazila) {
    const thana = upazila.name;
    const unions = listUnionsByUpazila(upazila.id).map((union) =>
      ending(union, { thana, union: union.name }),
    );
    return [{ choices: [ending({ id: upazila.id, name: thana }, { thana }), ...unions] }];
  }
  if (cityCorporation) {
    const thanas = listCityCorporationThanas(cityCorporation.id);
    return [{ choices: thanas.map((thana) => ending(thana, { thana: thana.name })) }];
  }
  if (district) {
    const cities = listCityCorporationsByDistrict(district.id).map((city) =>
      city.hasRealThanaData
        ? leading(city, { cityCorporation: city })
        : ending(city, { cityCorporation: city.name, thanaIsFreeText: true }),
    );
    const upazilas = listUpazilasByDistrict(district.id).map((each) => leading(each, { upazila: each }));
    return [
      ...(cities.length > 0 ? [{ title: 'cityCorporation' as const, choices: cities }] : []),
      { title: 'thana', choices: upazilas },
    ];
  }
  if (division) {
    const districts = listDistrictsByDivision(division.id);
    return [{ choices: districts.map((each) => leading(each, { district: each })) }];
  }
  return [{ choices: listDivisions().map((each) => leading(each, { division: each })) }];
}

export const oneLevelUp = ({ division, district, cityCorporation, upazila }: BrowsePath): BrowsePath => {
  if (upazila || cityCorporation) return { division, district };
  return district ? { division } : {};
};

export const pathTrail = (path: BrowsePath) =>
  formatAddressTrail(addressOn(path, { thana: path.upazila?.name ?? '' }));
