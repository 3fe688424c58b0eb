import { Button, Group, Modal, Stack, Textarea } from '@mantine/core';
import type { FormEvent } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/failures/FailureAlert';
import { failureText } from '../../../../common/failures/failureText';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast, toastFailure } from '../../../../common/office/toasts';
import { usePersistedState } from '../../../../common/session/usePersistedState';
import { type TellysalesTarget, tellysalesChanges } from '../../../api/sales/telesales';

interface SmsDialogProps {
  /** The recipient; null while the dialog is closed. */
  target: TellysalesTarget | null;
  onClose: () => void;
}

/** Sends a text message. "Cancel" keeps the text for the next recipient; the close button discards it. */
export function SmsDialog({ target, onClose }: SmsDialogProps) {
  const { t } = useTranslation();
  const [{ text }, setTyped] = usePersistedState('sms', { text: '' });
  const isShown = (to: TellysalesTarget | undefined) => to?.id === target?.id && to?.type === target?.type;

  // The dialog may be open for another recipient when the response arrives.
  const sms = useChange(tellysalesChanges.sms, {
    onDone(_, to) {
      showSuccessToast(t('tellysales.smsSent'));
      if (isShown(to)) drop();
    },
    onFailure(error, to) {
      if (!isShown(to)) toastFailure(error);
    },
  });

  function drop() {
    setTyped({ text: '' });
    onClose();
  }

  function submit(event: FormEvent) {
    event.preventDefault();
    if (target && text.trim()) sms.press({ ...target, text });
  }

  return (
    <Modal opened={target !== null} onClose={drop} title={t('tellysales.sendSms')} size={420}>
      <form onSubmit={submit}>
        <Stack>
          <Textarea
            data-autofocus
            autosize
            minRows={3}
            dir="auto"
            aria-label={t('tellysales.smsBodyPlaceholder')}
            placeholder={t('tellysales.smsBodyPlaceholder')}
            value={text}
            onChange={(event) => setTyped({ text: event.currentTarget.value })}
          />
          <FailureAlert error={isShown(sms.failed) && sms.error ? failureText(sms.error) : null} />
          <Group justify="flex-end" gap="sm">
            <Button onClick={onClose}>{t('common.cancel')}</Button>
            <Button type="submit" variant="filled" disabled={!text.trim()} loading={sms.isPending}>
              {t('tellysales.send')}
            </Button>
          </Group>
        </Stack>
      </form>
    </Modal>
  );
}
