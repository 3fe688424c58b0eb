import { Button, Menu } from '@mantine/core';
import IconTag from '@tabler/icons-react/icons/IconTag';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { useChange } from '../../../../../common/office/calls/useChange';
import { toastFailure } from '../../../../../common/office/toasts';
import {
  type ConversationGroup,
  conversationQueries,
  groupChanges,
} from '../../../../api/inbox/conversations';
import classes from './ConversationHead.module.css';

interface GroupsMenuProps {
  conversationId: number;
  /** The groups that the conversation belongs to. */
  groupIds: readonly number[];
}

export function GroupsMenu({ conversationId, groupIds }: GroupsMenuProps) {
  const { t } = useTranslation();
  const [isOpen, setIsOpen] = useState(false);
  const {
    data: groups,
    isError,
    error,
    refetch,
  } = useQuery({
    ...conversationQueries.groups(),
    // Only refetched while the menu is open, not with each message.
    enabled: ({ state }) => isOpen || state.data === undefined,
  });
  if (!isError && !groups?.length) return null;
  return (
    <Menu position="bottom-end" opened={isOpen} onChange={setIsOpen}>
      <Menu.Target>
        <Button className={classes.groups} aria-label={t('inbox.groups')}>
          <IconTag size={16} stroke={1.6} />
          <span className={classes.groupsText}>{t('inbox.groups')}</span>
        </Button>
      </Menu.Target>
      <Menu.Dropdown>
        <FailureAlert error={isError && error} onRetry={refetch} />
        {groups?.map((group) => (
          <GroupItem
            key={group.id}
            group={group}
            conversationId={conversationId}
            isMember={groupIds.includes(group.id)}
          />
        ))}
      </Menu.Dropdown>
    </Menu>
  );
}

interface GroupItemProps {
  group: ConversationGroup;
  conversationId: number;
  isMember: boolean;
}

function GroupItem({ group, conversationId, isMember }: GroupItemProps) {
  const change = useChange(groupChanges.setMember, {
    onFailure: toastFailure,
  });
  return (
    <Menu.CheckboxItem
      checked={change.shown?.isMember ?? isMember}
      onChange={(isChecked) => change.press({ id: conversationId, groupId: group.id, isMember: isChecked })}
    >
      <bdi>{group.name}</bdi>
    </Menu.CheckboxItem>
  );
}
