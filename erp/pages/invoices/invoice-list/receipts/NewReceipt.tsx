import { Checkbox, SimpleGrid, TextInput } from '@mantine/core';
import { useCallbackRef } from '@mantine/hooks';
import { useQuery } from '@tanstack/react-query';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { showSuccessToast } from '../../../../../common/office/toasts';
import { useToday } from '../../../../../common/values/useToday';
import { invoiceQueries } from '../../../../api/sales/invoices';
import { type Receipt, receiptChanges } from '../../../../api/sales/receipts';
import { t, useTranslation } from '../../../../frame/useTranslation';
import { DateField } from '../../../../shared/DateField';
import { FormDialog } from '../../../../shared/FormDialog';
import { AccountSelect } from '../../../../shared/pickers/AccountSelect';
import { PartySelect } from '../../../../shared/pickers/PartySelect';
import { InvoiceSelect } from './InvoiceSelect';
import { checkReceipt, NEW_RECEIPT, openInvoices, receiptFields } from './receiptForm';

/** Records a customer's payment: for one invoice, for the oldest ones, or on account. */
export function NewReceipt({ opened, onClose }: { opened: boolean; onClose(): void }) {
  const { t } = useTranslation();
  const invoices = useQuery({ ...invoiceQueries.list(), enabled: opened });
  const form = useRecordForm({
    record: { ...NEW_RECEIPT, receipt_date: useToday() },
    change: receiptChanges.createReceipt,
    input: (_, values) => receiptFields(values),
    check: (values) => checkReceipt(values, t),
    onSaved(receipt) {
      onClose();
      showSuccessToast(receiptText(receipt));
    },
  });
  const { values, field, set } = form;
  const all = invoices.data ?? [];

  /** Clears the invoice if it belongs to another customer: it would be hidden but still submitted. */
  function chooseParty(party_id: number | null) {
    const isOwn = openInvoices(all, party_id).some(({ id }) => id === values.invoice_id);
    set({ party_id, ...(!isOwn && { invoice_id: null, apply_amount: '' }) });
  }

  const chooseInvoice = useCallbackRef((invoice_id: number | null) => set({ invoice_id }));

  return (
    <FormDialog
      title={t('ar.receiptsTab.modal.title')}
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.post')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <PartySelect
          label={t('ar.customer')}
          required
          data-autofocus
          {...field('party_id')}
          onChange={chooseParty}
        />
        <DateField label={t('ar.receiptsTab.modal.receiptDate')} {...field('receipt_date')} />
        <NumberField label={t('ar.receiptsTab.modal.totalAmount')} required {...field('total_amount')} />
        <AccountSelect
          money
          label={t('ar.receiptsTab.modal.cashBankAccount')}
          {...field('cash_account_id')}
        />
        <InvoiceSelect value={values.invoice_id} partyId={values.party_id} onChange={chooseInvoice} />
        {values.invoice_id !== null && (
          <NumberField
            label={t('ar.receiptsTab.modal.applyAmount')}
            description={values.auto_match && t('ar.receiptsTab.modal.applyAmountDescription')}
            inputWrapperOrder={['label', 'input', 'description', 'error']}
            {...field('apply_amount')}
          />
        )}
      </SimpleGrid>
      <Checkbox label={t('ar.receiptsTab.modal.allowOnAccount')} {...field('allow_on_account')} />
      {values.invoice_id === null && (
        <Checkbox label={t('ar.receiptsTab.modal.autoMatch')} {...field('auto_match')} />
      )}
      <SimpleGrid cols={{ base: 1, sm: 2 }}>
        <NumberField
          label={t('ar.receiptsTab.modal.writeOff')}
          description={t('ar.receiptsTab.modal.writeOffDescription')}
          inputWrapperOrder={['label', 'input', 'description', 'error']}
          {...field('write_off_amount')}
        />
        <TextInput label={t('ar.receiptsTab.modal.reference')} {...field('reference')} />
      </SimpleGrid>
    </FormDialog>
  );
}

type Posted = Pick<Receipt, 'id' | 'on_account_amount' | 'write_off_amount'>;

/** Describes the amounts that were left on account or written off. */
function receiptText({ id, on_account_amount, write_off_amount }: Posted): string {
  const details = [
    Number(on_account_amount) > 0 &&
      t('ar.receiptsTab.notification.onAccountAmount', { amount: on_account_amount }),
    Number(write_off_amount) > 0 &&
      t('ar.receiptsTab.notification.writeOffAmount', { amount: write_off_amount }),
  ].filter(Boolean);
  return details.length > 0
    ? t('ar.receiptsTab.notification.postedWithDetails', { id, details: details.join(', ') })
    : t('ar.receiptsTab.notification.posted', { id });
}
