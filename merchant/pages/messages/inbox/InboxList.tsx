import { Button, Center } from '@mantine/core';
import IconInbox from '@tabler/icons-react/icons/IconInbox';
import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { useRef } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/FailureAlert';
import { ApiError } from '../../../../common/office/calls/ApiError';
import { useChange } from '../../../../common/office/calls/useChange';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { SearchField } from '../../../../common/office/table/SearchField';
import {
  type Conversation,
  conversationChanges,
  conversationQueries,
  isRestarting,
} from '../../../api/inbox/conversations';
import { channelQueries } from '../../../api/inbox/messagingChannels';
import rowClasses from '../shared/ThreadRow.module.css';
import { ThreadSkeletons } from '../shared/ThreadSkeletons';
import { useTalkKey } from '../shared/useTalkKey';
import { ContactHits } from './ContactHits';
import { ConversationRow } from './ConversationRow';
import { InboxFilters } from './InboxFilters';
import classes from './InboxList.module.css';
import { conversationsOnShow, type InboxView, STEP } from './inboxView';

interface InboxListProps {
  list: UseQueryResult<Conversation[]>;
  view: InboxView;
  onChange: (changes: Partial<InboxView>) => void;
}

export function InboxList({ list, view, onChange }: InboxListProps) {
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
        view={view}
        onChange={onChange}
        pages={pages.data?.pages ?? []}
        groups={groups.data ?? []}
      />
      <FailureAlert error={failed[0] && loadFailure(failed[0].error)} onRetry={retry} />
      <section className={classes.card} aria-label={t('nav.inbox')}>
        <div className={classes.search}>
          <SearchField
            variant="filled"
            pause={350}
            dir="auto"
            aria-label={t('inbox.searchPh')}
            placeholder={t('inbox.searchPh')}
            value={view.search}
            onChange={(search) => onChange({ search })}
          />
          <FailureAlert error={startFailure(start.error)} />
        </div>
        <Rows list={list} view={view} onMore={() => onChange({ limit: view.limit + STEP })} />
        {view.search.trim() && (
          <ContactHits
            search={view.search.trim()}
            listed={list.data ?? []}
            isStarting={start.isPending}
            onChoose={start.press}
          />
        )}
      </section>
    </>
  );

  function loadFailure(error: unknown) {
    return isRestarting(error) ? t('inbox.transientLoadError') : error;
  }

  function startFailure(error: unknown) {
    const isOff = error instanceof ApiError && error.message === 'orderless_disabled';
    return isOff ? t('inbox.orderlessDisabled') : error;
  }
}

function Rows({ list, view, onMore }: { list: InboxListProps['list']; view: InboxView; onMore: () => void }) {
  const { t } = useTranslation();
  const { data, isError, isPlaceholderData: isOld } = list;
  const rows = useRef<HTMLUListElement>(null);
  useTalkKey('J', () => focusRow(1));
  useTalkKey('K', () => focusRow(-1));

  function focusRow(step: 1 | -1) {
    const links = [...(rows.current?.querySelectorAll('a') ?? [])];
    const focused = links.indexOf(document.activeElement as HTMLAnchorElement);
    links[Math.max(0, focused + step)]?.focus();
  }

  if (!data) return isError ? null : <ThreadSkeletons />;
  if (data.length === 0 && !isOld) {
    return <ListMessage kind="empty" text={t('inbox.empty')} icon={<IconInbox size={20} stroke={1.6} />} />;
  }
  // While the longer list is on its way, the shorter one is still there.
  const hasMore = data.length >= (isOld ? view.limit - STEP : view.limit) && data.length >= STEP;
  return (
    <>
      <ul ref={rows} className={`${rowClasses.list} ${classes.rows}`} data-old={isOld || undefined}>
        {conversationsOnShow(data, view.chip).map((conversation) => (
          <ConversationRow key={conversation.id} conversation={conversation} />
        ))}
      </ul>
      {hasMore && (
        <Center p="sm" className={classes.more}>
          <Button loading={isOld} onClick={onMore}>
            {t('inbox.showMore')}
          </Button>
        </Center>
      )}
    </>
  );
}
