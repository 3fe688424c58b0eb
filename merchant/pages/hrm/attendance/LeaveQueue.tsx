import { Badge, Button, Divider, Group, Stack, Text, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { PageCard } from '../../../../common/office/PageCard';
import { attendanceQueries, type LeaveRequest, leaveChanges } from '../../../api/staff/attendance';
import { formatLeaveRequest } from '../../../shared/attendance/attendanceDisplay';

/** How many decided requests are shown. */
const DECIDED_SHOWN = 10;

export function LeaveQueue() {
  const { t } = useTranslation();
  const requests = useQuery(attendanceQueries.leaveQueue());
  const pending = requests.data?.filter(({ status }) => status === 'pending').length;
  return (
    <PageCard
      title={
        <>
          {t('hrm.attendance.leaveQueue')} {Boolean(pending) && <Badge color="orange">{pending}</Badge>}
        </>
      }
    >
      <Loaded query={requests}>{(all) => <LeaveRequestList all={all} />}</Loaded>
    </PageCard>
  );
}

function LeaveRequestList({ all }: { all: readonly LeaveRequest[] }) {
  const { t } = useTranslation();
  const [notes, setNotes] = useState<Readonly<Record<number, string>>>({});
  const decide = useChange(leaveChanges.decide);
  const shown = [
    ...all.filter(({ status }) => status === 'pending'),
    ...all.filter(({ status }) => status !== 'pending').slice(0, DECIDED_SHOWN),
  ];
  if (shown.length === 0) return <Text c="dimmed">{t('hrm.attendance.leaveEmpty')}</Text>;

  const button = (id: number, action: 'approve' | 'reject') => {
    const isDecided = decide.shown?.id === id;
    const isCurrentAction = isDecided && decide.shown?.action === action;
    return (
      <Button
        variant="light"
        color={action === 'approve' ? 'green' : 'red'}
        disabled={(decide.isPending || isDecided) && !isCurrentAction}
        loading={isCurrentAction}
        onClick={() => decide.press({ id, action, note: notes[id]?.trim() ?? '' })}
      >
        {t(`hrm.attendance.${action}`)}
      </Button>
    );
  };
  return (
    <>
      <Stack gap="sm" role="list">
        {shown.map((leave) => {
          const { id, full_name, user_id, status, reason } = leave;
          const isPending = status === 'pending';
          return (
            <Stack key={id} gap="sm" role="listitem">
              <Divider />
              <div>
                <Text span fw={isPending ? 600 : undefined} c={isPending ? undefined : 'dimmed'} me="xs">
                  <bdi>{full_name || `#${user_id}`}</bdi> · {formatLeaveRequest(leave, t)}
                </Text>
                <Badge color="gray">
                  {t(`hrm.attendance.leaveStatus.${status}`, { defaultValue: status })}
                </Badge>
                {reason && (
                  <Text size="sm" c="dimmed" truncate title={reason} dir="auto">
                    {reason}
                  </Text>
                )}
                {isPending && (
                  <Group gap="xs" mt="xs">
                    <TextInput
                      flex={1}
                      miw={120}
                      dir="auto"
                      aria-label={t('hrm.attendance.decideNote')}
                      placeholder={t('hrm.attendance.decideNote')}
                      value={notes[id] ?? ''}
                      onChange={(event) => setNotes({ ...notes, [id]: event.currentTarget.value })}
                    />
                    {button(id, 'approve')}
                    {button(id, 'reject')}
                  </Group>
                )}
              </div>
            </Stack>
          );
        })}
      </Stack>
      <FailureAlert error={decide.error} />
    </>
  );
}
