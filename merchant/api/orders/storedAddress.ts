import type { AddressValue } from './addresses';

/** The levels of a Bangladesh address as records store them: by name, on an order with `ship_` in front. */

type Level = 'division' | 'district' | 'city_corporation' | 'thana' | 'union';
type StoredArea<Prefix extends string> = { [Each in Level as `${Prefix}${Each}`]?: string | null };

export type ContactArea = StoredArea<''>;
export type ShipArea = StoredArea<'ship_'>;

/**
 * The service keeps a level that is not sent, so an address is written as a whole: a level that the record has and
 * the new address lacks is cleared. Otherwise a parcel to another district kept the old city corporation. With no
 * level chosen the stored address stays as it is.
 */
function areaFields<Prefix extends string>(
  prefix: Prefix,
  { division, district, cityCorporation, thana, union }: AddressValue,
  stored: StoredArea<Prefix>,
): StoredArea<Prefix> {
  const chosen: Record<Level, string | undefined> = {
    division,
    district,
    city_corporation: cityCorporation,
    thana,
    union,
  };
  if (!Object.values(chosen).some(Boolean)) return {} as StoredArea<Prefix>;
  const before = stored as Record<string, string | null | undefined>;
  return Object.fromEntries(
    Object.entries(chosen)
      .map(([level, name]) => [prefix + level, name || (before[prefix + level] ? null : undefined)] as const)
      .filter(([, name]) => name !== undefined),
  ) as StoredArea<Prefix>;
}

/** What to send of a chosen address; for a record that exists, with that record. */
export const contactArea = (address: AddressValue, stored: ContactArea = {}) =>
  areaFields('', address, stored);
export const shipArea = (address: AddressValue, stored: ShipArea = {}) =>
  areaFields('ship_', address, stored);

export const contactAddress = (contact: ContactArea): AddressValue => ({
  division: contact.division ?? '',
  district: contact.district ?? '',
  cityCorporation: contact.city_corporation ?? undefined,
  thana: contact.thana ?? '',
  union: contact.union ?? '',
});

export const orderShipAddress = (order: ShipArea): AddressValue => ({
  division: order.ship_division ?? '',
  district: order.ship_district ?? '',
  cityCorporation: order.ship_city_corporation ?? undefined,
  thana: order.ship_thana ?? '',
  union: order.ship_union ?? '',
});
