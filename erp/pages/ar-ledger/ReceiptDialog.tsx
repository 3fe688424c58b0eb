import { SimpleGrid, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { useToday } from '../../../common/values/useToday';
import { receiptChanges } from '../../api/sales/receipts';
import { useTranslation } from '../../frame/useTranslation';
import { normalizeAmount } from '../../shared/amounts';
import { DateField } from '../../shared/DateField';
import { FormDialog } from '../../shared/FormDialog';
import { AccountSelect } from '../../shared/pickers/AccountSelect';
import { checkAmount } from './checkAmount';

interface ReceiptDialogProps {
  partyId: number;
  opened: boolean;
  onClose(): void;
}

/** Records a customer's payment, which the service applies to the oldest invoices. */
export function ReceiptDialog({ partyId, opened, onClose }: ReceiptDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: {
      receipt_date: useToday(),
      total_amount: '',
      cash_account_id: null as number | null,
      reference: '',
      memo: '',
    },
    change: receiptChanges.createReceipt,
    check: ({ receipt_date, total_amount, cash_account_id }) => ({
      receipt_date: receipt_date ? null : t('common.validation.dateRequired'),
      total_amount: checkAmount(total_amount, t),
      cash_account_id: cash_account_id === null ? t('arledger.validation.cashAccountRequired') : null,
    }),
    input: (_, { total_amount, reference, ...receipt }) => ({
      ...receipt,
      party_id: partyId,
      total_amount: normalizeAmount(total_amount),
      reference: reference || null,
    }),
    onSaved() {
      onClose();
      showSuccessToast(t('arledger.notifications.receiptCreated'));
    },
  });
  return (
    <FormDialog
      title={t('arledger.receiptModal.title')}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <NumberField
          label={t('arledger.receiptModal.amount')}
          required
          data-autofocus
          {...form.field('total_amount')}
        />
        <DateField label={t('common.field.date')} {...form.field('receipt_date')} />
      </SimpleGrid>
      <AccountSelect
        money
        label={t('arledger.receiptModal.cashAccount')}
        required
        {...form.field('cash_account_id')}
      />
      <TextInput label={t('common.field.reference')} {...form.field('reference')} />
      <TextInput label={t('common.field.memo')} {...form.field('memo')} />
    </FormDialog>
  );
}
