import { Button, FileInput, Group, Modal, Stack, Text } from '@mantine/core';
import { useState } from 'react';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import {
  type BudgetImportPreview,
  type BudgetImportResult,
  budgetChanges,
} from '../../../api/treasury/budgets';
import { useTranslation } from '../../../frame/useTranslation';
import { PreviewRows } from './PreviewRows';

interface ImportDialogProps {
  periodId: number;
  onClose(): void;
  onFailure(error: unknown): void;
}

/** Imports a month's budget from a file, after a preview. */
export function ImportDialog({ periodId, onClose, onFailure }: ImportDialogProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const [file, setFile] = useState<File | null>(null);
  const [preview, setPreview] = useState<BudgetImportPreview>();
  const read = useChange(budgetChanges.previewBudgetImport, { onDone: setPreview, onFailure });
  const commit = useChange(budgetChanges.commitBudgetImport, {
    onDone(response) {
      const { created_count } = response;
      setResult(response);
      // If the count is unknown, the dialog explains the result instead.
      if (created_count !== null)
        showSuccessToast(t('budgets.import.successMessage', { count: created_count }));
    },
    onFailure,
  });
  const [result, setResult] = useState<BudgetImportResult>();

  return (
    <Modal opened title={t('budgets.import.modalTitle')} onClose={onClose} size={560} fullScreen={isPhone}>
      <Stack>
        <Text c="dimmed">{t('budgets.import.description')}</Text>
        {preview ? (
          <>
            <PreviewRows preview={preview} result={result} />
            <FailureAlert error={commit.error} />
            <Group>
              {!result && (
                <Button
                  variant="filled"
                  disabled={preview.valid_count === 0}
                  loading={commit.isPending}
                  onClick={() => commit.press({ period_id: periodId, preview_id: preview.preview_id })}
                >
                  {t('budgets.import.commitButton', { count: preview.valid_count })}
                </Button>
              )}
              <Button
                disabled={commit.isPending}
                onClick={() => {
                  if (result) return onClose();
                  setPreview(undefined);
                  setFile(null);
                }}
              >
                {t(result ? 'common.actions.close' : 'common.actions.back')}
              </Button>
            </Group>
          </>
        ) : (
          <>
            <FileInput
              data-autofocus
              accept=".csv,.xlsx,.xls"
              label={t('budgets.import.fileLabel')}
              placeholder={t('budgets.import.filePlaceholder')}
              value={file}
              onChange={setFile}
            />
            <Text size="xs" c="dimmed">
              {t('budgets.import.columnHint')}
            </Text>
            <FailureAlert error={read.error} />
            <Group>
              <Button
                variant="filled"
                disabled={!file}
                loading={read.isPending}
                onClick={() => file && read.press({ period_id: periodId, file })}
              >
                {t('budgets.import.previewButton')}
              </Button>
              <Button onClick={onClose}>{t('common.actions.cancel')}</Button>
            </Group>
          </>
        )}
      </Stack>
    </Modal>
  );
}
