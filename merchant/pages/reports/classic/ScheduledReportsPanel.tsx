import { Button, Checkbox, Group, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { useChange } from '../../../../common/office/calls/useChange';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { formatMoment } from '../../../../common/office/values/dates';
import {
  type ScheduledReport,
  scheduledReportChanges,
  scheduledReportsQuery,
} from '../../../api/figures/scheduledReports';
import { ScheduleForm } from './ScheduleForm';

export function ScheduledReportsPanel() {
  const { t } = useTranslation();
  const reports = useQuery(scheduledReportsQuery());
  return (
    <PageCard title={t('analytics.ana10.title')}>
      <Text size="sm" c="dimmed" mb="md">
        {t('analytics.ana10.description')}
      </Text>
      <Stack>
        <ScheduleForm />
        <Loaded query={reports}>
          {({ subscriptions }) => subscriptions.length > 0 && <ScheduleTable rows={subscriptions} />}
        </Loaded>
      </Stack>
    </PageCard>
  );
}

function ScheduleTable({ rows }: { rows: readonly ScheduledReport[] }) {
  const { t } = useTranslation();
  const update = useChange(scheduledReportChanges.update);
  const sendNow = useChange(scheduledReportChanges.sendNow);
  const remove = useChange(scheduledReportChanges.remove);
  return (
    <>
      <DataTable
        minWidth={980}
        rows={rows}
        columns={[
          { head: t('analytics.ana10.report'), phone: [1, 'start'], cell: ({ report }) => report },
          { head: t('analytics.ana10.format'), phone: [2, 'start'], cell: ({ format }) => format },
          {
            head: t('analytics.ana10.frequency'),
            phone: [2, 'next'],
            cell: ({ frequency }) => t(`analytics.ana10.${frequency}`),
          },
          {
            head: t('analytics.ana10.recipients'),
            phone: [3, 'start'],
            cell: ({ recipients }) => <Ltr>{recipients?.join(', ')}</Ltr>,
          },
          {
            head: t('analytics.ana10.active'),
            phone: [1, 'end'],
            cell: ({ id, active, report }) => (
              <Checkbox
                aria-label={`${t('analytics.ana10.active')}: ${report}`}
                checked={active}
                disabled={update.isPending}
                onChange={(event) => update.press({ id, active: event.currentTarget.checked })}
              />
            ),
          },
          {
            head: t('analytics.ana10.nextRun'),
            phone: [4, 'start', 'named'],
            cell: ({ next_run_at }) => <Ltr>{formatMoment(next_run_at)}</Ltr>,
          },
          {
            head: t('analytics.ana10.lastRun'),
            phone: [5, 'start', 'named'],
            cell: ({ last_run_at }) => <Ltr>{formatMoment(last_run_at)}</Ltr>,
          },
          {
            head: t('analytics.ana10.status'),
            phone: [2, 'end'],
            cell: ({ last_run_status: status }) => (
              <Text size="xs" c={status === 'ok' ? 'var(--mantine-color-green-text)' : 'dimmed'}>
                {status || '—'}
              </Text>
            ),
          },
          {
            head: '',
            pinned: true,
            phone: [6, 'start'],
            end: true,
            cell: ({ id }) => (
              <Group gap="xs" justify="flex-end" wrap="nowrap">
                <Button size="compact-sm" loading={sendNow.isPending} onClick={() => sendNow.press(id)}>
                  {t('analytics.ana10.testNow')}
                </Button>
                <Button
                  size="compact-sm"
                  variant="subtle"
                  color="red"
                  loading={remove.isPending}
                  onClick={() => remove.press(id)}
                >
                  {t('analytics.ana10.delete')}
                </Button>
              </Group>
            ),
          },
        ]}
      />
      <FailureAlert error={update.error ?? sendNow.error ?? remove.error} />
    </>
  );
}
