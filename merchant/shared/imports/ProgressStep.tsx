import { Button, Group, Loader, Progress, Stack, Text } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useEffect, useRef } from 'react';
import { useTranslation } from 'react-i18next';
import type { PressableChange } from '../../../common/office/calls/useChange';
import { importQueries, isImportFinished } from '../../api/sales/smartImport';
import { WizardFooter } from './WizardFooter';

interface ProgressStepProps {
  jobId: number;
  cancel: PressableChange<{ id: number }>;
  onFinished: () => void;
}

const POLL_MS = 1200;

/** Polls the progress of an import. The import doesn't depend on it, so failed requests are ignored. */
export function ProgressStep({ jobId, cancel, onFinished }: ProgressStepProps) {
  const { t } = useTranslation();
  const { data } = useQuery({ ...importQueries.progress(jobId), refetchInterval: POLL_MS });
  const isFinished = data !== undefined && isImportFinished(data.status);
  const tell = useRef(onFinished);
  useEffect(() => {
    tell.current = onFinished;
  });

  useEffect(() => {
    if (isFinished) tell.current();
  }, [isFinished]);

  const { done = 0, total = 0 } = data?.progress ?? {};
  const percent = total ? Math.round((done / total) * 100) : 5;
  return (
    <>
      <Stack gap="sm" py="lg">
        <Group gap="sm">
          <Loader size="sm" />
          <Text fw={600}>{t('smartImport.importing')}</Text>
        </Group>
        <Progress value={percent} aria-label={t('smartImport.importing')} size="lg" />
        <Text size="sm">{total ? t('smartImport.progressDetail', { done, total }) : `${percent}%`}</Text>
        <Text size="sm" c="dimmed">
          {t('smartImport.progressHint')}
        </Text>
      </Stack>
      <WizardFooter error={cancel.error}>
        <Button loading={cancel.isPending} onClick={() => cancel.press({ id: jobId })}>
          {t('smartImport.cancel')}
        </Button>
      </WizardFooter>
    </>
  );
}
