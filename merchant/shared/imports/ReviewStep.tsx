import { Alert, Button, SegmentedControl, SimpleGrid } from '@mantine/core';
import { useTranslation } from 'react-i18next';
import type { PreviewFilter, SmartImportJob } from '../../api/sales/smartImport';
import { ImportTile } from './ImportTile';
import { countOf } from './importRules';
import { WizardFooter } from './WizardFooter';

interface ReviewStepProps {
  job: SmartImportJob;
  filter: PreviewFilter;
  onFilter: (filter: PreviewFilter) => void;
  onBack: () => void;
  onNext: () => void;
}

export const missingFields = ({ counts }: SmartImportJob) => counts.missing_required_fields ?? [];

/** The number of rows that can be imported without a decision by the user. */
export const readyRows = ({ counts }: SmartImportJob) =>
  countOf(counts, 'valid') + countOf(counts, 'warning');

export function ReviewStep({ job, filter, onFilter, onBack, onNext }: ReviewStepProps) {
  const { t } = useTranslation();
  const missing = missingFields(job);
  const ready = readyRows(job);
  const [warnings, errors] = [countOf(job.counts, 'warning'), countOf(job.counts, 'error')];
  return (
    <>
      {missing.length > 0 && (
        <Alert color="red" title={t('smartImport.requiredMissing')}>
          <strong>{missing.join(', ')}</strong>
          <br />
          {t('smartImport.requiredMissingHelp')}
        </Alert>
      )}
      <SimpleGrid cols={{ base: 2, sm: 4 }} spacing="xs">
        <ImportTile
          label={t('smartImport.rowsDetected')}
          value={countOf(job.counts, 'total_rows', 'detected_rows')}
        />
        <ImportTile label={t('smartImport.readyToImport')} value={ready} color="teal" />
        <ImportTile label={t('smartImport.warnings')} value={warnings} color="yellow" />
        <ImportTile label={t('smartImport.errors')} value={errors} color="red" />
      </SimpleGrid>
      <SegmentedControl
        fullWidth
        value={filter}
        onChange={(value) => onFilter(value as PreviewFilter)}
        data={[
          { value: 'all', label: t('smartImport.filterAll') },
          { value: 'valid', label: t('smartImport.filterReady') },
          { value: 'warning', label: t('smartImport.filterWarnings') },
          { value: 'error', label: t('smartImport.filterErrors') },
          { value: 'duplicate', label: t('smartImport.filterDuplicates') },
        ]}
      />
      <WizardFooter onBack={onBack}>
        <Button variant="filled" disabled={missing.length > 0} onClick={onNext}>
          {t('smartImport.continuePreview')}
        </Button>
      </WizardFooter>
    </>
  );
}
