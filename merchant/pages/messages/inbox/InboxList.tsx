import { Button, Center } from '@mantine/core';
import IconInbox from '@tabler/icons-react/icons/IconInbox';
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link, useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { useChange } from '../../../../common/office/calls/useChange';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { SearchField } from '../../../../common/office/table/SearchField';
import { useToday } from '../../../../common/values/useToday';
import {
  type Conversation,
  conversationChanges,
  conversationQueries,
} from '../../../api/inbox/conversations';
import { channelQueries } from '../../../api/inbox/messagingChannels';
import { ShowIfPermitted } from '../../../frame/Gates';
import rowClasses from '../shared/ThreadRow.module.css';
import { ThreadSkeletons } from '../shared/ThreadSkeletons';
import { ContactHits } from './ContactHits';
import { ConversationRow } from './ConversationRow';
import { InboxFilters } from './InboxFilters';
import classes from './InboxList.module.css';
import { CONVERSATIONS_PER_STEP, type ListFilters, visibleConversations } from './listFilters';
import { loadFailure } from './loadFailure';

interface InboxListProps {
  list: UseQueryResult<Conversation[]>;
  choice: ListFilters;
  onChange: (changes: Partial<ListFilters>) => void;
}

export function InboxList({ list, choice, onChange }: InboxListProps) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const pages = useQuery(channelQueries.facebook());
  const groups = useQuery(conversationQueries.groups());
  const start = useChange(conversationChanges.start, {
    onDone({ id }) {
      onChange({ search: '' });
      navigate(`/messages/inbox/${id}`);
    },
  });
  const failed = [list, pages, groups].filter((query) => query.isError);
  const retry = () => Promise.all(failed.map((query) => query.refetch()));

  return (
    <>
      <InboxFilters
        choice={choice}
        onChange={onChange}
        pages={pages.data?.pages ?? []}
        groups={groups.data ?? []}
      />
      <FailureAlert error={failed[0] && loadFailure(failed[0].error, t)} onRetry={retry} />
      <section className={classes.card} aria-label={t('nav.inbox')}>
        <div className={classes.search}>
          <SearchField
            variant="filled"
            pause={350}
            aria-label={t('inbox.searchPh')}
            placeholder={t('inbox.searchPh')}
            value={choice.search}
            onChange={(search) => onChange({ search })}
          />
          <FailureAlert error={startFailure(start.error)} />
        </div>
        <Rows
          list={list}
          choice={choice}
          onMore={() => onChange({ limit: choice.limit + CONVERSATIONS_PER_STEP })}
        />
        {choice.search.trim() && (
          <ContactHits
            search={choice.search.trim()}
            listed={list.data ?? []}
            isStarting={start.isPending}
            onChoose={start.press}
          />
        )}
      </section>
    </>
  );

  function startFailure(error: unknown) {
    const isDisabled = error instanceof ApiError && error.message === 'orderless_disabled';
    return isDisabled ? t('inbox.orderlessDisabled') : error;
  }
}

/** Link to the page where messaging channels are connected. */
function ChannelsLink() {
  const { t } = useTranslation();
  return (
    <ShowIfPermitted code="feature.integration_manage">
      <Button component={Link} to="/messages/advanced">
        {t('inbox.channelConnect')}
      </Button>
    </ShowIfPermitted>
  );
}

interface RowsProps extends Pick<InboxListProps, 'list' | 'choice'> {
  onMore: () => void;
}

function Rows({ list, choice, onMore }: RowsProps) {
  const { t } = useTranslation();
  // Re-renders the rows at midnight, as their times are relative to today.
  useToday();
  const { data, isError, isPlaceholderData: isPlaceholder } = list;
  if (!data) return isError ? null : <ThreadSkeletons />;
  if (data.length === 0 && !isPlaceholder) {
    const { chip, channel, page, search } = choice;
    const isFiltered = chip !== 'all' || channel || page || search.trim();
    return (
      <ListMessage
        kind="empty"
        text={t('inbox.empty')}
        icon={<IconInbox size={20} stroke={1.6} />}
        action={!isFiltered && <ChannelsLink />}
      />
    );
  }
  // While the longer list is loading, the shorter one is still shown.
  const hasMore = data.length >= (isPlaceholder ? CONVERSATIONS_PER_STEP : choice.limit);
  return (
    <>
      <ul className={`${rowClasses.list} ${classes.rows}`} data-old={isPlaceholder || undefined}>
        {visibleConversations(data, choice.chip).map((conversation) => (
          <ConversationRow key={conversation.id} conversation={conversation} />
        ))}
      </ul>
      {hasMore && (
        <Center p="sm" className={classes.more}>
          <Button loading={isPlaceholder} onClick={onMore}>
            {t('inbox.showMore')}
          </Button>
        </Center>
      )}
    </>
  );
}
