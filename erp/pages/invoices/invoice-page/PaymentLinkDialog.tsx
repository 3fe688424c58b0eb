import { Select, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../common/office/toasts';
import { type InvoicePaymentLink, invoiceChanges } from '../../../api/sales/invoices';
import { useTranslation } from '../../../frame/useTranslation';
import { isValidAmount, normalizeAmount } from '../../../shared/amounts';
import { FormDialog } from '../../../shared/FormDialog';

const START = { wallet: 'bkash' as InvoicePaymentLink['wallet'], merchant_number: '', amount: '' };

interface PaymentLinkDialogProps {
  invoiceId: number;
  opened: boolean;
  onClose(): void;
}

/** Creates a payment link. For empty fields, the service uses the company's own number and the whole amount due. */
export function PaymentLinkDialog({ invoiceId, opened, onClose }: PaymentLinkDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: START,
    change: invoiceChanges.createPaymentLink,
    check: ({ amount }) => ({
      amount: !amount || isValidAmount(amount) ? null : t('common.validation.invalidAmount'),
    }),
    input: (_, { wallet, merchant_number, amount }) => ({
      id: invoiceId,
      wallet,
      merchant_number: merchant_number.trim() || null,
      amount: amount ? normalizeAmount(amount) : null,
    }),
    onSaved() {
      onClose();
      showSuccessToast(t('ar.invoiceDetail.notifications.paymentLinkCreated'));
    },
  });
  return (
    <FormDialog
      title={t('ar.invoiceDetail.paymentLinkModal.title')}
      size={440}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
    >
      <Select
        data-autofocus
        label={t('ar.invoiceDetail.paymentLinkModal.wallet')}
        openOnFocus={false}
        data={(['bkash', 'nagad', 'manual'] as const).map((value) => ({
          value,
          label: t(`ar.invoiceDetail.paymentLinkModal.walletOptions.${value}`),
        }))}
        {...form.field('wallet')}
      />
      <TextInput
        type="tel"
        label={t('ar.invoiceDetail.paymentLinkModal.merchantNumber')}
        {...form.field('merchant_number')}
      />
      <NumberField label={t('ar.invoiceDetail.paymentLinkModal.amount')} {...form.field('amount')} />
    </FormDialog>
  );
}
