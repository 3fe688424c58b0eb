import { Button, Card, Group } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { downloadImportErrors, type SmartImportJob } from '../../api/sales/smartImport';
import { DownloadButton } from './DownloadButton';
import { ImportJobSummary } from './ImportJobSummary';
import { importedBy } from './importDisplay';

interface ImportJobDetailProps {
  job: SmartImportJob;
  onOpenJob: (job: SmartImportJob) => void;
}

/** The details of the import that was selected in the history. */
export function ImportJobDetail({ job, onOpenJob }: ImportJobDetailProps) {
  const { t } = useTranslation();
  return (
    <Card withBorder padding="md" mt="md">
      <ImportJobSummary job={job}>
        {t('smartImport.historyDetail', {
          status: job.status,
          sheet: job.selected_sheet ?? '—',
          mode: job.mode,
        })}
        <br />
        {t('smartImport.colUser')}: <bdi>{importedBy(job) || '—'}</bdi>
      </ImportJobSummary>
      <Group gap="xs" mt="sm">
        <Button variant="light" onClick={() => onOpenJob(job)}>
          {t('smartImport.openJob')}
        </Button>
        <DownloadButton key={job.id} download={() => downloadImportErrors(job.id)}>
          {t('smartImport.downloadErrors')}
        </DownloadButton>
      </Group>
    </Card>
  );
}
