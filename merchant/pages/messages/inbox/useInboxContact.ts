import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { contactQueries, getContact } from '../../../api/contacts';
import { fewAtOnce } from './fewAtOnce';

/** A list of conversations names none of its people, so each is asked for. */
const inTurn = fewAtOnce(4);

/** The person of a conversation, as far as they are known. */
export function useInboxContact(id: number | null) {
  const { t } = useTranslation();
  const { data: contact } = useQuery({
    ...contactQueries.detail(id ?? 0),
    queryFn: ({ signal }) => inTurn(signal, () => getContact(id ?? 0)),
    enabled: id !== null,
    staleTime: 60_000,
  });
  const name =
    id === null ? t('inbox.unknownContact') : contact?.full_name || t('inbox.contactFallback', { id });
  return { contact, name };
}
