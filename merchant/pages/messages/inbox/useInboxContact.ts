import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { contactQueries } from '../../../api/sales/contacts';

/** The person of a conversation, as far as they are known. */
export function useInboxContact(id: number | null) {
  const { t } = useTranslation();
  const { data: contact } = useQuery({ ...contactQueries.detailInTurn(id ?? 0), enabled: id !== null });
  const name =
    id === null ? t('inbox.unknownContact') : contact?.full_name || t('inbox.contactFallback', { id });
  return { contact, name };
}
