import { Button, Center, Group, SimpleGrid, Stack, Text, Title } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconPlus from '@tabler/icons-react/icons/IconPlus';
import { useQuery } from '@tanstack/react-query';
import { useRef, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { type HrmRole, roleChanges, roleQueries } from '../../../api/staff/roles';
import { useAuthStore } from '../../../frame/session';
import { CreateRoleDialog } from './CreateRoleDialog';
import { PermissionMatrix } from './matrix/PermissionMatrix';
import { NO_FILTER } from './matrix/permissionGroups';
import { RenameRoleDialog } from './RenameRoleDialog';
import { RoleCard } from './RoleCard';
import classes from './Roles.module.css';
import { visibleRoles } from './roleNames';

interface RolesTabProps {
  /** Code of the role whose permissions are shown. */
  selected: string | null;
  onSelect(code: string | null): void;
}

export function RolesTab({ selected, onSelect }: RolesTabProps) {
  const { t } = useTranslation();
  const myRole = useAuthStore(({ claims }) => claims?.role);
  const head = useRef<HTMLDivElement>(null);
  const matrix = useRef<HTMLDivElement>(null);
  const isPhone = useScreenUpTo('phone');
  const [isCreating, createDialog] = useDisclosure();
  const [filter, setFilter] = useState(NO_FILTER);
  const renameDialog = useDialogFor<HrmRole>();
  /** Error of the last change of a role or its permissions. */
  const [failure, setFailure] = useState({ error: null as unknown, count: 0 });
  const setError = (error: unknown) => setFailure(({ count }) => ({ error, count: count + 1 }));
  const clearError = () => setError(null);
  const roles = useQuery(roleQueries.all());
  const remove = useChange(roleChanges.remove, {
    onDone(_, code) {
      clearError();
      if (code === selected) onSelect(null);
    },
    onFailure: setError,
  });
  // The staff list may link to the platform's own role, which only founders may see.
  const shownRole = selected === 'founder' && myRole !== 'founder' ? null : selected;

  function select(code: string) {
    onSelect(code);
    // On phones, the permissions are below the visible area.
    if (isPhone) requestAnimationFrame(() => void matrix.current?.scrollIntoView({ behavior: 'smooth' }));
  }

  function handleCreated({ code }: HrmRole) {
    clearError();
    createDialog.close();
    onSelect(code);
    head.current?.scrollIntoView({ behavior: 'smooth', block: 'nearest' });
  }

  return (
    <Stack>
      <Group ref={head} justify="space-between" className={classes.reached}>
        <div>
          <Title order={2}>{t('hrm.rolesTitle')}</Title>
          <Text size="sm" c="dimmed">
            {t('hrm.rolesSubtitle')}
          </Text>
        </div>
        <Button
          variant="filled"
          leftSection={<IconPlus size={16} stroke={1.6} />}
          onClick={createDialog.open}
        >
          {t('hrm.createRole')}
        </Button>
      </Group>
      {/* Remounted for each error, so that it is scrolled into view again. */}
      <FailureAlert key={failure.count} title={t('common.error')} error={failure.error} />
      <Loaded query={roles}>
        {(all) => (
          <Stack>
            <SimpleGrid cols={{ base: 1, xs: 2, md: 4 }} spacing="sm">
              {visibleRoles(all, myRole).map((role) => (
                <RoleCard
                  key={role.code}
                  role={role}
                  isSelected={role.code === shownRole}
                  isBusy={remove.isPending}
                  onSelect={() => select(role.code)}
                  onRename={() => renameDialog.open(role)}
                  onDelete={() => {
                    if (window.confirm(t('hrm.deleteRoleConfirm', { code: role.code }))) {
                      remove.press(role.code);
                    }
                  }}
                />
              ))}
            </SimpleGrid>
            {shownRole === null && <Center className={classes.hint}>{t('hrm.selectRoleHint')}</Center>}
          </Stack>
        )}
      </Loaded>
      {shownRole !== null && (
        <div ref={matrix} className={classes.reached}>
          <PermissionMatrix
            role={shownRole}
            filter={filter}
            onFilter={setFilter}
            onDone={clearError}
            onFailure={setError}
          />
        </div>
      )}
      <CreateRoleDialog
        opened={isCreating}
        onClose={createDialog.close}
        onCreated={handleCreated}
        onFailure={setError}
      />
      {renameDialog.opened && (
        <RenameRoleDialog
          role={renameDialog.row}
          onClose={renameDialog.onClose}
          onDone={() => {
            clearError();
            renameDialog.onClose();
          }}
          onFailure={setError}
        />
      )}
    </Stack>
  );
}
