import { Button, Card, Group, SimpleGrid, Stack, Text, UnstyledButton } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { SideDrawer } from '../../../common/office/SideDrawer';
import { useShownInSteps } from '../../../common/office/useShownInSteps';
import { countValue, formatFileSize } from '../../api/importDisplay';
import { downloadImportErrors, importQueries, type SmartImportJob } from '../../api/smartImport';
import { DownloadButton } from './DownloadButton';
import { ImportCountStat } from './ImportCountStat';
import { ImportJobStatusBadge } from './ImportJobStatusBadge';
import classes from './imports.module.css';

interface ImportHistoryDrawerProps {
  opened: boolean;
  onClose: () => void;
  onOpenJob: (job: SmartImportJob) => void;
}

export function ImportHistoryDrawer({ opened, onClose, onOpenJob }: ImportHistoryDrawerProps) {
  const { t } = useTranslation();
  return (
    <SideDrawer opened={opened} onClose={onClose} size="lg" title={t('smartImport.importHistory')}>
      <Text size="sm" c="dimmed" mb="md">
        {t('smartImport.importHistoryHint')}
      </Text>
      <History
        onOpenJob={(job) => {
          onOpenJob(job);
          onClose();
        }}
      />
    </SideDrawer>
  );
}

function History({ onOpenJob }: Pick<ImportHistoryDrawerProps, 'onOpenJob'>) {
  const { t } = useTranslation();
  const [openedId, setOpenedId] = useState<number | null>(null);
  // Somebody else's import may have ended meanwhile.
  const history = useQuery({ ...importQueries.history(), refetchOnMount: 'always' });
  return (
    <Loaded query={history}>
      {(jobs) =>
        jobs.length === 0 ? (
          <Card padding="md">{t('smartImport.historyEmpty')}</Card>
        ) : (
          <JobList jobs={jobs} openedId={openedId} onOpen={setOpenedId} onOpenJob={onOpenJob} />
        )
      }
    </Loaded>
  );
}

interface JobListProps {
  jobs: readonly SmartImportJob[];
  openedId: number | null;
  onOpen: (id: number | null) => void;
  onOpenJob: (job: SmartImportJob) => void;
}

function JobList({ jobs, openedId, onOpen, onOpenJob }: JobListProps) {
  const { shown, end } = useShownInSteps(jobs.length);
  return (
    <Stack gap="xs">
      {jobs.slice(0, shown).map((job) => (
        <Card key={job.id} padding="sm" className={classes.job} data-open={openedId === job.id || undefined}>
          <JobSummary
            job={job}
            isOpen={openedId === job.id}
            onToggle={() => onOpen(openedId === job.id ? null : job.id)}
          />
          {openedId === job.id && <JobDetail job={job} onOpenJob={onOpenJob} />}
        </Card>
      ))}
      {end && <div ref={end} />}
    </Stack>
  );
}

interface JobSummaryProps {
  job: SmartImportJob;
  isOpen: boolean;
  onToggle: () => void;
}

function JobSummary({ job, isOpen, onToggle }: JobSummaryProps) {
  const user = job.created_by_name || (job.created_by ? `#${job.created_by}` : '');
  const time = job.created_at ? new Date(job.created_at).toLocaleString() : '—';
  return (
    <UnstyledButton
      w="100%"
      aria-expanded={isOpen}
      aria-label={`${job.file_name} ${job.status}`}
      onClick={onToggle}
    >
      <Group justify="space-between" wrap="nowrap">
        <Text fw={600} truncate dir="auto">
          {job.file_name}
        </Text>
        <ImportJobStatusBadge status={job.status} />
      </Group>
      <Text size="sm" c="dimmed">
        <bdi>{time}</bdi> · <bdi dir="ltr">{formatFileSize(job.file_size)}</bdi>
        {user && (
          <>
            {' · '}
            <bdi>{user}</bdi>
          </>
        )}
      </Text>
      <JobCounts job={job} />
    </UnstyledButton>
  );
}

function JobCounts({ job: { counts } }: { job: SmartImportJob }) {
  const { t } = useTranslation();
  const first = (...keys: string[]) => keys.map((key) => countValue(counts, key)).find(Boolean) ?? 0;
  return (
    <SimpleGrid cols={4} spacing="xs" mt="xs">
      <ImportCountStat label={t('smartImport.colRows')} value={first('total_rows', 'detected_rows')} />
      <ImportCountStat label={t('smartImport.colImported')} value={first('imported', 'created_orders')} />
      <ImportCountStat label={t('smartImport.colSkipped')} value={first('skipped', 'skipped_exec')} />
      <ImportCountStat label={t('smartImport.colErrors')} value={first('error')} />
    </SimpleGrid>
  );
}

function JobDetail({ job, onOpenJob }: Pick<JobListProps, 'onOpenJob'> & { job: SmartImportJob }) {
  const { t } = useTranslation();
  return (
    <Stack gap="xs" mt="sm">
      <Text size="sm" c="dimmed">
        {t('smartImport.historyDetail', {
          status: job.status,
          sheet: job.selected_sheet ?? '—',
          mode: job.mode,
        })}
      </Text>
      <Group gap="xs">
        <Button variant="light" onClick={() => onOpenJob(job)}>
          {t('smartImport.openJob')}
        </Button>
        <DownloadButton download={() => downloadImportErrors(job.id)}>
          {t('smartImport.downloadErrors')}
        </DownloadButton>
      </Group>
    </Stack>
  );
}
