import { Button, Group } from '@mantine/core';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';

interface DialogFootProps {
  /** Of the last attempt. */
  error?: unknown;
  onBack(): void;
  submitText: ReactNode;
  isPending: boolean;
  /** While nothing can be sent yet. */
  isIncomplete?: boolean;
}

/** The last line of a form in a dialog. */
export function DialogFoot({ error, onBack, submitText, isPending, isIncomplete = false }: DialogFootProps) {
  const { t } = useTranslation();
  return (
    <>
      <FailureAlert error={error} />
      <Group justify="flex-end" gap="xs">
        <Button onClick={onBack}>{t('common.back')}</Button>
        <Button type="submit" variant="filled" disabled={isIncomplete} loading={isPending}>
          {submitText}
        </Button>
      </Group>
    </>
  );
}
