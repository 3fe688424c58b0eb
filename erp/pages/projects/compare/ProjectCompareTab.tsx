import { Box, Group, Stack, Text } from '@mantine/core';
import { keepPreviousData, useQuery } from '@tanstack/react-query';
import { Loaded } from '../../../../common/office/calls/Loaded';
import { PageCard } from '../../../../common/office/PageCard';
import { type DataColumn, DataTable } from '../../../../common/office/table/DataTable';
import { type ProjectComparison, reportQueries } from '../../../api/books/reports';
import type { DateRange } from '../../../api/company';
import { useTranslation } from '../../../frame/useTranslation';
import { EmptyState } from '../../../shared/EmptyState';
import { RangeField } from '../../../shared/figures/RangeField';
import { MoneyText } from '../../../shared/MoneyText';
import { RowMark } from '../../../shared/RowMark';
import { StatusBadge } from '../../../shared/StatusBadge';
import { projectStatusLabel } from '../shared/projectText';
import { isLossRow } from './isLossRow';

interface ProjectCompareTabProps {
  range: DateRange;
  onRange(range: DateRange): void;
}

/** Compares the profit and loss of all projects. */
export function ProjectCompareTab({ range, onRange }: ProjectCompareTabProps) {
  const { t } = useTranslation();
  const comparison = useQuery({
    ...reportQueries.compareProjects(range),
    placeholderData: keepPreviousData,
  });
  const columns: DataColumn<ProjectComparison['projects'][number]>[] = [
    {
      head: t('projects.compare.project'),
      phone: [1, 'start'],
      cell: (row) => (
        <>
          <RowMark color={isLossRow(row) ? 'red' : 'teal'} />
          <Group gap="xs">
            <Text fw={600}>
              <bdi>{row.project_name}</bdi>
            </Text>
            <StatusBadge status={row.status} label={projectStatusLabel(row.status)} />
          </Group>
        </>
      ),
    },
    {
      head: t('projects.compare.income'),
      phone: [2, 'start', 'named'],
      end: true,
      cell: ({ revenue }) => <MoneyText value={revenue} tone="positive" />,
    },
    {
      head: t('projects.compare.expense'),
      phone: [2, 'next', 'named'],
      end: true,
      cell: ({ expense }) => <MoneyText value={expense} tone="negative" />,
    },
    {
      head: t('projects.compare.profit'),
      phone: [1, 'end'],
      end: true,
      cell: (row) => (
        <MoneyText value={row.profit} showSign tone={isLossRow(row) ? 'negative' : 'positive'} />
      ),
    },
    {
      head: t('projects.compare.marginPct'),
      phone: [3, 'start', 'named'],
      end: true,
      cell: ({ margin_pct }) => (
        <MoneyText value={margin_pct} showSign {...(margin_pct !== null && { suffix: '%' })} />
      ),
    },
    {
      head: t('projects.compare.status'),
      phone: [3, 'end'],
      cell: (row) =>
        isLossRow(row) ? (
          <StatusBadge status="error" label={t('projects.compare.loss')} />
        ) : (
          <StatusBadge status="success" label={t('projects.compare.profitLabel')} />
        ),
    },
  ];
  return (
    <Stack>
      <PageCard title={t('projects.compare.title')}>
        <Stack>
          <Box maw={400}>
            <RangeField range={range} onChange={onRange} />
          </Box>
          <Loaded query={comparison} failedTitle={t('projects.compare.errorTitle')}>
            {({ projects }) => (
              <DataTable
                empty={
                  <EmptyState title={t('projects.compare.emptyTitle')}>
                    {t('projects.compare.emptyDescription')}
                  </EmptyState>
                }
                minWidth={800}
                columns={columns}
                rows={projects}
              />
            )}
          </Loaded>
        </Stack>
      </PageCard>
    </Stack>
  );
}
