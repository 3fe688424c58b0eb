import { Table, Text, UnstyledButton } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { useInfiniteScroll } from '../../../common/loading/useInfiniteScroll';
import type { SmartImportJob } from '../../api/sales/smartImport';
import { ImportJobStatus } from './ImportJobSummary';
import { formatFileSize, importedAt, importedBy } from './importDisplay';
import { countOf } from './importRules';
import classes from './imports.module.css';

export interface ImportJobListProps {
  jobs: readonly SmartImportJob[];
  selectedId: number | null;
  onSelect: (id: number) => void;
}

/** The list of past imports on wider screens. */
export function ImportJobTable({ jobs, selectedId, onSelect }: ImportJobListProps) {
  const { t, i18n } = useTranslation();
  const { shown, end } = useInfiniteScroll(jobs.length);
  const count = (value: number) => value.toLocaleString(i18n.language);
  return (
    <div className={classes.jobs}>
      <Table striped stickyHeader fz="sm">
        <Table.Thead>
          <Table.Tr>
            <Table.Th>{t('smartImport.colFile')}</Table.Th>
            <Table.Th>{t('smartImport.colDate')}</Table.Th>
            <Table.Th>{t('smartImport.colUser')}</Table.Th>
            <Table.Th ta="end">{t('smartImport.colRows')}</Table.Th>
            <Table.Th ta="end">{t('smartImport.colImported')}</Table.Th>
            <Table.Th>{t('smartImport.colStatus')}</Table.Th>
          </Table.Tr>
        </Table.Thead>
        <Table.Tbody>
          {jobs.slice(0, shown).map((job) => {
            const isSelected = selectedId === job.id;
            return (
              <Table.Tr
                key={job.id}
                className={classes['job-row']}
                data-open={isSelected || undefined}
                onClick={() => onSelect(job.id)}
              >
                <Table.Td maw={190}>
                  {/* For keyboard users the name is a button. Its click bubbles up to the row. */}
                  <UnstyledButton
                    w="100%"
                    fz="sm"
                    aria-pressed={isSelected}
                    aria-label={`${job.file_name} ${job.status}`}
                  >
                    <Text inherit fw={600} truncate dir="auto" title={job.file_name}>
                      {job.file_name}
                    </Text>
                    <Text size="xs" c="dimmed">
                      <bdi dir="ltr">{formatFileSize(job.file_size)}</bdi>
                    </Text>
                  </UnstyledButton>
                </Table.Td>
                <Table.Td>
                  <bdi>{importedAt(job)}</bdi>
                </Table.Td>
                <Table.Td>
                  <bdi>{importedBy(job) || '—'}</bdi>
                </Table.Td>
                <Table.Td ta="end">{count(countOf(job.counts, 'total_rows', 'detected_rows'))}</Table.Td>
                <Table.Td ta="end">{count(countOf(job.counts, 'imported', 'created_orders'))}</Table.Td>
                <Table.Td>
                  <ImportJobStatus status={job.status} />
                </Table.Td>
              </Table.Tr>
            );
          })}
        </Table.Tbody>
      </Table>
      {end && <div ref={end} />}
    </div>
  );
}
