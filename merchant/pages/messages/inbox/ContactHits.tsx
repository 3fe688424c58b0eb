import { Badge, Center, Loader } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Ltr } from '../../../../common/office/Ltr';
import { type Conversation, conversationQueries } from '../../../api/inbox/conversations';
import { InitialAvatar } from '../shared/InitialAvatar';
import rowClasses from '../shared/ThreadRow.module.css';
import classes from './InboxList.module.css';

interface ContactHitsProps {
  search: string;
  /** The conversations that match the search. Their contacts are not offered again. */
  listed: readonly Conversation[];
  isStarting: boolean;
  onChoose: (contactId: number) => void;
}

/** Contacts that match the search, to start a conversation with. */
export function ContactHits({ search, listed, isStarting, onChoose }: ContactHitsProps) {
  const { t } = useTranslation();
  const { data, error, refetch } = useQuery(conversationQueries.contacts(search));
  if (error) return <FailureAlert error={error} onRetry={refetch} />;
  const hits = data?.results.filter(({ id }) => listed.every(({ contact_id }) => contact_id !== id)) ?? [];
  if (hits.length === 0) return null;
  return (
    <div className={classes.hits}>
      {isStarting && (
        <Center p="xs" role="status">
          <Loader size="sm" />
        </Center>
      )}
      {hits.map(({ id, full_name, photo_url, primary_phone, has_orders }) => (
        <button
          key={id}
          type="button"
          className={`${rowClasses.row} ${classes.hit}`}
          onClick={() => onChoose(id)}
        >
          <InitialAvatar name={full_name} photoUrl={photo_url ?? null} />
          <span className={rowClasses.texts}>
            <span className={rowClasses.line}>
              <span className={rowClasses.name}>
                <bdi>{full_name}</bdi>
              </span>
              {!has_orders && <Badge color="orange">{t('inbox.noOrders')}</Badge>}
            </span>
            <span className={classes.hitMore}>
              <Ltr>{primary_phone}</Ltr> · <span className={classes.start}>{t('inbox.startChat')}</span>
            </span>
          </span>
        </button>
      ))}
    </div>
  );
}
