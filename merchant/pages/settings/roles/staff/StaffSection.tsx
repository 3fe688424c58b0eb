import { Button, Card, Select, Stack, Text, TextInput } from '@mantine/core';
import { useDisclosure } from '@mantine/hooks';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import IconUserPlus from '@tabler/icons-react/icons/IconUserPlus';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useDialogFor } from '../../../../../common/office/useDialogFor';
import { roleQueries } from '../../../../api/staff/roles';
import { staffQueries } from '../../../../api/staff/staff';
import { useAuthStore } from '../../../../frame/session';
import { roleChoices } from '../roleNames';
import { AddStaffDialog } from './add/AddStaffDialog';
import { StaffEditor } from './editor/StaffEditor';
import classes from './Staff.module.css';
import { StaffDetails } from './StaffDetails';
import { StaffSummary } from './StaffSummary';
import { StaffTable } from './StaffTable';
import { filterStaff, type STATUS_COLORS } from './staffRules';
import { useStaffMessages } from './useStaffMessages';

type Status = keyof typeof STATUS_COLORS;
const STATUSES: readonly Status[] = ['active', 'inactive', 'suspended', 'pending'];

/** List of all staff. */
export function StaffSection({ onOpenPermissions }: { onOpenPermissions(role: string): void }) {
  const { t, i18n } = useTranslation();
  const myRole = useAuthStore(({ claims }) => claims?.role);
  const [filter, setFilter] = useState({ search: '', role: '', status: '' });
  const [isAdding, addDialog] = useDisclosure();
  const memberDialog = useDialogFor<{ userId: number; isEdited: boolean }>();
  const messages = useStaffMessages();
  const staff = useQuery(staffQueries.all());
  const { data: roles } = useQuery(roleQueries.all());
  const choices = roleChoices(roles, myRole, i18n.language);
  const allStaff = staff.data?.items ?? [];
  const member = allStaff.find(({ user_id }) => memberDialog.opened && user_id === memberDialog.row.userId);
  const view = (userId: number) => memberDialog.open({ userId, isEdited: false });
  const edit = (userId: number) => memberDialog.open({ userId, isEdited: true });

  return (
    <Stack>
      <StaffSummary staff={staff.data?.items} />
      {messages.alerts}
      <Card padding={0} data-rows>
        <div className={classes.bar}>
          <TextInput
            className={classes.search}
            aria-label={t('hrm.searchPlaceholder')}
            placeholder={t('hrm.searchPlaceholder')}
            leftSection={<IconSearch size={16} stroke={1.6} />}
            value={filter.search}
            onChange={({ currentTarget }) => setFilter({ ...filter, search: currentTarget.value })}
          />
          <Select
            w={170}
            aria-label={t('hrm.role')}
            clearable={filter.role !== ''}
            data={[{ value: '', label: t('hrm.allRoles') }, ...choices]}
            value={filter.role}
            onChange={(role) => setFilter({ ...filter, role: role ?? '' })}
          />
          <Select
            w={160}
            aria-label={t('common.status')}
            clearable={filter.status !== ''}
            data={[
              { value: '', label: t('hrm.allStatuses') },
              ...STATUSES.map((status) => ({ value: status, label: t(`hrm.${status}`) })),
            ]}
            value={filter.status}
            onChange={(status) => setFilter({ ...filter, status: status ?? '' })}
          />
          <Button
            variant="filled"
            leftSection={<IconUserPlus size={16} stroke={1.6} />}
            onClick={addDialog.open}
          >
            {t('hrm.addStaff')}
          </Button>
        </div>
        <Loaded query={staff}>
          {({ items }) => {
            const shown = filterStaff(items, filter);
            if (shown.length === 0) {
              return (
                <Text c="dimmed" ta="center" p="xl">
                  {t(items.length === 0 ? 'hrm.emptyUsers' : 'hrm.noFilterMatches')}
                </Text>
              );
            }
            return (
              <StaffTable
                staff={shown}
                roles={roles ?? []}
                messages={messages}
                onView={view}
                onEdit={edit}
                onOpenPermissions={onOpenPermissions}
              />
            );
          }}
        </Loaded>
      </Card>
      {messages.rowFailure}
      <AddStaffDialog opened={isAdding} onClose={addDialog.close} roles={choices} messages={messages} />
      {member && !memberDialog.row?.isEdited && (
        <StaffDetails member={member} onClose={memberDialog.onClose} onEdit={() => edit(member.user_id)} />
      )}
      {member && memberDialog.row?.isEdited && (
        <StaffEditor
          stored={member}
          staff={allStaff}
          roles={choices}
          messages={messages}
          onClose={memberDialog.onClose}
        />
      )}
    </Stack>
  );
}
