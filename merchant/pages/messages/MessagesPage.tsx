import { Badge, SegmentedControl, VisuallyHidden } from '@mantine/core';
import IconInbox from '@tabler/icons-react/icons/IconInbox';
import IconUsers from '@tabler/icons-react/icons/IconUsers';
import { useQuery } from '@tanstack/react-query';
import { useEffect } from 'react';
import { useTranslation } from 'react-i18next';
import { Navigate, useLocation, useNavigate, useParams } from 'react-router';
import { localStore } from '../../../common/device/storage';
import { conversationQueries } from '../../api/inbox/conversations';
import { chatQueries } from '../../api/inbox/staffChat';
import { StaffChatPanel } from './chat/StaffChatPanel';
import { InboxPanel } from './inbox/InboxPanel';
import classes from './MessagesPage.module.css';

const LAST_TAB_KEY = 'crm.messages.last_tab';

/** Conversations with customers, and chats between staff. */
export default function MessagesPage() {
  const { pathname } = useLocation();
  const { conversationId, threadId } = useParams();
  const isUndecided = pathname.replace(/\/$/, '') === '/messages';
  const tab = pathname.startsWith('/messages/chat') ? 'chat' : 'inbox';
  useEffect(() => {
    if (!isUndecided) localStore.set(LAST_TAB_KEY, tab);
  }, [isUndecided, tab]);

  if (isUndecided) {
    const last = localStore.get(LAST_TAB_KEY) === 'chat' ? 'chat' : 'inbox';
    return <Navigate to={`/messages/${last}`} replace />;
  }
  // Without an id in the URL, the list is shown.
  const openId = Number(conversationId ?? threadId) || null;
  return (
    <div className={`crm-page ${classes.page}`} data-open={openId !== null || undefined}>
      {openId === null && <Tabs tab={tab} />}
      {tab === 'chat' ? <StaffChatPanel threadId={openId} /> : <InboxPanel conversationId={openId} />}
    </div>
  );
}

function Tabs({ tab }: { tab: 'inbox' | 'chat' }) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const inbox = useQuery(conversationQueries.headerUnread());
  const chat = useQuery(chatQueries.unread());
  const unread = inbox.data?.filter((one) => one.unread).length ?? 0;
  return (
    <>
      <VisuallyHidden component="h1">{t('nav.messages')}</VisuallyHidden>
      <SegmentedControl
        aria-label={t('nav.messages')}
        className={classes.tabs}
        value={tab}
        onChange={(chosen) => navigate(`/messages/${chosen}`)}
        data={[
          {
            value: 'inbox',
            label: (
              <span className={classes.tab}>
                <IconInbox size={16} stroke={1.6} />
                {t('nav.inbox')}
                <UnreadCount count={unread} />
              </span>
            ),
          },
          {
            value: 'chat',
            label: (
              <span className={classes.tab}>
                <IconUsers size={16} stroke={1.6} />
                {t('messages.staffChat')}
                <UnreadCount count={chat.data?.unread_threads ?? 0} />
              </span>
            ),
          },
        ]}
      />
    </>
  );
}

function UnreadCount({ count }: { count: number }) {
  if (count <= 0) return null;
  return (
    <Badge variant="filled" color="red" size="sm" radius="xl" px={6}>
      {count > 99 ? '99+' : count}
    </Badge>
  );
}
