import { Modal, Tabs } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { Boundary } from '../../../common/loading/Boundary';
import { lazyWithRetry } from '../../../common/loading/lazyWithRetry';
import { Loaded } from '../../../common/office/calls/Loaded';
import { PageLoader } from '../../../common/office/PageLoader';
import { useScreenUpTo } from '../../../common/office/useScreenUpTo';
import { dataQueueQueries } from '../../api/sales/dataQueues';
import { type BoardModule, bucketQueries, statusDefinitionLabel } from '../../api/sales/statusDefinitions';
import { SMART_IMPORT_FUNCTION_KEY } from '../../frame/functionKeys';
import { FunctionGate, useFunctionAccess } from '../../frame/Gates';
import { BackgroundImport } from './BackgroundImport';
import { BucketExport } from './BucketExport';
import classes from './BucketImportModal.module.css';
import type { WizardState } from './SmartImportWizard';

const SmartImportWizard = lazyWithRetry(() => import('./SmartImportWizard'));

interface BucketImportModalProps {
  module: BoardModule;
  /** The bucket or data queue that is selected initially. */
  bucket: string;
  opened: boolean;
  onClose: () => void;
  /** Opens the bucket that was imported into. */
  onView?: (bucket: string) => void;
}

/** Imports orders from a file into a bucket of a sales board, and exports a bucket as a workbook. */
export function BucketImportModal({ opened, onClose, ...content }: BucketImportModalProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const [isHistoryOpen, setIsHistoryOpen] = useState(false);
  const [jobId, setJobId] = useState<number | null>(null);
  /** Several imports, as a long one may still run while the next is prepared. */
  const [backgroundJobIds, setBackgroundJobIds] = useState<readonly number[]>([]);
  function onJob(id: number | null) {
    setJobId(id);
    if (id !== null) setBackgroundJobIds((ids) => [...new Set([...ids, id])]);
  }
  const wizard = { isHistoryOpen, onHistory: setIsHistoryOpen, jobId, onJob };
  return (
    <>
      {backgroundJobIds.map((id) => (
        <BackgroundImport key={id} jobId={id} />
      ))}
      <Modal
        opened={opened}
        onClose={onClose}
        title={t('upsellStatus.dataQueueImportExport')}
        size={1080}
        fullScreen={isPhone ?? false}
        classNames={{ content: classes.content, header: classes.header, body: classes.body }}
        // An accidental click beside the dialog would lose the user's progress.
        closeOnClickOutside={false}
        // Escape closes the history first.
        closeOnEscape={!isHistoryOpen}
      >
        <Content {...content} onClose={onClose} wizard={wizard} />
      </Modal>
    </>
  );
}

interface ContentProps extends Omit<BucketImportModalProps, 'opened'> {
  wizard: WizardState;
}

function Content({ module, bucket: initialBucket, onClose, onView, wizard }: ContentProps) {
  const { t } = useTranslation();
  const { allowed } = useFunctionAccess(SMART_IMPORT_FUNCTION_KEY);
  const [bucket, setBucket] = useState(initialBucket);
  const definitions = useQuery(bucketQueries.active(module));
  const queues = useQuery(dataQueueQueries.all());
  return (
    <Loaded query={[definitions, queues]}>
      {([definitions, queues]) => {
        const buckets = [
          ...definitions
            .filter(({ active }) => active)
            .map((one) => ({ value: one.code, label: statusDefinitionLabel(one, t, module) || one.code })),
          ...queues
            .filter(({ active }) => active)
            .map(({ code, label, sub_label }) => ({
              value: code,
              label: sub_label ? `${label} — ${sub_label}` : label,
            })),
        ];
        const choice = { buckets, bucket, onBucket: setBucket };
        return (
          <Tabs defaultValue={allowed ? 'import' : 'export'} key={String(allowed)} className={classes.tabs}>
            <Tabs.List mb="md">
              {allowed && <Tabs.Tab value="import">{t('upsellStatus.import')}</Tabs.Tab>}
              <Tabs.Tab value="export">{t('upsellStatus.export')}</Tabs.Tab>
            </Tabs.List>
            {allowed && (
              <Tabs.Panel value="import" className={classes.panel}>
                <FunctionGate featureKey={SMART_IMPORT_FUNCTION_KEY}>
                  <Boundary waiting={<PageLoader />}>
                    <SmartImportWizard
                      {...choice}
                      {...wizard}
                      onView={(target) => {
                        onView?.(target);
                        onClose();
                      }}
                    />
                  </Boundary>
                </FunctionGate>
              </Tabs.Panel>
            )}
            <Tabs.Panel value="export">
              <BucketExport {...choice} />
            </Tabs.Panel>
          </Tabs>
        );
      }}
    </Loaded>
  );
}
