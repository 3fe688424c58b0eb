import { Avatar, Badge, Button, Menu, Text } from '@mantine/core';
import IconDotsVertical from '@tabler/icons-react/icons/IconDotsVertical';
import { useQuery } from '@tanstack/react-query';
import { RowMenu } from '../../../common/office/table/RowMenu';
import { showSuccessToast } from '../../../common/office/toasts';
import { companyQueries } from '../../api/administration/companies';
import { type User, userChanges, userRolesInCompany } from '../../api/administration/users';
import { useSession } from '../../frame/session';
import { useTranslation } from '../../frame/useTranslation';
import { StatusBadge } from '../../shared/StatusBadge';
import { useRowChange } from '../../shared/useRowChange';
import classes from './UserList.module.css';
import { isCompanyOwner, shownName, userInitials } from './userFacts';

/** An action and the user that it is for. */
export type UserTask = { user: User; task: 'access' | 'edit' | 'remove' | 'disable' | 'delete' };

interface UserListProps {
  users: readonly User[];
  onOpen(task: UserTask): void;
}

const TONES = { active: 'brand', invited: 'orange', disabled: 'gray' } as const;

export function UserList({ users, onOpen }: UserListProps) {
  const { t } = useTranslation();
  return (
    <div className={classes.list}>
      <div className={classes.head} aria-hidden>
        <span>{t('session.users.table.name')}</span>
        <span>{t('session.users.table.email')}</span>
        <span>{t('session.users.table.role')}</span>
        <span>{t('session.users.table.status')}</span>
        <span className={classes.end}>{t('common.field.actions')}</span>
      </div>
      <ul>
        {users.map((user) => (
          <UserRow key={user.id} user={user} onOpen={onOpen} />
        ))}
      </ul>
    </div>
  );
}

function UserRow({ user, onOpen }: { user: User; onOpen(task: UserTask): void }) {
  const { t } = useTranslation();
  const companyId = useSession((session) => session.companyId) ?? 0;
  const isOwner = isCompanyOwner(user, companyId);
  const roles = userRolesInCompany(user, companyId);
  const tone = isOwner ? 'yellow' : (TONES[user.status] ?? 'brand');
  return (
    <li style={{ '--tone': `var(--mantine-color-${tone}-6)` } as React.CSSProperties}>
      <div className={classes.name}>
        <Avatar size={32} color={tone}>
          {userInitials(user.full_name)}
        </Avatar>
        <Text fw={600} size="sm">
          <bdi>{shownName(user)}</bdi>
        </Text>
        {isOwner && (
          <Badge variant="outline" color="yellow">
            {t('session.users.ownerBadge')}
          </Badge>
        )}
      </div>
      <div className={classes.email} data-same={shownName(user) === user.email || !user.email || undefined}>
        <Email address={user.email} />
      </div>
      <div className={classes.roles}>
        {roles.length === 0
          ? t('session.users.noRoleText')
          : roles.map(({ role_id, role_name }) => (
              <Badge key={role_id} variant="default" radius="xl">
                {role_name}
              </Badge>
            ))}
      </div>
      <div className={classes.status}>
        <StatusBadge
          status={user.status}
          label={t(`common.option.${user.status === 'disabled' ? 'inactive' : user.status}`)}
        />
        {user.status === 'invited' && (
          <Text size="xs" c="dimmed">
            {t('session.users.statusInvitedSubtext')}
          </Text>
        )}
      </div>
      <div className={classes.buttons}>
        <Button size="xs" className={classes.wide} onClick={() => onOpen({ user, task: 'access' })}>
          {t('session.users.accessButton')}
        </Button>
        {user.status === 'disabled' ? (
          <span className={classes.gap} />
        ) : (
          <Button size="xs" className={classes.wide} onClick={() => onOpen({ user, task: 'edit' })}>
            {t('common.actions.edit')}
          </Button>
        )}
      </div>
      <div className={classes.menu}>
        <UserMenu user={user} isOwner={isOwner} companyId={companyId} onOpen={onOpen} />
      </div>
    </li>
  );
}

/** Prefers a line break before the @. */
function Email({ address }: { address: string | null }) {
  if (!address) return '—';
  const [name, host] = address.split('@');
  return (
    <bdi dir="ltr">
      {name}
      {host !== undefined && (
        <>
          <wbr />@{host}
        </>
      )}
    </bdi>
  );
}

interface UserMenuProps {
  user: User;
  isOwner: boolean;
  companyId: number;
  onOpen(task: UserTask): void;
}

function UserMenu({ user, isOwner, companyId, onOpen }: UserMenuProps) {
  const { t } = useTranslation();
  const company = useQuery(companyQueries.active()).data?.find(({ id }) => id === companyId);
  const enable = useRowChange(userChanges.setUserStatus, {
    onDone: ({ status }) =>
      showSuccessToast(t(`session.users.notification.${status === 'disabled' ? 'disabled' : 'enabled'}`)),
  });
  return (
    <RowMenu
      className={classes.more}
      disabled={enable.isPending}
      label={
        <>
          <IconDotsVertical size={18} stroke={1.6} aria-hidden />
          <span className={classes.hidden}>
            {t('common.field.actions')}: {shownName(user)}
          </span>
        </>
      }
    >
      {() => (
        <>
          <Menu.Item onClick={() => onOpen({ user, task: 'remove' })}>
            {t('session.users.removeFromCompany', { name: company?.name ?? '' })}
          </Menu.Item>
          {!isOwner && user.status !== 'disabled' && (
            <Menu.Item onClick={() => onOpen({ user, task: 'disable' })}>
              {t('common.actions.disable')}
            </Menu.Item>
          )}
          {!isOwner && user.status === 'disabled' && (
            <>
              <Menu.Item onClick={() => enable.press({ id: user.id, status: 'active' })}>
                {t('common.actions.enable')}
              </Menu.Item>
              <Menu.Item c="var(--bv-danger)" onClick={() => onOpen({ user, task: 'delete' })}>
                {t('common.actions.delete')}
              </Menu.Item>
            </>
          )}
        </>
      )}
    </RowMenu>
  );
}
