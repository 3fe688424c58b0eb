import type { ComboboxProps } from '@mantine/core';
import type { TFunction } from 'i18next';

/** The texts of an address form, which differ between forms. */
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

/** The distance to the window's edges when a field is scrolled into view, with space for the list below it. */
export const DROPDOWN_SCROLL_MARGIN = { input: { scrollMarginBlock: '72px min(330px, 43vh)' } };

/** Lists always open below their field: one that flips above it hides what was just typed. */
export const ADDRESS_DROPDOWN_PROPS: ComboboxProps = {
  position: 'bottom-start',
  withinPortal: true,
  middlewares: { flip: false, shift: true },
};
