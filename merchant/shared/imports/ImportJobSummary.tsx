import { Group, SimpleGrid, Text } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import type { SmartImportJob } from '../../api/sales/smartImport';
import { CodeBadge } from './CodeBadge';
import { importJobStatusColor, smartImportJobStatusKey } from './importDisplay';
import { countOf } from './importRules';

export const ImportJobStatus = ({ status }: { status: string }) => (
  <CodeBadge labelKey={smartImportJobStatusKey(status)} color={importJobStatusColor(status)} />
);

/** A past import: its file, its result, and the numbers of rows. `children` are further details. */
export function ImportJobSummary({ job, children }: { job: SmartImportJob; children: ReactNode }) {
  const { t } = useTranslation();
  const { counts } = job;
  const figures = [
    [t('smartImport.colRows'), countOf(counts, 'total_rows', 'detected_rows')],
    [t('smartImport.colImported'), countOf(counts, 'imported', 'created_orders')],
    [t('smartImport.colSkipped'), countOf(counts, 'skipped', 'skipped_exec')],
    [t('smartImport.colErrors'), countOf(counts, 'error')],
  ] as const;
  return (
    <>
      <Group justify="space-between" wrap="nowrap">
        <Text fw={600} truncate dir="auto">
          {job.file_name}
        </Text>
        <ImportJobStatus status={job.status} />
      </Group>
      <Text size="sm" c="dimmed" mb="xs">
        {children}
      </Text>
      <SimpleGrid cols={4} spacing="xs">
        {figures.map(([label, value]) => (
          <div key={label}>
            <Text size="xs" c="dimmed">
              {label}
            </Text>
            <Text size="sm" fw={600}>
              {value.toLocaleString()}
            </Text>
          </div>
        ))}
      </SimpleGrid>
    </>
  );
}
