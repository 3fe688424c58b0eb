import { Badge, Button, Group } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { Ltr } from '../../../common/office/Ltr';
import { PageCard } from '../../../common/office/PageCard';
import { DataTable } from '../../../common/office/table/DataTable';
import { formatMoment } from '../../../common/office/values/dates';
import {
  automationQueries,
  automationRunStatusColor,
  automationStepStatusColor,
} from '../../api/inbox/automation';
import { ScrollIntoView } from '../../shared/ScrollIntoView';

export function RunSteps({ id, onClose }: { id: number; onClose: () => void }) {
  const { t } = useTranslation();
  const run = useQuery({ ...automationQueries.run(id), placeholderData: keepPreviousData });
  return (
    <PageCard
      // The id of the loaded run: its steps stay visible while the next run loads.
      title={t('automation.runDetail', { id: run.data?.id ?? id })}
      end={
        <Button size="xs" onClick={onClose}>
          {t('common.back')}
        </Button>
      }
    >
      <Loaded query={run}>
        {({ id: shown, order_id, status, steps = [] }) => (
          <ScrollIntoView id={shown}>
            <Group gap="xs" mb="sm">
              <span>
                {t('automation.orderId')}: <Ltr>{order_id ?? '—'}</Ltr> ·
              </span>
              <Badge color={automationRunStatusColor(status)}>{status}</Badge>
            </Group>
            <DataTable
              minWidth={500}
              rows={steps}
              columns={[
                {
                  head: t('automation.stepNo'),
                  phone: [1, 'start', 'named'],
                  cell: ({ step_no }) => <Ltr>{step_no}</Ltr>,
                },
                {
                  head: t('automation.actionType'),
                  phone: [1, 'next'],
                  cell: ({ action_type }) => <bdi>{action_type}</bdi>,
                },
                {
                  head: t('automation.dueAt'),
                  phone: [2, 'start', 'named'],
                  cell: ({ due_at }) => <Ltr>{formatMoment(due_at)}</Ltr>,
                },
                {
                  head: t('automation.status'),
                  phone: [1, 'end'],
                  cell: (step) => <Badge color={automationStepStatusColor(step.status)}>{step.status}</Badge>,
                },
              ]}
            />
          </ScrollIntoView>
        )}
      </Loaded>
    </PageCard>
  );
}
