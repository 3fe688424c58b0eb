import { SimpleGrid, TextInput } from '@mantine/core';
import { SearchSelect } from '../../../common/office/choices/SearchSelect';
import type { Area } from '../../api/geo/bangladeshGeo';
import * as cascade from '../../api/geo/cascade';
import {
  findCityCorporationByName,
  findCityCorporationThana,
  findDistrictByName,
  findDivisionById,
  findDivisionByName,
  findUnionByName,
  findUpazilaByName,
  listCityCorporationsByDistrict,
  listCityCorporationThanas,
  listDistrictsByDivision,
  listDivisions,
  listUnionsByUpazila,
  listUpazilasByDistrict,
  toAreaOptions,
} from '../../api/geo/lookups';
import type { AddressValue } from '../../api/orders/addresses';
import { ADDRESS_DROPDOWN_PROPS, type AddressLabels, DROPDOWN_SCROLL_MARGIN } from './addressFields';

interface AddressFieldGridProps {
  value: AddressValue;
  onChange: (value: AddressValue) => void;
  labels: AddressLabels;
  disabled?: boolean | undefined;
}

/** Every level of an address as a field of its own. */
export function AddressFieldGrid({ value, onChange, labels, disabled = false }: AddressFieldGridProps) {
  const district = findDistrictByName(value.district);
  const division = findDivisionByName(value.division) ?? findDivisionById(district?.divisionId ?? '');
  const cities = listCityCorporationsByDistrict(district?.id);
  const isInCity = Boolean(value.cityCorporation);
  const city = findCityCorporationByName(value.cityCorporation ?? '');
  const thanaIsTyped = isInCity && (city ? !city.hasRealThanaData : Boolean(value.thanaIsFreeText));
  const upazila = isInCity ? undefined : findUpazilaByName(value.thana, district?.id);

  const select = (
    label: string,
    areas: readonly Area[],
    chosen: Area | undefined,
    choose: (value: AddressValue, id: string) => AddressValue,
    isOpen = true,
  ) => (
    <SearchSelect
      label={label}
      data={toAreaOptions(areas)}
      value={chosen?.id ?? null}
      onChange={(id) => onChange(choose(value, id ?? ''))}
      disabled={disabled || !isOpen}
      clearable
      comboboxProps={ADDRESS_DROPDOWN_PROPS}
      styles={DROPDOWN_SCROLL_MARGIN}
    />
  );

  return (
    <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
      {select(labels.division, listDivisions(), division, cascade.chooseDivision)}
      {select(labels.district, listDistrictsByDivision(division?.id), district, cascade.chooseDistrict)}
      {cities.length > 0 && select(labels.cityCorporation, cities, city, cascade.chooseCityCorporation)}
      {thanaIsTyped && (
        <TextInput
          label={labels.thana}
          value={value.thana}
          disabled={disabled}
          onChange={(event) => onChange(cascade.setFreeTextThana(value, event.currentTarget.value))}
        />
      )}
      {isInCity &&
        !thanaIsTyped &&
        select(
          labels.thana,
          listCityCorporationThanas(city?.id),
          findCityCorporationThana(value.thana, city?.id),
          cascade.chooseCityCorporationThana,
        )}
      {!isInCity && (
        <>
          {select(
            labels.thana,
            listUpazilasByDistrict(district?.id),
            upazila,
            cascade.chooseUpazila,
            Boolean(district),
          )}
          {select(
            labels.union,
            listUnionsByUpazila(upazila?.id),
            findUnionByName(value.union, upazila?.id),
            cascade.chooseUnion,
            Boolean(upazila),
          )}
        </>
      )}
    </SimpleGrid>
  );
}
