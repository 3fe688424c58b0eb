import { useTranslation } from 'react-i18next';
import type { Conversation } from '../../../api/inbox/conversations';
import { channelLabelKey } from '../../../api/inbox/inboxTools';
import { ChannelIcon } from '../../../shared/chat/ChannelIcon';
import { InitialAvatar } from '../../../shared/chat/InitialAvatar';
import { ThreadRow } from '../shared/ThreadRow';
import { useInboxContact } from './useInboxContact';

export function ConversationRow({ conversation }: { conversation: Conversation }) {
  const { t } = useTranslation();
  const { id, channel, channel_account_name, contact_id, last_msg_at, last_preview, unread } = conversation;
  const { contact, name } = useInboxContact(contact_id);
  return (
    <ThreadRow
      to={`/messages/inbox/${id}`}
      name={name}
      account={channel_account_name}
      time={last_msg_at}
      preview={last_preview}
      isUnread={unread}
      avatar={
        <span style={{ position: 'relative', flex: 'none' }}>
          <InitialAvatar name={name} photoUrl={contact?.photo_url ?? null} />
          <span style={{ position: 'absolute', insetInlineEnd: -3, bottom: -3, display: 'flex' }}>
            <ChannelIcon ring size={19} channel={channel} label={t(channelLabelKey(channel))} />
          </span>
        </span>
      }
    />
  );
}
