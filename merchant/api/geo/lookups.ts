import { type Area, BANGLADESH_GEO } from './bangladeshGeo';
import { CITY_CORPORATIONS } from './cityCorporations';

/** Reads the geography tables. Names are matched exactly, as addresses store them. */

const { divisions, districts, upazilas, unions } = BANGLADESH_GEO;
const { cityCorporations, ccThanas } = CITY_CORPORATIONS;

export const listDivisions = () => divisions;
/** Without a division: all of them. */
export const listDistrictsByDivision = (divisionId = '') =>
  divisionId ? districts.filter((district) => district.divisionId === divisionId) : districts;
export const listUpazilasByDistrict = (districtId = '') =>
  upazilas.filter((upazila) => upazila.districtId === districtId);
export const listUnionsByUpazila = (upazilaId = '') =>
  unions.filter((union) => union.upazilaId === upazilaId);
export const listCityCorporationsByDistrict = (districtId = '') =>
  cityCorporations.filter((city) => city.districtId === districtId);
export const listCityCorporationThanas = (cityCorporationId = '') =>
  ccThanas.filter((thana) => thana.cityCorporationId === cityCorporationId);

const byId = <Row extends Area>(rows: readonly Row[], id: string) => rows.find((row) => row.id === id);
const byName = <Row extends Area>(rows: readonly Row[], name: string) =>
  rows.find((row) => row.name === name);

export const findDivisionById = (id: string) => byId(divisions, id);
export const findDistrictById = (id: string) => byId(districts, id);
export const findCityCorporationById = (id: string) => byId(cityCorporations, id);

export const findDivisionByName = (name: string) => byName(divisions, name);
export const findDistrictByName = (name: string) => byName(districts, name);
export const findCityCorporationByName = (name: string) => byName(cityCorporations, name);
export const findUpazilaByName = (name: string, districtId = '') =>
  byName(listUpazilasByDistrict(districtId), name);
export const findUnionByName = (name: string, upazilaId = '') => byName(listUnionsByUpazila(upazilaId), name);
export const findCityCorporationThana = (name: string, cityCorporationId = '') =>
  listCityCorporationThanas(cityCorporationId).find(
    (thana) => thana.name === name || thana.aliases?.includes(name),
  );

export const areaLabel = ({ name, note }: Area) => (note ? `${name} (${note})` : name);
export const toAreaOptions = (areas: readonly Area[]) =>
  areas.map((area) => ({ value: area.id, label: areaLabel(area) }));
