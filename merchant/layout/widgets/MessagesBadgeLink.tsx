import { ActionIcon } from '@mantine/core';
import IconMessageCircle from '@tabler/icons-react/icons/IconMessageCircle';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Link } from 'react-router';
import { UnreadBadge } from '../../../common/notices/UnreadBadge';
import { conversationQueries } from '../../api/inbox/conversations';
import { chatQueries } from '../../api/inbox/staffChat';

/** The link to the messages, with the number of unread conversations with customers and colleagues. */
export function MessagesBadgeLink({ compact = false }: { compact?: boolean }) {
  const { t } = useTranslation();
  const inbox = useQuery(conversationQueries.headerUnread());
  const chat = useQuery(chatQueries.unread());
  const conversations = inbox.data?.filter(({ unread }) => unread).length ?? 0;
  const unread = conversations + (chat.data?.unread_threads ?? 0);

  return (
    <UnreadBadge count={unread}>
      <ActionIcon
        component={Link}
        to="/messages"
        aria-label={t('nav.messages')}
        title={t('nav.messages')}
        data-testid="header-messages"
      >
        <IconMessageCircle size={compact ? 16 : 18} stroke={1.6} />
      </ActionIcon>
    </UnreadBadge>
  );
}
