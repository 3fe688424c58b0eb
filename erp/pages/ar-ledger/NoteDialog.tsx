import { SimpleGrid, TextInput } from '@mantine/core';
import { useRecordForm } from '../../../common/office/form/useRecordForm';
import { NumberField } from '../../../common/office/NumberField';
import { showSuccessToast } from '../../../common/office/toasts';
import { useToday } from '../../../common/values/useToday';
import { invoiceChanges } from '../../api/sales/invoices';
import { useTranslation } from '../../frame/useTranslation';
import { normalizeAmount } from '../../shared/amounts';
import { DateField } from '../../shared/DateField';
import { FormDialog } from '../../shared/FormDialog';
import { checkAmount } from './checkAmount';

interface NoteDialogProps {
  partyId: number;
  /** A standard invoice raises what the customer owes. */
  docType: 'standard' | 'credit_note';
  opened: boolean;
  onClose(): void;
}

/** Raises or lowers the customer's debt with a one-line document. */
export function NoteDialog({ partyId, docType, opened, onClose }: NoteDialogProps) {
  const { t } = useTranslation();
  const form = useRecordForm({
    record: { invoice_date: useToday(), description: '', amount: '' },
    change: invoiceChanges.createInvoice,
    check: ({ invoice_date, description, amount }) => ({
      invoice_date: invoice_date ? null : t('common.validation.dateRequired'),
      description: description.trim() ? null : t('arledger.validation.descriptionRequired'),
      amount: checkAmount(amount, t),
    }),
    input: (_, { invoice_date, description, amount }) => ({
      party_id: partyId,
      invoice_date,
      doc_type: docType,
      origin_invoice_id: null,
      currency_code: 'BDT' as const,
      memo: description,
      lines: [{ description, unit_price: normalizeAmount(amount), tax_code_id: null }],
    }),
    onSaved() {
      onClose();
      showSuccessToast(t('arledger.notifications.noteCreated'));
    },
  });
  return (
    <FormDialog
      title={t(`arledger.${docType === 'standard' ? 'debitNoteModal' : 'creditNoteModal'}.title`)}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <NumberField label={t('common.field.amount')} required data-autofocus {...form.field('amount')} />
        <DateField label={t('common.field.date')} {...form.field('invoice_date')} />
      </SimpleGrid>
      <TextInput label={t('common.field.description')} required {...form.field('description')} />
    </FormDialog>
  );
}
