import { Button, Group, Pill, Text, Title } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { type User, type UserRole, userChanges, userRolesInCompany } from '../../../api/administration/users';
import { useSession } from '../../../frame/session';
import { useTranslation } from '../../../frame/useTranslation';
import { ConfirmDialog } from '../../../shared/ConfirmDialog';
import { RoleSelect } from '../shared/RoleSelect';

export function RolesSection({ user }: { user: User }) {
  const { t } = useTranslation();
  const companyId = useSession((session) => session.companyId) ?? 0;
  const roles = userRolesInCompany(user, companyId);
  const [added, setAdded] = useState<number | null>(null);
  const leaving = useDialogFor<UserRole>();
  const assign = useChange(userChanges.assignRole, {
    onDone() {
      showSuccessToast(t('session.accessDrawer.roleAdded'));
      setAdded(null);
    },
  });
  const unassign = useChange(userChanges.unassignRole, {
    onDone() {
      showSuccessToast(t('session.accessDrawer.roleRemoved'));
      leaving.onClose();
    },
  });

  return (
    <section>
      <Title order={3} size="h4" mb="xs">
        {t('session.accessDrawer.currentRole')}
      </Title>
      {roles.length === 0 ? (
        <Text size="sm" c="dimmed">
          {t('session.accessDrawer.noRolesInCompany')}
        </Text>
      ) : (
        <Pill.Group>
          {roles.map((role) => (
            <Pill
              key={role.role_id}
              size="md"
              withRemoveButton
              removeButtonProps={{
                // Mantine hides this button from screen readers and the keyboard.
                'aria-hidden': false,
                tabIndex: 0,
                'aria-label': t('session.accessDrawer.removeRoleModal.removeAriaLabel', {
                  role_name: role.role_name,
                }),
              }}
              onRemove={() => leaving.open(role)}
            >
              {role.role_name}
            </Pill>
          ))}
        </Pill.Group>
      )}
      <Group
        data-ends-level
        component="form"
        mt="sm"
        gap="sm"
        align="flex-end"
        wrap="nowrap"
        onSubmit={(event) => {
          event.preventDefault();
          if (added !== null) assign.press({ user_id: user.id, role_id: added });
        }}
      >
        <RoleSelect
          flex={1}
          label={t('session.accessDrawer.addRoleLabel')}
          placeholder={t('session.accessDrawer.addRolePlaceholder')}
          value={added}
          onChange={setAdded}
        />
        <Button type="submit" disabled={added === null} loading={assign.isPending}>
          {t('session.accessDrawer.addButton')}
        </Button>
      </Group>
      <FailureAlert error={assign.error} />
      {leaving.opened && (
        <ConfirmDialog
          title={t('session.accessDrawer.removeRoleModal.title')}
          confirm={t('session.accessDrawer.removeRoleModal.remove')}
          change={unassign}
          input={{ user_id: user.id, role_id: leaving.row.role_id }}
          onClose={leaving.onClose}
        >
          {t('session.accessDrawer.removeRoleModal.description', { role_name: leaving.row.role_name })}
          {roles.length === 1 && (
            <Text size="sm" c="orange" mt="xs">
              {t('session.accessDrawer.removeRoleModal.lastRoleWarning')}
            </Text>
          )}
        </ConfirmDialog>
      )}
    </section>
  );
}
