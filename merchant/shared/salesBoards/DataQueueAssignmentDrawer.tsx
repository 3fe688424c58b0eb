import { Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import { SideDrawer } from '../../../common/office/SideDrawer';
import type { EmployeeOption } from './dataQueueRules';
import { QueueAssignee } from './QueueAssignee';
import type { DataQueues } from './useSalesBoard';

interface DataQueueAssignmentDrawerProps {
  opened: boolean;
  onClose: () => void;
  queues: DataQueues;
  employees: readonly EmployeeOption[];
}

/** All data queues in one list, each with its assignee. */
export function DataQueueAssignmentDrawer({ opened, onClose, ...list }: DataQueueAssignmentDrawerProps) {
  const { t } = useTranslation();
  return (
    <SideDrawer opened={opened} onClose={onClose} title={t('upsellStatus.dataQueueAssignments')} size="lg">
      <Assignments {...list} />
    </SideDrawer>
  );
}

function Assignments({ queues, employees }: Pick<DataQueueAssignmentDrawerProps, 'queues' | 'employees'>) {
  const { t } = useTranslation();
  const { shown, end } = useInfiniteScroll(queues.all.length);
  if (queues.all.length === 0) return <Text c="dimmed">{t('upsellStatus.empty')}</Text>;
  return (
    <Stack gap="md">
      {queues.all.slice(0, shown).map((queue) => (
        <div key={queue.code}>
          <Text fw={600} dir="auto">
            {queue.label}
          </Text>
          {queue.sub_label && (
            <Text size="xs" c="dimmed" dir="auto">
              {queue.sub_label}
            </Text>
          )}
          <QueueAssignee queue={queue} holder={queues.holders.get(queue.code)} employees={employees} />
        </div>
      ))}
      {end && <span ref={end} />}
    </Stack>
  );
}
