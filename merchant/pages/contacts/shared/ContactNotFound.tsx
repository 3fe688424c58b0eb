import { Alert } from '@mantine/core';
import { useTranslation } from 'react-i18next';

/** For URLs that contain no valid contact id. */
export function ContactNotFound() {
  const { t } = useTranslation();
  return <Alert color="red">{t('contacts.notFound')}</Alert>;
}
