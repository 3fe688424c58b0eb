import { Badge } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { contactQueries } from '../api/sales/contacts';

/** Marks a contact who has an account in the consumer portal too. */
export function ContactPortalBadge({ contactId }: { contactId: number }) {
  const { t } = useTranslation();
  const { data } = useQuery({
    ...contactQueries.portalStatus(contactId),
    enabled: Number.isFinite(contactId),
  });
  return data?.has_portal_account ? <Badge color="indigo">{t('contacts.portalBadge')}</Badge> : null;
}
