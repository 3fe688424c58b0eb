import { Badge } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { contactKeys, getContactPortalStatus } from '../api/contacts';

/** Marks a contact who has an account in the consumer portal too. */
export function ContactPortalBadge({ contactId }: { contactId: number }) {
  const { t } = useTranslation();
  const { data } = useQuery({
    queryKey: contactKeys.portalStatus(contactId),
    queryFn: () => getContactPortalStatus(contactId),
    enabled: Number.isFinite(contactId),
    staleTime: 60_000,
    retry: false,
  });
  return data?.has_portal_account ? <Badge color="indigo">{t('contacts.portalBadge')}</Badge> : null;
}
