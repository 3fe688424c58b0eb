import type { ComboboxProps } from '@mantine/core';
import type { TFunction } from 'i18next';

/** The texts of an address form; each owner has its own. */
export interface AddressLabels {
  search: string;
  back: string;
  showFields: string;
  hideFields: string;
  division: string;
  district: string;
  cityCorporation: string;
  thana: string;
  union: string;
}

export const orderAddressLabels = (t: TFunction): AddressLabels => ({
  search: t('orders.shipLocationSearch'),
  back: t('orders.shipLocationBrowseBack'),
  showFields: t('orders.shipLocationShowFields'),
  hideFields: t('orders.shipLocationHideFields'),
  division: t('orders.shipDivision'),
  district: t('orders.shipDistrict'),
  cityCorporation: t('orders.shipCityCorporation'),
  thana: t('orders.shipThana'),
  union: t('orders.shipUnion'),
});

/** So far a field stays from the window's edges when it is brought into view: its list opens below. */
export const ROOM_FOR_LIST = { input: { scrollMarginBlock: '72px min(330px, 43vh)' } };

/** The lists stay below their field: one that jumps above it hides what was just typed. */
export const ADDRESS_DROPDOWN_PROPS: ComboboxProps = {
  position: 'bottom-start',
  withinPortal: true,
  middlewares: { flip: false, shift: true },
};
