import { SimpleGrid, ThemeIcon } from '@mantine/core';
import IconMailForward from '@tabler/icons-react/icons/IconMailForward';
import IconUserCheck from '@tabler/icons-react/icons/IconUserCheck';
import IconUserOff from '@tabler/icons-react/icons/IconUserOff';
import IconUsers from '@tabler/icons-react/icons/IconUsers';
import { useTranslation } from 'react-i18next';
import { type StaffMember, staffStatus } from '../../../../api/staff/staff';
import classes from './Staff.module.css';

/** Counts all staff, regardless of the list's filters. Suspended users count as inactive. */
export function StaffSummary({ staff }: { staff: readonly StaffMember[] | undefined }) {
  const { t } = useTranslation();
  const statuses = (staff ?? []).map(staffStatus);
  const active = statuses.filter((status) => status === 'active').length;
  const pending = statuses.filter((status) => status === 'pending').length;
  const tiles = [
    { label: t('hrm.totalStaff'), value: statuses.length, color: 'gray', Icon: IconUsers },
    { label: t('hrm.active'), value: active, color: 'teal', Icon: IconUserCheck },
    {
      label: t('hrm.inactive'),
      value: statuses.length - active - pending,
      color: 'orange',
      Icon: IconUserOff,
    },
    { label: t('hrm.pending'), value: pending, color: 'yellow', Icon: IconMailForward },
  ];
  return (
    <SimpleGrid cols={{ base: 2, sm: 4 }} spacing="sm">
      {tiles.map(({ label, value, color, Icon }) => (
        <div key={label} className={classes.tile}>
          <ThemeIcon variant="light" color={color} size={40} radius="md">
            <Icon size={20} stroke={1.6} />
          </ThemeIcon>
          <div>
            <div className={classes.tileLabel}>{label}</div>
            <div className={classes.tileValue}>{staff ? value : '—'}</div>
          </div>
        </div>
      ))}
    </SimpleGrid>
  );
}
