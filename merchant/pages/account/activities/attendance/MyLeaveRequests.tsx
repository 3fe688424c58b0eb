import { Badge, Button, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../../common/office/calls/Loaded';
import { useChange } from '../../../../../common/office/calls/useChange';
import { PageCard } from '../../../../../common/office/PageCard';
import { attendanceQueries, leaveChanges } from '../../../../api/staff/attendance';
import { formatLeaveRequest } from '../../../../shared/attendance/attendanceDisplay';

export function MyLeaveRequests() {
  const { t } = useTranslation();
  const requests = useQuery(attendanceQueries.myLeave());
  const cancel = useChange(leaveChanges.cancel);
  return (
    <PageCard title={t('hrm.attendance.myRequests')}>
      <Loaded query={requests}>
        {(all) =>
          all.length === 0 ? (
            <Text c="dimmed">{t('hrm.attendance.myRequestsEmpty')}</Text>
          ) : (
            <Stack gap="xs" role="list">
              {all.map((leave) => (
                <Group key={leave.id} role="listitem" gap="xs" wrap="nowrap" mih={32}>
                  <Badge color="gray" flex="none">
                    {t(`hrm.attendance.leaveStatus.${leave.status}`, { defaultValue: leave.status })}
                  </Badge>
                  <Text fw={600} truncate title={formatLeaveRequest(leave, t)}>
                    {formatLeaveRequest(leave, t)}
                  </Text>
                  {leave.note && (
                    <Text size="sm" c="dimmed" truncate title={leave.note} dir="auto">
                      {leave.note}
                    </Text>
                  )}
                  {leave.status === 'pending' && (
                    <Button
                      size="compact-sm"
                      variant="subtle"
                      color="red"
                      flex="none"
                      disabled={cancel.isPending && cancel.shown !== leave.id}
                      loading={cancel.shown === leave.id}
                      onClick={() => cancel.press(leave.id)}
                    >
                      {t('hrm.attendance.cancelLeave')}
                    </Button>
                  )}
                </Group>
              ))}
            </Stack>
          )
        }
      </Loaded>
      <FailureAlert error={cancel.error} />
    </PageCard>
  );
}
