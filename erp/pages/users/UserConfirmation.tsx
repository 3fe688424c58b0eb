import { Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useChange } from '../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../common/office/toasts';
import { companyQueries } from '../../api/administration/companies';
import { type User, userChanges } from '../../api/administration/users';
import { useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';
import { ConfirmDialog } from '../../shared/ConfirmDialog';

interface UserConfirmationProps {
  task: 'remove' | 'disable' | 'delete';
  user: User;
  onClose(): void;
}

/** Asks for confirmation before a user is removed from the company, disabled or deleted. */
export function UserConfirmation({ task, user, onClose }: UserConfirmationProps) {
  const { t } = useTranslation();
  const companyId = useSession((session) => session.companyId);
  const company = useQuery(companyQueries.active()).data?.find(({ id }) => id === companyId)?.name ?? '';
  const name = user.full_name;
  const finish = (text: string) => {
    showSuccessToast(text);
    onClose();
  };
  const remove = useChange(userChanges.unassignRole, {
    onDone: () => finish(t('session.users.notification.removedFromCompany')),
  });
  const disable = useChange(userChanges.setUserStatus, {
    onDone: ({ status }) =>
      finish(t(`session.users.notification.${status === 'disabled' ? 'disabled' : 'enabled'}`)),
  });
  const deleteUser = useChange(userChanges.deleteUser, {
    onDone: () => finish(t('session.users.notification.deleted')),
  });

  if (task === 'remove') {
    return (
      <ConfirmDialog
        title={t('session.users.confirmRemove.title')}
        confirm={t('session.users.confirmRemove.remove')}
        change={remove}
        input={{ user_id: user.id }}
        onClose={onClose}
      >
        {t('session.users.confirmRemove.description', { name, company })}
        <Text size="sm" c="dimmed" mt="xs">
          {t('session.users.confirmRemove.note')}
        </Text>
      </ConfirmDialog>
    );
  }
  if (task === 'disable') {
    return (
      <ConfirmDialog
        title={t('session.users.confirmDisable.title')}
        confirm={t('common.actions.disable')}
        change={disable}
        input={{ id: user.id, status: 'disabled' }}
        onClose={onClose}
      >
        {t('session.users.confirmDisable.description', { name })}
      </ConfirmDialog>
    );
  }
  return (
    <ConfirmDialog
      title={t('session.users.confirmDelete.title')}
      confirm={t('common.actions.delete')}
      change={deleteUser}
      input={user.id}
      onClose={onClose}
    >
      {t('session.users.confirmDelete.description', { name })}
    </ConfirmDialog>
  );
}
