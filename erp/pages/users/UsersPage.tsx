import { Button, Stack } from '@mantine/core';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import IconUserSearch from '@tabler/icons-react/icons/IconUserSearch';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageCard } from '../../../common/office/PageCard';
import { PageHead } from '../../../common/office/PageHead';
import { type User, userQueries } from '../../api/administration/users';
import { useTranslation } from '../../frame/useTranslation';
import { MainActions } from '../../shared/MainActions';
import { NothingYet } from '../../shared/NothingYet';
import { AddExistingUser } from './AddExistingUser';
import { AccessDrawer } from './access/AccessDrawer';
import { EditUser } from './EditUser';
import { NewUser } from './NewUser';
import { UserConfirmation } from './UserConfirmation';
import { UserList, type UserTask } from './UserList';

/** The last reading of a person whose roles are being changed. Without any role they have left the list. */
const newestOf = (user: User, listed: readonly User[] | undefined): User =>
  listed ? (listed.find(({ id }) => id === user.id) ?? { ...user, roles: [] }) : user;

/** Who may work in the company's books. */
export default function UsersPage() {
  const { t } = useTranslation();
  const users = useQuery(userQueries.list());
  const [open, setOpen] = useState<UserTask | 'new' | 'existing' | null>(null);
  const close = () => setOpen(null);
  const isTask = open !== null && typeof open === 'object';
  const user = isTask ? newestOf(open.user, users.data) : null;

  const existing = (
    <Button leftSection={<IconUserSearch size={16} stroke={1.6} />} onClick={() => setOpen('existing')}>
      {t('session.users.addExistingUser')}
    </Button>
  );
  const create = (variant: 'filled' | 'default') => (
    <Button
      variant={variant}
      leftSection={<IconPlus size={16} stroke={1.6} />}
      onClick={() => setOpen('new')}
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
              <NothingYet title={t('session.users.noUsers')}>
                {existing} {create('default')}
              </NothingYet>
            ) : (
              <UserList users={rows} onOpen={setOpen} />
            )
          }
        </Loaded>
      </PageCard>
      <NewUser opened={open === 'new'} onClose={close} />
      {open === 'existing' && <AddExistingUser onClose={close} />}
      {isTask && user && open.task === 'edit' && <EditUser key={user.id} user={open.user} onClose={close} />}
      {isTask && user && open.task === 'access' && <AccessDrawer key={user.id} user={user} onClose={close} />}
      {isTask && (open.task === 'remove' || open.task === 'disable' || open.task === 'delete') && (
        <UserConfirmation task={open.task} user={open.user} onClose={close} />
      )}
    </Stack>
  );
}
