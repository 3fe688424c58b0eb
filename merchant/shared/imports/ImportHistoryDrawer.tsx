import { Card, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { SideDrawer } from '../../../common/office/SideDrawer';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { importQueries, type SmartImportJob } from '../../api/sales/smartImport';
import { ImportJobCards } from './ImportJobCards';
import { ImportJobDetail } from './ImportJobDetail';
import { ImportJobTable } from './ImportJobTable';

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
  const List = useScreenUpTo('uprightTablet') ? ImportJobCards : ImportJobTable;
  const [selectedId, setSelectedId] = useState<number | null>(null);
  // A colleague's import may have finished since.
  const history = useQuery({ ...importQueries.history(), refetchOnMount: 'always' });
  return (
    <Loaded query={history}>
      {(jobs) => {
        if (jobs.length === 0) return <Card padding="md">{t('smartImport.historyEmpty')}</Card>;
        const selected = jobs.find(({ id }) => id === selectedId);
        return (
          <>
            <List jobs={jobs} selectedId={selectedId} onSelect={setSelectedId} />
            {selected && <ImportJobDetail job={selected} onOpenJob={onOpenJob} />}
          </>
        );
      }}
    </Loaded>
  );
}
