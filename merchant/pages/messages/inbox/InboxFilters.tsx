import { useDisclosure } from '@mantine/hooks';
import IconBrandFacebook from '@tabler/icons-react/icons/IconBrandFacebook';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconX from '@tabler/icons-react/icons/IconX';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { ScrollStrip } from '../../../../common/office/ScrollStrip';
import { toastFailure } from '../../../../common/office/toasts';
import { type ConversationGroup, groupChanges } from '../../../api/inbox/conversations';
import type { FacebookPageConnection } from '../../../api/inbox/messagingChannels';
import { ChannelIcon } from '../shared/ChannelIcon';
import { channelLabelKey } from '../shared/channelLabelKey';
import classes from './InboxFilters.module.css';
import { groupChip, type ListFilters } from './listFilters';
import { NewGroupDialog } from './NewGroupDialog';

const CHIPS = [
  ['all', 'inbox.groupAll'],
  ['open', 'inbox.stateOpen'],
  ['resolved', 'inbox.stateResolved'],
  ['archived', 'inbox.stateArchived'],
  ['unread', 'inbox.stateUnread'],
  ['followup', 'inbox.stateFollowup'],
] as const;
const CHANNELS = ['fb_comment', 'fb_messenger', 'whatsapp', 'customer_portal'];

interface InboxFiltersProps {
  choice: ListFilters;
  onChange: (changes: Partial<ListFilters>) => void;
  pages: readonly FacebookPageConnection[];
  groups: readonly ConversationGroup[];
}

export function InboxFilters({ choice, onChange, pages, groups }: InboxFiltersProps) {
  const { t } = useTranslation();
  const [isAddingGroup, newGroupDialog] = useDisclosure();
  return (
    <div className={classes.bar}>
      {pages.length > 0 && (
        <ScrollStrip className={classes.strip}>
          {pages.map(({ page_id, display_name }) => (
            <button
              key={page_id}
              type="button"
              className={classes.pill}
              aria-pressed={choice.page === page_id}
              onClick={() => onChange({ page: choice.page === page_id ? null : page_id })}
            >
              <IconBrandFacebook size={16} stroke={1.6} className={classes.facebook} />
              <bdi>{display_name || `Page ${page_id}`}</bdi>
            </button>
          ))}
        </ScrollStrip>
      )}
      <div className={classes.line}>
        <ScrollStrip className={classes.strip} current={choice.chip}>
          {CHIPS.map(([chip, label]) => (
            <button
              key={chip}
              type="button"
              className={classes.pill}
              aria-pressed={choice.chip === chip}
              onClick={() => onChange({ chip })}
            >
              {t(label)}
            </button>
          ))}
          {groups.map((group) => (
            <GroupPill
              key={group.id}
              group={group}
              isChosen={choice.chip === groupChip(group.id)}
              onChoose={(chip) => onChange({ chip })}
            />
          ))}
          <button
            type="button"
            className={classes.pill}
            aria-label={t('inbox.groupNew')}
            title={t('inbox.groupNew')}
            onClick={newGroupDialog.open}
          >
            <IconPlus size={16} stroke={1.6} />
          </button>
        </ScrollStrip>
        <div className={classes.channels}>
          <button
            type="button"
            className={`${classes.pill} ${classes.all}`}
            aria-pressed={choice.channel === null}
            onClick={() => onChange({ channel: null })}
          >
            {t('inbox.channelAll')}
          </button>
          {CHANNELS.map((channel) => (
            <button
              key={channel}
              type="button"
              className={classes.channel}
              aria-pressed={choice.channel === channel}
              onClick={() => onChange({ channel })}
            >
              <ChannelIcon bare size={26} channel={channel} label={t(channelLabelKey(channel))} />
            </button>
          ))}
        </div>
      </div>
      <NewGroupDialog
        opened={isAddingGroup}
        onClose={newGroupDialog.close}
        onCreated={(id) => onChange({ chip: groupChip(id) })}
      />
    </div>
  );
}

interface GroupPillProps {
  group: ConversationGroup;
  isChosen: boolean;
  onChoose: (chip: string) => void;
}

function GroupPill({ group: { id, name, member_count }, isChosen, onChoose }: GroupPillProps) {
  const { t } = useTranslation();
  const remove = useChange(groupChanges.remove, { onFailure: toastFailure });
  function confirmRemoval() {
    openConfirmDialog(t('inbox.groupDeleteConfirm', { name }), () => {
      // Deselects the group first, so that its list isn't requested after it is deleted.
      onChoose('all');
      remove.press(id);
    });
  }
  return (
    <span className={classes.group} aria-current={isChosen || undefined}>
      <button
        type="button"
        className={classes.pill}
        aria-pressed={isChosen}
        onClick={() => onChoose(groupChip(id))}
      >
        <bdi>
          {name}
          {member_count > 0 && ` (${member_count})`}
        </bdi>
      </button>
      {isChosen && (
        <button
          type="button"
          className={classes.remove}
          aria-label={`${t('common.delete')}: ${name}`}
          onClick={confirmRemoval}
        >
          <IconX size={14} stroke={2} />
        </button>
      )}
    </span>
  );
}
