import { Group, Stack, Text, Title } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { Ltr } from '../../../../common/office/Ltr';
import { PageCard } from '../../../../common/office/PageCard';
import { DataTable } from '../../../../common/office/table/DataTable';
import { type Project, projectQueries } from '../../../api/books/projects';
import { type ProfitAndLossReport, reportQueries } from '../../../api/books/reports';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { Figure } from '../../../shared/Figure';
import { RangeField } from '../../../shared/figures/RangeField';
import { MoneyText } from '../../../shared/MoneyText';
import { RowMark } from '../../../shared/RowMark';
import { StatusBadge } from '../../../shared/StatusBadge';

interface ProjectDetailPanelProps {
  project: Project;
  range: DateRange;
  onRange(range: DateRange): void;
}

/** A project's profit and loss, and its progress if there is a cost estimate. */
export function ProjectDetailPanel({ project, range, onRange }: ProjectDetailPanelProps) {
  const { t } = useTranslation();
  const pnl = useQuery({
    ...reportQueries.projectPnl(project.id, range),
    placeholderData: keepPreviousData,
  });
  return (
    <PageCard title={t('projects.detail.title', { name: project.name })}>
      <Stack>
        <Group justify="space-between" align="end">
          <Title order={3} size="h4">
            {t('projects.detail.pnlTitle')}
          </Title>
          <RangeField range={range} onChange={onRange} />
        </Group>
        <Loaded query={pnl} failedTitle={t('projects.detail.loadingPnlError')}>
          {(report) => <ProfitAndLoss report={report} range={range} />}
        </Loaded>
        {project.estimated_total_cost?.trim() && <Progress projectId={project.id} range={range} />}
      </Stack>
    </PageCard>
  );
}

function ProfitAndLoss({ report, range }: { report: ProfitAndLossReport; range: DateRange }) {
  const { t } = useTranslation();
  return (
    <>
      <Group gap="xl">
        <Figure label={t('projects.detail.income')}>
          <MoneyText value={report.total_income} tone="positive" showSign />
        </Figure>
        <Figure label={t('projects.detail.expense')}>
          <MoneyText value={report.total_expense} tone="negative" showSign />
        </Figure>
        <Figure label={t('projects.detail.net')}>
          <MoneyText value={report.net_income} showSign />
        </Figure>
      </Group>
      <Text size="xs" c="dimmed">
        {t('projects.detail.dateRangeCaption', {
          from: report.date_from || range.date_from || '…',
          to: report.date_to || range.date_to || '…',
        })}
      </Text>
      <DataTable
        empty={
          <EmptyState title={t('projects.detail.noRowsTitle')}>
            {t('projects.detail.noRowsDescription')}
          </EmptyState>
        }
        minWidth={480}
        rows={report.rows}
        columns={[
          {
            head: t('common.field.category'),
            phone: [1, 'start'],
            cell: ({ name, kind }) => (
              <>
                <RowMark color={kind === 'income' ? 'teal' : 'red'} />
                <bdi>{name}</bdi>
              </>
            ),
          },
          {
            head: t('common.field.type'),
            phone: [2, 'start'],
            cell: ({ kind }) => (
              <StatusBadge
                status={kind}
                label={t(`projects.kind.${kind as 'income'}`, { defaultValue: kind })}
              />
            ),
          },
          {
            head: t('common.field.amount'),
            phone: [1, 'end'],
            end: true,
            cell: ({ amount, kind }) => (
              <MoneyText value={amount} tone={kind === 'income' ? 'positive' : 'negative'} />
            ),
          },
        ]}
      />
    </>
  );
}

function Progress({ projectId, range }: { projectId: number; range: DateRange }) {
  const { t } = useTranslation();
  const progress = useQuery({
    ...projectQueries.progress(projectId, range),
    placeholderData: keepPreviousData,
  });
  return (
    <>
      <Title order={3} size="h4">
        {t('projects.detail.progressWipTitle')}
      </Title>
      <Loaded query={progress} failedTitle={t('projects.detail.progressLoadingError')}>
        {({ costs_incurred, billed_to_date, percent_complete, wip, remaining_to_bill }) => (
          <Group gap="xl">
            <Figure label={t('projects.detail.costsIncurred')}>
              <MoneyText value={costs_incurred} />
            </Figure>
            <Figure label={t('projects.detail.billedToDate')}>
              <MoneyText value={billed_to_date} />
            </Figure>
            <Figure label={t('projects.detail.percentComplete')}>
              {percent_complete === null ? '—' : <Ltr>{`${percent_complete}%`}</Ltr>}
            </Figure>
            <Figure label={t('projects.detail.wip')}>
              <MoneyText value={wip} showSign />
            </Figure>
            {remaining_to_bill !== null && (
              <Figure label={t('projects.detail.remainingToBill')}>
                <MoneyText value={remaining_to_bill} />
              </Figure>
            )}
          </Group>
        )}
      </Loaded>
    </>
  );
}
