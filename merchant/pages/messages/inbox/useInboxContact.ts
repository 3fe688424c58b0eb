import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { contactQueries } from '../../../api/sales/contacts';

/** The contact of a conversation, as far as it is known. In lists, only visible ones are requested. */
export function useInboxContact(id: number | null, isInSight = true) {
  const { t } = useTranslation();
  const { data: contact } = useQuery({
    ...contactQueries.detailInTurn(id ?? 0),
    enabled: id !== null && isInSight,
  });
  const name =
    id === null ? t('inbox.unknownContact') : contact?.full_name || t('inbox.contactFallback', { id });
  return { contact, name };
}
