import { Center, Loader, Stack, Text } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useQuery, useQueryClient } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Loaded } from '../../../common/office/calls/Loaded';
import { useChange } from '../../../common/office/calls/useChange';
import {
  type DuplicateActions,
  type ImportMode,
  importChanges,
  importQueries,
  isImportFinished,
  type PreviewFilter,
  type SmartImportJob,
} from '../../api/sales/smartImport';
import { AnalyzeStep } from './AnalyzeStep';
import { ConfirmStep } from './ConfirmStep';
import { DuplicatesStep } from './DuplicatesStep';
import { ImportHeader } from './ImportHeader';
import { ImportHistoryDrawer } from './ImportHistoryDrawer';
import { type ImportStep, stepOfJob } from './importRules';
import classes from './imports.module.css';
import { MappingStep } from './MappingStep';
import { PreviewStep } from './PreviewStep';
import { ProgressStep } from './ProgressStep';
import { ResultStep } from './ResultStep';
import { ReviewStep } from './ReviewStep';
import { type Bucket, UploadStep } from './UploadStep';

/** State that is shared with the surrounding dialog. */
export interface WizardState {
  isHistoryOpen: boolean;
  onHistory: (isOpen: boolean) => void;
  jobId: number | null;
  onJob: (id: number | null) => void;
}

interface SmartImportWizardProps extends WizardState {
  buckets: readonly Bucket[];
  /** The bucket to import into. */
  bucket: string;
  onBucket: (bucket: string) => void;
  /** Closes the dialog and opens the bucket. */
  onView: (bucket: string) => void;
}

/** The wizard that imports a merchant's own table as orders. The state of the import is stored by the service. */
export default function SmartImportWizard(props: SmartImportWizardProps) {
  const { buckets, bucket, onBucket, onView, isHistoryOpen, onHistory, jobId, onJob } = props;
  const { t } = useTranslation();
  const queryClient = useQueryClient();
  const [step, setStep] = useState<ImportStep>('upload');
  const [file, setFile] = useState<File | null>(null);
  const [mode, setMode] = useState<ImportMode>('smart');
  const [filter, setFilter] = useState<PreviewFilter>('all');
  const [actions, setActions] = useState<DuplicateActions>({});
  const [isProfileDecided, setIsProfileDecided] = useState(false);

  const show = (job: SmartImportJob, next: ImportStep) => {
    onJob(job.id);
    setActions(job.settings_snapshot?.row_duplicate_actions ?? {});
    setStep(next);
  };
  const upload = useChange(importChanges.upload, { onDone: (job) => show(job, 'mapping') });
  const execute = useChange(importChanges.execute, {
    onDone: (answer) => setStep(answer.async ? 'progress' : 'result'),
    // If the response was lost, or a colleague has started the import, it is running: continue with its current step.
    onFailure: (_, { id }) => {
      const read = queryClient.fetchQuery(importQueries.job(id));
      read.then((job) => job.status !== 'validated' && setStep(stepOfJob(job))).catch(() => {});
    },
  });
  const cancel = useChange(importChanges.cancel, {
    onDone: () => notifications.show({ color: 'gray', message: t('smartImport.cancelled') }),
  });

  const startOver = () => {
    setStep('upload');
    onJob(null);
    setFile(null);
    setActions({});
    setIsProfileDecided(false);
  };
  const reopen = (job: SmartImportJob) => {
    setFile(null);
    if (job.target_bucket) onBucket(job.target_bucket);
    show(job, stepOfJob(job));
  };

  // Shows the next step while a request is pending. If it fails, the step with its button is shown again.
  const shown = upload.isPending ? 'analyze' : execute.isPending ? 'progress' : step;
  const isUnderWay = upload.isPending || shown === 'progress';

  const screen = (job: SmartImportJob) => {
    const open = (next: ImportStep) => () => setStep(next);
    switch (shown) {
      case 'analyze':
        return <AnalyzeStep job={job} onNext={open('mapping')} />;
      case 'mapping':
        return (
          <MappingStep
            job={job}
            // Only for new files, not for a job that was opened from the history.
            offersProfile={file !== null && !isProfileDecided && !isImportFinished(job.status)}
            onProfileDecided={() => setIsProfileDecided(true)}
            onBack={open('analyze')}
            onNext={open('review')}
          />
        );
      case 'review':
        return (
          <ReviewStep
            job={job}
            filter={filter}
            onFilter={setFilter}
            onBack={open('mapping')}
            onNext={open('preview')}
          />
        );
      case 'preview':
        // The errors of a finished import are opened from its result.
        return isImportFinished(job.status) ? (
          <PreviewStep job={job} filter={filter} onBack={open('result')} />
        ) : (
          <PreviewStep job={job} filter={filter} onBack={open('review')} onNext={open('duplicates')} />
        );
      case 'duplicates':
        return (
          <DuplicatesStep
            job={job}
            actions={actions}
            onActions={setActions}
            onBack={open('preview')}
            onNext={open('confirm')}
          />
        );
      case 'confirm':
        return (
          <ConfirmStep
            job={job}
            cancel={cancel}
            error={execute.error}
            onImport={(scope) => execute.press({ id: job.id, scope, row_duplicate_actions: actions })}
            onStartOver={startOver}
          />
        );
      case 'progress':
        return <ProgressStep jobId={job.id} cancel={cancel} onFinished={open('result')} />;
      default:
        return (
          <ResultStep
            job={job}
            onView={() => onView(job.target_bucket || bucket)}
            onErrors={() => {
              setFilter('error');
              setStep('preview');
            }}
            onHistory={() => onHistory(true)}
            onStartOver={startOver}
          />
        );
    }
  };

  return (
    <div className={classes.body}>
      <ImportHeader
        step={shown}
        onStep={isUnderWay ? undefined : setStep}
        onHistory={() => onHistory(true)}
      />
      {upload.isPending ? (
        <Center py="xl">
          <Stack align="center">
            <Loader />
            <Text>{t('smartImport.analyzing')}</Text>
          </Stack>
        </Center>
      ) : step === 'upload' || jobId === null ? (
        <UploadStep
          buckets={buckets}
          bucket={bucket}
          onBucket={onBucket}
          mode={mode}
          onMode={setMode}
          file={file}
          onFile={setFile}
          onUpload={() => file && upload.press({ file, target_bucket: bucket, mode })}
          // Hides the error when another file is selected.
          error={upload.failed?.file === file && upload.error}
        />
      ) : (
        <CurrentJob id={jobId}>{screen}</CurrentJob>
      )}
      <ImportHistoryDrawer opened={isHistoryOpen} onClose={() => onHistory(false)} onOpenJob={reopen} />
    </div>
  );
}

function CurrentJob({ id, children }: { id: number; children: (job: SmartImportJob) => React.ReactNode }) {
  return <Loaded query={useQuery(importQueries.job(id))}>{children}</Loaded>;
}
