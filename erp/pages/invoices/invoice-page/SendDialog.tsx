import { Alert, Anchor, Checkbox, Select, TextInput } from '@mantine/core';
import { notifications } from '@mantine/notifications';
import { useState } from 'react';
import { useChange } from '../../../../common/office/calls/useChange';
import { showErrorToast, showSuccessToast } from '../../../../common/office/toasts';
import { invoiceChanges, isWhatsAppShare, type SentInvoice } from '../../../api/sales/invoices';
import { t, useTranslation } from '../../../frame/useTranslation';
import { FormDialog } from '../../../shared/FormDialog';
import { isEmail } from '../../../shared/isEmail';
import { openInNewTab, safeAddress } from '../../../shared/safeAddress';

const START = { channel: 'email' as 'email' | 'whatsapp', to_email: '', phone: '', attach_pdf: true };

interface SendDialogProps {
  invoiceId: number;
  opened: boolean;
  onClose(): void;
}

/** Sends the invoice by e-mail, or prepares a WhatsApp message. The input is kept for the next time. */
export function SendDialog({ invoiceId, opened, onClose }: SendDialogProps) {
  const { t } = useTranslation();
  const [values, setValues] = useState(START);
  const [isTried, setTried] = useState(false);
  const set = (changes: Partial<typeof START>) => setValues((current) => ({ ...current, ...changes }));
  const sending = useChange(invoiceChanges.sendInvoice, {
    onDone(sent) {
      onClose();
      notifySent(sent);
    },
  });
  const to_email = values.to_email.trim();
  const isInvalidEmail = values.channel === 'email' && to_email !== '' && !isEmail(to_email);
  const form = {
    isPending: sending.isPending,
    error: sending.error,
    submit() {
      setTried(true);
      if (isInvalidEmail) return;
      sending.press({
        id: invoiceId,
        ...values,
        to_email: to_email || null,
        phone: values.phone.trim() || null,
      });
    },
  };
  return (
    <FormDialog
      title={t('ar.invoiceDetail.sendModal.title')}
      size={440}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('ar.send')}
    >
      <Select
        data-autofocus
        label={t('ar.invoiceDetail.sendModal.channel')}
        openOnFocus={false}
        data={(['email', 'whatsapp'] as const).map((value) => ({
          value,
          label: t(`ar.invoiceDetail.sendModal.channelOptions.${value}`),
        }))}
        value={values.channel}
        onChange={(channel) => channel && set({ channel })}
      />
      {values.channel === 'email' ? (
        <>
          <TextInput
            type="email"
            label={t('ar.invoiceDetail.sendModal.toEmail')}
            value={values.to_email}
            error={isTried && isInvalidEmail && t('common.validation.emailInvalid')}
            onChange={(event) => set({ to_email: event.currentTarget.value })}
          />
          <Checkbox
            label={t('ar.invoiceDetail.sendModal.attachPdf')}
            checked={values.attach_pdf}
            onChange={(event) => set({ attach_pdf: event.currentTarget.checked })}
          />
        </>
      ) : (
        <>
          <TextInput
            type="tel"
            label={t('ar.invoiceDetail.sendModal.phone')}
            value={values.phone}
            onChange={(event) => set({ phone: event.currentTarget.value })}
          />
          <Alert color="orange" title={t('ar.invoiceDetail.sendModal.whatsappLimitationTitle')}>
            {t('ar.invoiceDetail.sendModal.whatsappLimitationDescription')}
          </Alert>
        </>
      )}
    </FormDialog>
  );
}

function notifySent(sent: SentInvoice): void {
  if (!isWhatsAppShare(sent)) {
    if (sent.status === 'sent') {
      showSuccessToast(t('ar.invoiceDetail.notifications.emailSent', { recipient: sent.recipient }));
    } else showErrorToast(sent.error_message || t('ar.invoiceDetail.notifications.emailFailed'));
    return;
  }
  const address = safeAddress(sent.share_url);
  notifications.show({
    color: 'blue',
    title: t('ar.invoiceDetail.notifications.whatsappReadyTitle'),
    autoClose: 8000,
    message: (
      <>
        {sent.note}{' '}
        {address && (
          <Anchor href={address} target="_blank" rel="noopener noreferrer" inherit>
            {t('ar.invoiceDetail.paymentLinks.table.openLink')}
          </Anchor>
        )}
      </>
    ),
  });
  if (address) openInNewTab(address);
}
