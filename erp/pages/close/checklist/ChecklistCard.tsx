import { Card, Group, Progress, Stack, Table, Text, Title } from '@mantine/core';
import { useId, useRef } from 'react';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import {
  type CloseChecklist,
  type CloseTask,
  type PeriodStatus,
  periodChanges,
} from '../../../api/books/periods';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { StatusBadge } from '../../../shared/StatusBadge';
import { useRowChange } from '../../../shared/useRowChange';
import { CertifyDialog } from './CertifyDialog';
import { CloseBooks } from './CloseBooks';
import { CloseTaskRow } from './CloseTaskRow';
import classes from './close.module.css';
import { isCertifyTask, isChecklistComplete, taskPath } from './closeRules';
import { ReopenBooks } from './ReopenBooks';
import { useNextTask } from './useNextTask';

interface ChecklistCardProps {
  periodId: number;
  month: DateRange;
  status: PeriodStatus | null | undefined;
  checklist: CloseChecklist;
  mayManage: boolean;
  mayReopen: boolean;
}

/** A month's tasks. The buttons for closing and reopening stay visible below them. */
export function ChecklistCard(props: ChecklistCardProps) {
  const { periodId, month, status, checklist, mayManage, mayReopen } = props;
  const { t } = useTranslation();
  const titleId = useId();
  const isComplete = isChecklistComplete(checklist);
  const certifying = useDialogFor<CloseTask>();
  const card = useRef<HTMLDivElement>(null);
  const markDone = useRowChange(periodChanges.markCloseTaskDone, {
    onDone: () => showSuccessToast(t('close.checklist.notifications.taskCompleted')),
  });
  const certify = useRowChange(periodChanges.certifyCloseTask, {
    onDone: () => showSuccessToast(t('close.checklist.notifications.certified')),
  });
  const notePressed = useNextTask(card, checklist.tasks, markDone.isPending || certify.isPending);

  return (
    <Card ref={card} component="section" aria-labelledby={titleId} padding={0} className={classes.card}>
      <Stack gap="xs" className={classes.head}>
        <div>
          <Title order={2} size="h3" id={titleId}>
            {t('close.tabs.checklist')}
          </Title>
          <Text size="xs" c="dimmed">
            {t('close.page.description')}
          </Text>
        </div>
        <Group justify="space-between" gap="xs" wrap="nowrap">
          <Text>
            {t('close.checklist.progressText', {
              done: checklist.done_tasks,
              total: checklist.total_tasks,
              certified: checklist.certified_tasks,
              period: status ?? '—',
            })}
          </Text>
          <StatusBadge
            status={isComplete ? 'completed' : 'pending'}
            label={`${checklist.pct_complete}%`}
            style={{ flexShrink: 0 }}
          />
        </Group>
        <Progress
          aria-label={t('close.tabs.checklist')}
          value={Number(checklist.pct_complete)}
          color={isComplete ? 'teal' : 'orange'}
          size={6}
        />
      </Stack>

      {checklist.tasks.length === 0 ? (
        <EmptyState title={t('close.checklist.emptyTitle')}>
          {t('close.checklist.emptyDescription')}
        </EmptyState>
      ) : (
        <Table className={classes.tasks} verticalSpacing={6} horizontalSpacing="md">
          <Table.Thead>
            <Table.Tr c="dimmed" fz="xs">
              <Table.Th fw={500}>{t('close.checklist.tasksTable.task')}</Table.Th>
              <Table.Th fw={500}>{t('close.checklist.tasksTable.status')}</Table.Th>
              <Table.Th fw={500}>{t('close.checklist.tasksTable.action')}</Table.Th>
            </Table.Tr>
          </Table.Thead>
          <Table.Tbody>
            {checklist.tasks.map((task) => (
              <CloseTaskRow
                key={task.id}
                task={task}
                path={taskPath(task.code, month)}
                mayManage={mayManage}
                isMarking={markDone.isPending}
                isCertifying={certify.isPending}
                onMarkDone={() => {
                  notePressed(task.id);
                  markDone.press(task.id);
                }}
                onCertify={() => {
                  notePressed(task.id);
                  if (isCertifyTask(task)) certifying.open(task);
                  else certify.press({ id: task.id });
                }}
              />
            ))}
          </Table.Tbody>
        </Table>
      )}

      <div className={classes.foot}>
        <Group gap="sm">
          <CloseBooks periodId={periodId} status={status} checklist={checklist} mayManage={mayManage} />
          <ReopenBooks periodId={periodId} status={status} mayReopen={mayReopen} />
        </Group>
      </div>
      {certifying.row && (
        <CertifyDialog
          key={certifying.key}
          task={certifying.row}
          opened={certifying.opened}
          onClose={certifying.onClose}
        />
      )}
    </Card>
  );
}
