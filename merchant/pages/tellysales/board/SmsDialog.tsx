import { Button, Group, Modal, Stack, Textarea } from '@mantine/core';
import { type FormEvent, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { FailureAlert } from '../../../../common/FailureAlert';
import { useChange } from '../../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type TellysalesTarget, tellysalesChanges } from '../../../api/telesales';

interface SmsDialogProps {
  /** Who gets it; nobody while the dialog is closed. */
  target: TellysalesTarget | null;
  onClose: () => void;
}

/** Writes to one person. After "Cancel" the text stays for the next one; the dialog's own cross drops it. */
export function SmsDialog({ target, onClose }: SmsDialogProps) {
  const { t } = useTranslation();
  const [text, setText] = useState('');
  const sms = useChange(tellysalesChanges.sms, {
    onDone() {
      showSuccessToast(t('tellysales.smsSent'));
      drop();
    },
  });
  // Without an answer nobody knows whether it went out, and a second press would send it twice.
  const isUnsure = sms.error !== null && !(sms.error as { isExplained?: boolean }).isExplained;

  function drop() {
    setText('');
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
            onChange={(event) => setText(event.currentTarget.value)}
          />
          <FailureAlert error={isUnsure ? t('tellysales.smsUnsure') : sms.error} />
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
