import { Select, SimpleGrid, Textarea, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { getChoices } from '../../../../../common/office/form/getChoices';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { useToday } from '../../../../../common/values/useToday';
import { type BillDocType, billChanges, billQueries } from '../../../../api/purchases/bills';
import { taxQueries } from '../../../../api/treasury/tax';
import { useTranslation } from '../../../../frame/useTranslation';
import { DateField } from '../../../../shared/DateField';
import { FormDialog } from '../../../../shared/FormDialog';
import { IdSelect } from '../../../../shared/pickers/IdSelect';
import { TaxCodeSelect } from '../../../../shared/pickers/TaxCodeSelect';
import { billName } from '../../shared/billLabels';
import { VendorSelect } from '../VendorSelect';
import { billFields, checkBill, NEW_BILL, originBills } from './billForm';

interface NewBillProps {
  opened: boolean;
  onClose(): void;
  onCreated(bill: Awaited<ReturnType<typeof billChanges.createBill.run>>['answer']): void;
}

export function NewBill({ opened, onClose, onCreated }: NewBillProps) {
  const { t } = useTranslation();
  const bills = useQuery({ ...billQueries.list(), enabled: opened });
  const positions = useQuery({ ...taxQueries.fiscalPositions(), enabled: opened });
  const form = useRecordForm({
    record: { ...NEW_BILL, bill_date: useToday() },
    change: billChanges.createBill,
    input: (_, values) => billFields(values),
    check: (values) => checkBill(values, t),
    onSaved(bill) {
      onClose();
      onCreated(bill);
    },
  });
  const { values, field, set } = form;
  const origins = originBills(bills.data ?? [], values.party_id);

  /** Clears the bill to correct if it belongs to another vendor: it would be hidden but still submitted. */
  function chooseVendor(party_id: number | null) {
    const isOwn = originBills(bills.data ?? [], party_id).some(({ id }) => id === values.origin_bill_id);
    set({ party_id, ...(!isOwn && { origin_bill_id: null }) });
  }

  return (
    <FormDialog
      title={t('ap.bills.newTitle')}
      size={640}
      opened={opened}
      onClose={onClose}
      form={form}
      saveText={t('common.actions.create')}
      isLong
    >
      <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
        <VendorSelect
          label={t('common.field.vendor')}
          data-autofocus
          {...field('party_id')}
          onChange={chooseVendor}
        />
        <DateField label={t('ap.bills.billDate')} required {...field('bill_date')} />
        <TextInput label={t('ap.bills.vendorInvoiceNo')} {...field('vendor_invoice_no')} />
        <Select
          label={t('ap.bills.documentTypeLabel')}
          data={[
            { value: 'standard', label: t('ap.bills.standardBill') },
            { value: 'credit_note', label: t('common.field.creditNote') },
            { value: 'debit_note', label: t('common.field.debitNote') },
          ]}
          value={values.doc_type}
          onChange={(type) =>
            type &&
            set({
              doc_type: type as BillDocType,
              ...(type !== 'credit_note' && { origin_bill_id: null }),
            })
          }
        />
      </SimpleGrid>
      {values.doc_type === 'credit_note' && (
        <IdSelect
          label={t('ap.bills.originBillLabel')}
          required
          {...field('origin_bill_id')}
          {...getChoices(bills, field('origin_bill_id').error).field}
          choices={origins.map((bill) => ({
            id: bill.id,
            label: t('ap.bills.originOption', { docNo: billName(bill), amount: bill.amount_due }),
          }))}
        />
      )}
      <TextInput label={t('common.field.description')} dir="auto" {...field('description')} />
      <SimpleGrid cols={{ base: 2, sm: 3 }} spacing="sm">
        <NumberField decimals={3} label={t('common.field.quantity')} placeholder="1" {...field('qty')} />
        <NumberField label={t('common.field.unitPrice')} required {...field('unit_price')} />
        <TaxCodeSelect isForBills label={t('common.field.taxCode')} {...field('tax_code_id')} />
      </SimpleGrid>
      <SimpleGrid cols={{ base: 1, sm: 2 }} spacing="sm">
        <IdSelect
          label={t('common.field.fiscalPosition')}
          {...field('fiscal_position_id')}
          {...getChoices(positions).field}
          choices={(positions.data ?? []).map(({ id, code, name }) => ({ id, label: `${code} — ${name}` }))}
        />
        <NumberField decimals={0} label={t('ap.bills.paymentTermsDays')} {...field('payment_terms_days')} />
      </SimpleGrid>
      <Textarea autosize minRows={2} dir="auto" label={t('common.field.memo')} {...field('memo')} />
    </FormDialog>
  );
}
