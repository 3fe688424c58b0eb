import { Text, TextInput } from '@mantine/core';
import { useState } from 'react';
import { useChange } from '../../../common/office/calls/useChange';
import { showSuccessToast } from '../../../common/office/toasts';
import { type EInvoiceDocument, einvoiceChanges } from '../../api/sales/einvoices';
import { useTranslation } from '../../frame/useTranslation';
import { FormDialog } from '../../shared/FormDialog';

interface ClearDialogProps {
  document: EInvoiceDocument | null;
  onCancel(): void;
  onCleared(): void;
}

/** Submits a document, or marks it as rejected if a reason is given. The reason is kept until this has succeeded. */
export function ClearDialog({ document, onCancel, onCleared }: ClearDialogProps) {
  const { t } = useTranslation();
  const [reason, setReason] = useState('');
  const clearing = useChange(einvoiceChanges.clearEinvoiceDocument, {
    onDone() {
      setReason('');
      onCleared();
      showSuccessToast(t('ein.notifications.cleared'));
    },
  });
  const form = {
    isPending: clearing.isPending,
    error: clearing.error,
    submit: () => document && clearing.press({ id: document.id, force_reject: reason.trim() !== '' }),
  };
  return (
    <FormDialog
      title={t('ein.clearModal.title')}
      size={440}
      opened={document !== null}
      onClose={onCancel}
      form={form}
      saveText={t('ein.actions.clear')}
    >
      <Text>{t('ein.clearModal.description')}</Text>
      <TextInput
        data-autofocus
        label={t('ein.clearModal.rejectReason')}
        value={reason}
        onChange={(event) => setReason(event.currentTarget.value)}
      />
    </FormDialog>
  );
}
