import { Button, Card, Group, Stack, Text } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import { downloadImportErrors, type SmartImportJob } from '../../api/sales/smartImport';
import { DownloadButton } from './DownloadButton';
import { ImportJobCounts } from './ImportJobCounts';
import { ImportJobTitle } from './ImportJobTitle';
import { importedBy } from './importJob';

interface ImportJobDetailProps {
  job: SmartImportJob;
  onOpenJob: (job: SmartImportJob) => void;
}

/** The import that was chosen from the history. */
export function ImportJobDetail({ job, onOpenJob }: ImportJobDetailProps) {
  const { t } = useTranslation();
  return (
    <Card withBorder padding="md" mt="md">
      <Stack gap="xs">
        <ImportJobTitle job={job} />
        <Text size="sm" c="dimmed">
          {t('smartImport.historyDetail', {
            status: job.status,
            sheet: job.selected_sheet ?? '—',
            mode: job.mode,
          })}
          <br />
          {t('smartImport.colUser')}: <bdi>{importedBy(job) || '—'}</bdi>
        </Text>
        <ImportJobCounts job={job} />
        <Group gap="xs">
          <Button variant="light" onClick={() => onOpenJob(job)}>
            {t('smartImport.openJob')}
          </Button>
          <DownloadButton key={job.id} download={() => downloadImportErrors(job.id)}>
            {t('smartImport.downloadErrors')}
          </DownloadButton>
        </Group>
      </Stack>
    </Card>
  );
}
