import { ActionIcon, Button, Tooltip } from '@mantine/core';
import IconArrowsExchange from '@tabler/icons-react/icons/IconArrowsExchange';
import IconCrown from '@tabler/icons-react/icons/IconCrown';
import IconEye from '@tabler/icons-react/icons/IconEye';
import IconKey from '@tabler/icons-react/icons/IconKey';
import IconLockOpen from '@tabler/icons-react/icons/IconLockOpen';
import IconMailForward from '@tabler/icons-react/icons/IconMailForward';
import IconPencil from '@tabler/icons-react/icons/IconPencil';
import IconPlayerPlay from '@tabler/icons-react/icons/IconPlayerPlay';
import IconPlayerStop from '@tabler/icons-react/icons/IconPlayerStop';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import IconUserPause from '@tabler/icons-react/icons/IconUserPause';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { openConfirmDialog } from '../../../../../common/office/openConfirmDialog';
import { type LifecycleAction, type StaffMember, staffChanges } from '../../../../api/staff/staff';
import { useAuthStore } from '../../../../frame/session';
import { isProtectedRole } from '../roleNames';
import classes from './Staff.module.css';
import { type StaffAction, staffActions } from './staffRules';
import type { useStaffChanges } from './useStaffChanges';
import type { StaffMessages } from './useStaffMessages';

const ACTION_STYLES: Record<StaffAction, [icon: typeof IconEye, color: string]> = {
  view: [IconEye, 'gray'],
  edit: [IconPencil, 'teal'],
  resendInvite: [IconMailForward, 'blue'],
  sendPasswordReset: [IconKey, 'grape'],
  reactivate: [IconPlayerPlay, 'teal'],
  deactivate: [IconPlayerStop, 'gray'],
  suspend: [IconUserPause, 'orange'],
  unlock: [IconLockOpen, 'gray'],
  transferOwnership: [IconArrowsExchange, 'violet'],
  hardDelete: [IconTrash, 'red'],
};

const LIFECYCLE: readonly StaffAction[] = ['reactivate', 'deactivate', 'suspend', 'unlock', 'hardDelete'];

interface StaffActionsProps {
  member: StaffMember;
  changes: ReturnType<typeof useStaffChanges>;
  messages: StaffMessages;
  onView(): void;
  onEdit(): void;
}

export function StaffActions({ member, changes, messages, onView, onEdit }: StaffActionsProps) {
  const { t } = useTranslation();
  const myRole = useAuthStore(({ claims }) => claims?.role);
  const { user_id: id, role } = member;
  const { resendInvite, sendPasswordReset, transferOwnership } = changes;
  // Separate for each row, so that the next one can be changed before the response.
  const lifecycle = useChange(staffChanges.lifecycle, { onFailure: messages.failInRow });
  const name = member.full_name;
  const harmless = { about: name, danger: false };

  function move(action: LifecycleAction) {
    // Cleared here instead of in `onDone`, as a filter may have unmounted the row by then.
    messages.tell({ error: null });
    lifecycle.press({ id, action });
  }

  const handlers: Record<StaffAction, () => void> = {
    view: onView,
    edit: onEdit,
    resendInvite: () => resendInvite.press(id),
    sendPasswordReset: () =>
      openConfirmDialog(t('hrm.sendPasswordResetConfirm'), () => sendPasswordReset.press(id), harmless),
    reactivate: () => move('reactivate'),
    deactivate: () => move('deactivate'),
    suspend: () => move('suspend'),
    unlock: () => move('unlock'),
    transferOwnership: () =>
      openConfirmDialog(t('hrm.transferConfirm'), () => transferOwnership.press(id), harmless),
    hardDelete: () =>
      openConfirmDialog(t('hrm.hardDeleteConfirm'), () => move('deactivate'), { about: name }),
  };
  const isBusy = (action: StaffAction) =>
    (action === 'resendInvite' && resendInvite.isPending) ||
    (action === 'sendPasswordReset' && sendPasswordReset.isPending) ||
    (LIFECYCLE.includes(action) && lifecycle.isPending);
  const protection = t(role === 'founder' ? 'hrm.founderProtected' : 'hrm.ownerProtected');

  return (
    <div className={classes.actions}>
      {staffActions(member, myRole).map((action) => {
        const [Icon, color] = ACTION_STYLES[action];
        if (action === 'unlock') {
          return (
            <Button
              key={action}
              size="compact-sm"
              leftSection={<Icon size={16} stroke={1.6} />}
              loading={isBusy(action)}
              onClick={handlers.unlock}
            >
              {t('hrm.unlock')}
            </Button>
          );
        }
        return (
          <Tooltip key={action} label={t(`hrm.${action}`)}>
            <ActionIcon
              className={classes.action}
              color={color}
              aria-label={t(`hrm.${action}`)}
              loading={isBusy(action)}
              onClick={handlers[action]}
            >
              <Icon size={18} stroke={1.6} />
            </ActionIcon>
          </Tooltip>
        );
      })}
      {isProtectedRole(role) && (
        <Tooltip label={protection}>
          <span className={classes.crown} role="img" aria-label={protection}>
            <IconCrown size={18} stroke={1.6} />
          </span>
        </Tooltip>
      )}
    </div>
  );
}
