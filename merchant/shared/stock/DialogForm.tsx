import { Button, Group, Stack } from '@mantine/core';
import type { FormEvent, ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { StockFailure } from './StockFailure';

interface DialogFormProps {
  change: { isPending: boolean; error: unknown };
  saveText: string;
  /** Whether what is filled in can be saved. */
  isReady: boolean;
  onSave: () => void;
  onCancel: () => void;
  /** Another way to end it, such as "Remove"; stands at the start. */
  other?: ReactNode;
  children: ReactNode;
}

/** The fields of a dialog about stock or purchasing, with its buttons and, above them, why saving failed. */
export function DialogForm(props: DialogFormProps) {
  const { change, saveText, isReady, onSave, onCancel, other, children } = props;
  const { t } = useTranslation();

  function submit(event: FormEvent) {
    event.preventDefault();
    if (isReady) onSave();
  }

  return (
    <form onSubmit={submit}>
      <Stack gap="sm">
        {children}
        <StockFailure error={change.error} />
        <Group gap="xs" mt="xs">
          {other}
          <Button ms="auto" onClick={onCancel}>
            {t('common.cancel')}
          </Button>
          <Button type="submit" variant="filled" disabled={!isReady} loading={change.isPending}>
            {saveText}
          </Button>
        </Group>
      </Stack>
    </form>
  );
}
