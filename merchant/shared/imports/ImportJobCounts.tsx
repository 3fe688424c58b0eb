import { SimpleGrid } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { SmartImportJob } from '../../api/sales/smartImport';
import { ImportCountStat } from './ImportCountStat';
import { importFigures } from './importJob';

export function ImportJobCounts({ job }: { job: SmartImportJob }) {
  const { t } = useTranslation();
  const { rows, imported, skipped, errors } = importFigures(job);
  return (
    <SimpleGrid cols={4} spacing="xs">
      <ImportCountStat label={t('smartImport.colRows')} value={rows} />
      <ImportCountStat label={t('smartImport.colImported')} value={imported} />
      <ImportCountStat label={t('smartImport.colSkipped')} value={skipped} />
      <ImportCountStat label={t('smartImport.colErrors')} value={errors} />
    </SimpleGrid>
  );
}
