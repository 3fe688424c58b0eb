import { Button, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconUserSearch from '@tabler/icons-react/icons/IconUserSearch';
import { useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { useDialogFor } from '../../../common/office/useDialogFor';
import { type User, userQueries } from '../../api/administration/users';
import { useTranslation } from '../../frame/useTranslation';
import { EmptyState } from '../../shared/EmptyState';
import { MainActions } from '../../shared/MainActions';
import { AddExistingUser } from './AddExistingUser';
import { AccessDrawer } from './access/AccessDrawer';
import { EditUser } from './EditUser';
import { NewUser } from './NewUser';
import { UserConfirmation } from './UserConfirmation';
import { UserList, type UserTask } from './UserList';

/** The latest data of a user whose roles are being edited. Without any role, the user isn't in the list any more. */
const newestOf = (user: User, listed: readonly User[] | undefined): User =>
  listed ? (listed.find(({ id }) => id === user.id) ?? { ...user, roles: [] }) : user;

export default function UsersPage() {
  const { t } = useTranslation();
  const users = useQuery(userQueries.list());
  const dialog = useDialogFor<UserTask | 'new' | 'existing'>();
  const shown = dialog.opened ? dialog.row : null;
  const isTask = shown !== null && typeof shown === 'object';
  const user = isTask ? newestOf(shown.user, users.data) : null;

  const existing = (
    <Button leftSection={<IconUserSearch size={16} stroke={1.6} />} onClick={() => dialog.open('existing')}>
      {t('session.users.addExistingUser')}
    </Button>
  );
  const create = (variant: 'filled' | 'default') => (
    <Button
      variant={variant}
      leftSection={<IconPlus size={16} stroke={1.6} />}
      onClick={() => dialog.open('new')}
    >
      {t('session.users.inviteUser')}
    </Button>
  );

  return (
    <Stack>
      <PageHead title={t('session.users.title')} note={t('session.users.description')}>
        {existing}
        <MainActions>{create('filled')}</MainActions>
      </PageHead>
      <PageCard title={t('session.users.title')}>
        <Loaded query={users}>
          {(rows) =>
            rows.length === 0 ? (
              <EmptyState title={t('session.users.noUsers')}>
                {existing} {create('default')}
              </EmptyState>
            ) : (
              <UserList users={rows} onOpen={dialog.open} />
            )
          }
        </Loaded>
      </PageCard>
      <NewUser opened={shown === 'new'} onClose={dialog.onClose} />
      {shown === 'existing' && <AddExistingUser onClose={dialog.onClose} />}
      {isTask && user && shown.task === 'edit' && (
        <EditUser key={user.id} user={shown.user} onClose={dialog.onClose} />
      )}
      {isTask && user && shown.task === 'access' && (
        <AccessDrawer key={user.id} user={user} onClose={dialog.onClose} />
      )}
      {isTask && (shown.task === 'remove' || shown.task === 'disable' || shown.task === 'delete') && (
        <UserConfirmation task={shown.task} user={shown.user} onClose={dialog.onClose} />
      )}
    </Stack>
  );
}
