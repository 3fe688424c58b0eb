import { Alert } from '@mantine/core';
import { useTranslation } from 'react-i18next';

/** For an address that names no contact at all. */
export function ContactNotFound() {
  const { t } = useTranslation();
  return <Alert color="red">{t('contacts.notFound')}</Alert>;
}
