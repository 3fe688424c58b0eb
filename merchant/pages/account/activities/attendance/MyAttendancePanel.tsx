import { Badge, Button, Card, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { Ltr } from '../../../../../common/office/Ltr';
import { PageCard } from '../../../../../common/office/PageCard';
import { monthOf } from '../../../../../common/values/days';
import { useToday } from '../../../../../common/values/useToday';
import {
  attendanceChanges,
  attendanceQueries,
  hasPunched,
  type MyAttendance,
} from '../../../../api/staff/attendance';
import { ATTENDANCE_STATUS_COLORS, formatPunchTime } from '../../../../shared/attendance/attendanceDisplay';
import { LeaveForm } from './LeaveForm';
import { MyLeaveRequests } from './MyLeaveRequests';

const SUMMARY_STATUSES = ['present', 'late', 'absent', 'half_day', 'on_leave'] as const;

/** Check-in, check-out and leave requests. */
export function MyAttendancePanel() {
  const { t } = useTranslation();
  const month = monthOf(useToday());
  const attendance = useQuery(attendanceQueries.mine(month));
  return (
    <>
      <Loaded query={attendance}>
        {({ today, totals }) => (
          <Stack>
            <Today today={today} />
            <PageCard title={t('hrm.attendance.monthTotals')}>
              <Group gap="xs">
                {SUMMARY_STATUSES.map((status) => (
                  <Badge key={status} size="lg" color={ATTENDANCE_STATUS_COLORS[status]}>
                    {t(`hrm.attendance.status.${status}`)} {totals[status] ?? 0}
                  </Badge>
                ))}
              </Group>
            </PageCard>
          </Stack>
        )}
      </Loaded>
      <PageCard title={t('hrm.attendance.applyLeave')}>
        <LeaveForm />
      </PageCard>
      <MyLeaveRequests />
    </>
  );
}

function Today({ today }: Pick<MyAttendance, 'today'>) {
  const { t } = useTranslation();
  const { status, check_in_at: checkIn, check_out_at: checkOut, late_minutes, work_minutes } = today ?? {};
  const punch = useChange(attendanceChanges.punch, {
    isDone: (action) => hasPunched(action, today),
  });
  const next = !checkIn ? 'check_in' : !checkOut ? 'check_out' : null;
  return (
    <Card component="section" aria-label={t('hrm.attendance.today')}>
      <Group justify="space-between">
        <Group gap="sm">
          <Text fw={600}>{t('hrm.attendance.today')}</Text>
          <Badge size="lg" color={(status && ATTENDANCE_STATUS_COLORS[status]) || 'gray'}>
            {status
              ? t(`hrm.attendance.status.${status}`, { defaultValue: status })
              : t('hrm.attendance.notMarked')}
          </Badge>
          {checkIn && (
            <Ltr>
              {formatPunchTime(checkIn)}
              {checkOut && ` → ${formatPunchTime(checkOut)}`}
            </Ltr>
          )}
          {Boolean(late_minutes) && (
            <Text c="var(--mantine-color-orange-text)">
              {t('hrm.attendance.lateBy', { mins: late_minutes })}
            </Text>
          )}
          {Boolean(work_minutes) && (
            <Text c="dimmed">{t('hrm.attendance.worked', { mins: work_minutes })}</Text>
          )}
        </Group>
        {next && (
          <Button
            variant="filled"
            color={next === 'check_in' ? 'teal' : 'orange'}
            loading={punch.isPending}
            // Remounts the button after each punch, so that a double click can't check in and out again.
            key={next}
            onClick={() => punch.press(next)}
          >
            {t(next === 'check_in' ? 'hrm.attendance.checkIn' : 'hrm.attendance.checkOut')}
          </Button>
        )}
      </Group>
      <FailureAlert error={punch.error} />
    </Card>
  );
}
