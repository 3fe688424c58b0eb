import { Button, Menu, SegmentedControl } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconUsers from '@tabler/icons-react/icons/IconUsers';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { failureText } from '../../../../common/failures/failureText';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { ListMessage } from '../../../../common/office/table/ListMessage';
import { useToday } from '../../../../common/values/useToday';
import { type ChatThread, chatChanges, chatQueries, chatThreadTitle } from '../../../api/inbox/staffChat';
import { InitialAvatar } from '../shared/InitialAvatar';
import { ThreadRow } from '../shared/ThreadRow';
import rowClasses from '../shared/ThreadRow.module.css';
import { ThreadSkeletons } from '../shared/ThreadSkeletons';
import { useHasFailedMessage } from '../shared/useDraft';
import classes from './ChatList.module.css';

interface ChatListProps {
  state: ChatThread['state'];
  onState: (state: ChatThread['state']) => void;
}

export function ChatList({ state, onState }: ChatListProps) {
  const { t } = useTranslation();
  const navigate = useNavigate();
  // Re-renders the rows at midnight, as their times are relative to today.
  useToday();
  const threads = useQuery(chatQueries.threads({ state, limit: 100 }));
  const open = useChange(chatChanges.open, { onDone: ({ id }) => navigate(`/messages/chat/${id}`) });
  const newChat = { isOpening: open.isPending, onChoose: open.press };
  return (
    <section className={classes.card} aria-label={t('messages.staffChat')}>
      <div className={classes.head}>
        <SegmentedControl
          value={state}
          onChange={(chosen) => onState(chosen === 'resolved' ? 'resolved' : 'open')}
          data={[
            { value: 'open', label: t('chat.open') },
            { value: 'resolved', label: t('chat.resolved') },
          ]}
        />
        <NewChatMenu {...newChat} isMain />
      </div>
      <FailureAlert error={open.error && failureText(open.error, t('chat.openFailed'))} />
      <Loaded query={threads} skeleton={<ThreadSkeletons />}>
        {(rows) =>
          rows.length === 0 ? (
            <ListMessage
              kind="empty"
              text={t('chat.empty')}
              icon={<IconUsers size={20} stroke={1.6} />}
              action={<NewChatMenu {...newChat} />}
            />
          ) : (
            <ul className={rowClasses.list}>
              {rows.map((thread) => (
                <ChatRow key={thread.id} thread={thread} />
              ))}
            </ul>
          )
        }
      </Loaded>
    </section>
  );
}

function ChatRow({ thread }: { thread: ChatThread }) {
  const { t } = useTranslation();
  return (
    <ThreadRow
      to={`/messages/chat/${thread.id}`}
      name={chatThreadTitle(thread, t('chat.unknownUser'))}
      avatar={<InitialAvatar size={42} name={chatThreadTitle(thread, '?')} />}
      time={thread.last_msg_at}
      preview={thread.last_preview}
      isUnread={thread.unread}
      hasFailedMessage={useHasFailedMessage(`chat/${thread.id}`)}
    />
  );
}

interface NewChatMenuProps {
  /** Whether it is the button above the list, not the one in an empty list. */
  isMain?: boolean;
  isOpening: boolean;
  onChoose: (userId: number) => void;
}

function NewChatMenu({ isMain = false, isOpening, onChoose }: NewChatMenuProps) {
  const { t } = useTranslation();
  const directory = useQuery(chatQueries.directory());
  return (
    <Menu position="bottom-end">
      <Menu.Target>
        <Button
          variant={isMain ? 'filled' : 'default'}
          loading={isOpening}
          leftSection={<IconPlus size={16} stroke={1.6} />}
        >
          {t('chat.new')}
        </Button>
      </Menu.Target>
      <Menu.Dropdown mah={360} style={{ overflowY: 'auto' }}>
        <Menu.Label>{t('chat.pickUser')}</Menu.Label>
        <FailureAlert error={directory.isError && directory.error} onRetry={directory.refetch} />
        {directory.data?.length === 0 && <Menu.Item disabled>{t('chat.noUsers')}</Menu.Item>}
        {directory.data?.map(({ user_id, full_name, email }) => (
          <Menu.Item key={user_id} onClick={() => onChoose(user_id)}>
            <bdi>{full_name || email || `#${user_id}`}</bdi>
          </Menu.Item>
        ))}
      </Menu.Dropdown>
    </Menu>
  );
}
