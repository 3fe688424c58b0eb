import { Badge, Button } from '@mantine/core';
import IconKey from '@tabler/icons-react/icons/IconKey';
import { useTranslation } from 'react-i18next';
import { DataTable } from '../../../../../common/office/table/DataTable';
import type { HrmRole } from '../../../../api/staff/roles';
import { type StaffMember, staffStatus } from '../../../../api/staff/staff';
import { roleColor, roleLabel } from '../roleNames';
import classes from './Staff.module.css';
import { StaffActions } from './StaffActions';
import { StaffAvatar } from './StaffAvatar';
import { STATUS_COLORS } from './staffRules';
import { useStaffChanges } from './useStaffChanges';
import type { StaffMessages } from './useStaffMessages';

interface StaffTableProps {
  staff: readonly StaffMember[];
  roles: readonly HrmRole[];
  messages: StaffMessages;
  onView(id: number): void;
  onEdit(id: number): void;
  onOpenPermissions(role: string): void;
}

export function StaffTable({ staff, roles, messages, onView, onEdit, onOpenPermissions }: StaffTableProps) {
  const { t, i18n } = useTranslation();
  const changes = useStaffChanges(messages);
  return (
    <DataTable
      minWidth={1000}
      striped={false}
      className={classes.table}
      rows={staff}
      columns={[
        {
          head: t('hrm.employee'),
          phone: [1, 'start'],
          cell: (member) => {
            const status = staffStatus(member);
            return (
              <div className={classes.person}>
                <StaffAvatar member={member} size={34} />
                <span>
                  <b>
                    <bdi>{member.full_name}</bdi>
                  </b>{' '}
                  <Badge ms={2} color={STATUS_COLORS[status]}>
                    {t(`hrm.${status}`)}
                  </Badge>
                </span>
              </div>
            );
          },
        },
        {
          head: t('hrm.role'),
          phone: [1, 'end'],
          cell: ({ role }) => (
            <Badge color={roleColor(role)} title={role}>
              {roleLabel(role, roles, i18n.language)}
            </Badge>
          ),
        },
        { head: t('hrm.email'), phone: [2, 'start'], cell: ({ email }) => <bdi>{email || '—'}</bdi> },
        {
          head: t('hrm.permissions'),
          phone: [2, 'end'],
          cell: ({ role }) => (
            <Button
              size="compact-sm"
              variant="subtle"
              color="gray"
              c="inherit"
              className={classes.permissions}
              leftSection={<IconKey size={16} stroke={1.6} />}
              onClick={() => onOpenPermissions(role)}
            >
              {t('hrm.viewPermissions')}
            </Button>
          ),
        },
        {
          head: t('hrm.actions'),
          phone: [3, 'start'],
          cell: (member) => (
            <StaffActions
              key={member.user_id}
              member={member}
              changes={changes}
              messages={messages}
              onView={() => onView(member.user_id)}
              onEdit={() => onEdit(member.user_id)}
            />
          ),
        },
      ]}
    />
  );
}
