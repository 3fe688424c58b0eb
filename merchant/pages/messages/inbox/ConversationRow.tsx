import { useTranslation } from 'react-i18next';
import { useScrolledNear } from '../../../../common/office/useScrolledNear';
import type { Conversation } from '../../../api/inbox/conversations';
import { ChannelIcon } from '../shared/ChannelIcon';
import { channelLabelKey } from '../shared/channelLabelKey';
import { InitialAvatar } from '../shared/InitialAvatar';
import { ThreadRow } from '../shared/ThreadRow';
import { useHasFailedMessage } from '../shared/useDraft';
import { useInboxContact } from './useInboxContact';

export function ConversationRow({ conversation }: { conversation: Conversation }) {
  const { t } = useTranslation();
  const { id, channel, channel_account_name, contact_id, last_msg_at, last_preview, unread } = conversation;
  const { isReached, ref } = useScrolledNear();
  const { contact, name } = useInboxContact(contact_id, isReached);
  return (
    <ThreadRow
      to={`/messages/inbox/${id}`}
      name={name}
      account={channel_account_name}
      time={last_msg_at}
      preview={last_preview}
      isUnread={unread}
      hasFailedMessage={useHasFailedMessage(`inbox/${id}`)}
      avatar={
        <span ref={ref} style={{ position: 'relative', flex: 'none' }}>
          <InitialAvatar name={name} photoUrl={contact?.photo_url ?? null} />
          <span style={{ position: 'absolute', insetInlineEnd: -3, bottom: -3, display: 'flex' }}>
            <ChannelIcon ring size={19} channel={channel} label={t(channelLabelKey(channel))} />
          </span>
        </span>
      }
    />
  );
}
