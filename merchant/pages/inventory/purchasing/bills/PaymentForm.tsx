import { Select, Text, Textarea, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { formatFixed2 } from '../../../../../common/office/values/amounts';
import {
  purchasingQueries,
  SUPPLIER_PAYMENT_METHODS,
  type SupplierBill,
  type SupplierPaymentMethod,
  supplierPaymentChanges,
} from '../../../../api/stock/purchasing';
import { StockFailure } from '../../shared/StockFailure';
import { StockForm } from '../../shared/StockForm';
import { useFailureToast } from '../../shared/useFailureToast';
import classes from '../purchasing.module.css';
import { SupplierSelect } from '../shared/SupplierSelect';
import { isPositiveAmount } from './billValues';

const billLabel = ({ bill_no, supplier_ref, outstanding }: SupplierBill) =>
  [bill_no, supplier_ref, formatFixed2(outstanding)].filter(Boolean).join(' · ');

/** Default amount: what is still due on the selected bill. */
const outstandingAmount = (bill: SupplierBill | null) => (bill ? String(Number(bill.outstanding)) : '');

const startWith = (bill: SupplierBill | null) => ({
  supplier: bill?.supplier_id ?? null,
  bill,
  proposed: outstandingAmount(bill),
  /** Null until it is edited. */
  amount: null as string | null,
  method: 'bank' as SupplierPaymentMethod,
  paid_on: '',
  reference: '',
  note: '',
});

/** Records a payment to a supplier: for one bill, or for the oldest ones due. */
export function PaymentForm({ bill, onClose }: { bill: SupplierBill | null; onClose: () => void }) {
  const { t } = useTranslation();
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record: startWith(bill),
    name: bill?.bill_no,
    change: supplierPaymentChanges.create,
    input: (_, { supplier, bill: paid, proposed, amount, method, paid_on, reference, note }) => ({
      supplier_id: Number(supplier),
      amount: (amount ?? proposed).trim(),
      method,
      ...(paid_on && { paid_on }),
      reference: reference.trim() || null,
      note: note.trim() || null,
      bill: paid && { id: paid.id, bill_no: paid.bill_no },
    }),
    onSaved: onClose,
    onLateFailure: (error) => showLateFailure(error, bill?.bill_no),
  });
  const { supplier, bill: chosen, proposed, method } = form.values;
  const amount = form.values.amount ?? proposed;
  const suppliers = useQuery(purchasingQueries.suppliers());
  const payables = useQuery(purchasingQueries.payables());
  const unpaid = useQuery({
    ...purchasingQueries.bills({ filter: 'unpaid', supplier_id: supplier, offset: 0 }),
    enabled: !bill && supplier !== null,
  });
  // The latest data, as a colleague may have paid a part of it meanwhile.
  const current = useQuery(purchasingQueries.bill(bill)).data;
  const payableBills = current ? [current] : supplier === null ? [] : (unpaid.data?.results ?? []);
  const supplierBalance = payables.data?.suppliers.find(({ supplier_id }) => supplier_id === supplier);

  function choose(id: string | null) {
    const selectedBill = payableBills.find((one) => String(one.id) === id) ?? null;
    // Without a bill the amount stays as it is.
    form.set(
      selectedBill
        ? { bill: selectedBill, proposed: outstandingAmount(selectedBill), amount: null }
        : { bill: null },
    );
  }

  return (
    <StockForm
      form={form}
      saveText={t('inventory.bills.savePayment')}
      isIncomplete={supplier === null || !isPositiveAmount(amount)}
      onClose={onClose}
    >
      <SupplierSelect
        data-autofocus={!bill || undefined}
        label={t('inventory.purchasing.supplier')}
        disabled={bill !== null}
        loading={suppliers.isPending}
        suppliers={suppliers.data ?? []}
        value={supplier}
        onChange={(id) => form.set({ supplier: id, bill: null, proposed: '' })}
      />
      {!suppliers.data && <StockFailure error={suppliers.error} onRetry={suppliers.refetch} />}
      {supplier !== null && payables.data && (
        <Text size="sm" c="dimmed">
          {t('inventory.bills.owedNow', { amount: formatFixed2(supplierBalance?.outstanding) })}
        </Text>
      )}
      {supplier !== null && !payables.data && (
        <StockFailure error={payables.error} onRetry={payables.refetch} />
      )}
      <Select
        clearable
        label={t('inventory.bills.payBill')}
        placeholder={t('inventory.bills.oldestFirst')}
        disabled={supplier === null || bill !== null}
        data={payableBills.map((one) => ({ value: String(one.id), label: billLabel(one) }))}
        value={chosen && String(chosen.id)}
        onChange={choose}
      />
      {!unpaid.data && <StockFailure error={unpaid.error} onRetry={unpaid.refetch} />}
      <div className={classes.pair}>
        <NumberField
          data-autofocus={bill !== null || undefined}
          min={0.01}
          decimals={2}
          label={t('inventory.bills.paymentAmount')}
          value={amount}
          onChange={(text) => form.set({ amount: text })}
        />
        <Select
          label={t('inventory.bills.method')}
          allowDeselect={false}
          data={SUPPLIER_PAYMENT_METHODS.map((value) => ({
            value,
            label: t(`inventory.bills.methods.${value}`),
          }))}
          value={method}
          onChange={(one) => one && form.set({ method: one })}
        />
        <TextInput type="date" label={t('inventory.bills.paidOn')} {...form.field('paid_on')} />
        <TextInput
          dir="auto"
          maxLength={100}
          label={t('inventory.bills.reference')}
          {...form.field('reference')}
        />
      </div>
      <Textarea
        autosize
        dir="auto"
        maxLength={500}
        label={t('inventory.bills.note')}
        {...form.field('note')}
      />
    </StockForm>
  );
}
