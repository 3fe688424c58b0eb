import { Alert, Button, Group, SimpleGrid } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { downloadImportErrors, importQueries, type SmartImportJob } from '../../api/sales/smartImport';
import { DownloadButton } from './DownloadButton';
import { ImportTile } from './ImportTile';
import { resultFigures } from './importRules';
import { WizardFooter } from './WizardFooter';

interface ResultStepProps {
  job: SmartImportJob;
  onView: () => void;
  onErrors: () => void;
  onHistory: () => void;
  onStartOver: () => void;
}

const HEADINGS: Record<string, 'smartImport.cancelled' | 'smartImport.error'> = {
  cancelled: 'smartImport.cancelled',
  failed: 'smartImport.error',
};

export function ResultStep({ job, onView, onErrors, onHistory, onStartOver }: ResultStepProps) {
  const { t } = useTranslation();
  return (
    <>
      <Loaded query={useQuery(importQueries.progress(job.id))}>
        {(progress) => {
          const { status } = progress;
          const isFaulty = status.includes('error') || status === 'failed';
          return (
            <Alert
              color={status === 'cancelled' ? 'gray' : isFaulty ? 'orange' : 'teal'}
              title={t(HEADINGS[status] ?? 'smartImport.resultTitle')}
            >
              <SimpleGrid cols={{ base: 2, sm: 3 }} spacing="xs">
                {resultFigures(progress).map(({ key, value }) => (
                  <ImportTile key={key} label={t(`smartImport.${key}`)} value={value} />
                ))}
              </SimpleGrid>
            </Alert>
          );
        }}
      </Loaded>
      <Group gap="xs">
        <Button onClick={onView}>{t('smartImport.viewImportedData')}</Button>
        <Button onClick={onErrors}>{t('smartImport.viewErrors')}</Button>
        <DownloadButton download={() => downloadImportErrors(job.id)}>
          {t('smartImport.downloadErrors')}
        </DownloadButton>
        <Button onClick={onHistory}>{t('smartImport.viewImportHistory')}</Button>
      </Group>
      <WizardFooter>
        <Button onClick={onStartOver}>{t('smartImport.startOver')}</Button>
        <Button variant="filled" color="teal" onClick={onView}>
          {t('smartImport.done')}
        </Button>
      </WizardFooter>
    </>
  );
}
