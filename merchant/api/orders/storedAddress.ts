import type { AddressValue } from './addresses';

/** The levels of an address as records store them: by name, with the prefix `ship_` on orders. */

type Level = 'division' | 'district' | 'city_corporation' | 'thana' | 'union';
type StoredArea<Prefix extends string> = { [Each in Level as `${Prefix}${Each}`]?: string | null };

export type ContactArea = StoredArea<''>;
export type ShipArea = StoredArea<'ship_'>;

/**
 * The service keeps levels that are not sent, so an address is always sent completely: levels that only the stored
 * one has are cleared. Otherwise an order that is moved to another district would keep the old city corporation. If
 * no level is chosen, the stored address stays.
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

/** The fields to send for an address. To update a record, pass the stored one. */
export const toContactArea = (address: AddressValue, stored: ContactArea = {}) =>
  areaFields('', address, stored);
export const toShipArea = (address: AddressValue, stored: ShipArea = {}) =>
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
