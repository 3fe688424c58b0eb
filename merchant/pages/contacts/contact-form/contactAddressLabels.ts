import type { TFunction } from 'i18next';
import type { AddressLabels } from '../../../shared/address/addressFields';

export const contactAddressLabels = (t: TFunction): AddressLabels => ({
  search: t('contacts.locationSearch'),
  back: t('contacts.locationBrowseBack'),
  showFields: t('contacts.locationShowFields'),
  hideFields: t('contacts.locationHideFields'),
  division: t('contacts.division'),
  district: t('contacts.district'),
  cityCorporation: t('contacts.cityCorporation'),
  thana: t('contacts.thana'),
  union: t('contacts.union'),
});
