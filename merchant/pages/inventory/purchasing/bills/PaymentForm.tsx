import { Select, Text, Textarea, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { formatFixed2, isValidAmount } from '../../../../../common/office/values/amounts';
import {
  purchasingQueries,
  SUPPLIER_PAYMENT_METHODS,
  type SupplierBill,
  type SupplierPaymentMethod,
  supplierPaymentChanges,
} from '../../../../api/stock/purchasing';
import { DialogForm } from '../../../../shared/stock/DialogForm';
import { StockFailure } from '../../../../shared/stock/StockFailure';
import classes from '../purchasing.module.css';
import { SupplierSelect } from '../shared/SupplierSelect';

const billLabel = ({ bill_no, supplier_ref, outstanding }: SupplierBill) =>
  [bill_no, supplier_ref, formatFixed2(outstanding)].filter(Boolean).join(' · ');

/** Money that went to a supplier: for one bill, or for the oldest that are due. */
export function PaymentForm({ bill, onClose }: { bill: SupplierBill | null; onClose: () => void }) {
  const { t } = useTranslation();
  const [supplier, setSupplier] = useState(bill?.supplier_id ?? null);
  const [chosen, setChosen] = useState(bill);
  const [fields, setFields] = useState({
    amount: bill ? String(Number(bill.outstanding)) : '',
    paid_on: '',
    reference: '',
    note: '',
  });
  const [method, setMethod] = useState<SupplierPaymentMethod>('bank');
  const suppliers = useQuery(purchasingQueries.suppliers());
  const payables = useQuery(purchasingQueries.payables());
  const unpaid = useQuery({
    ...purchasingQueries.bills({ filter: 'unpaid', supplier_id: supplier, offset: 0 }),
    enabled: !bill && supplier !== null,
  });
  const offered = bill ? [bill] : supplier === null ? [] : (unpaid.data?.results ?? []);
  const owed = payables.data?.suppliers.find(({ supplier_id }) => supplier_id === supplier);

  const pay = useChange(supplierPaymentChanges.create, {
    isForm: true,
    onDone: onClose,
  });

  function save() {
    if (supplier === null) return;
    pay.press({
      supplier_id: supplier,
      amount: fields.amount.trim(),
      method,
      ...(fields.paid_on && { paid_on: fields.paid_on }),
      reference: fields.reference.trim() || null,
      note: fields.note.trim() || null,
      bill: chosen && { id: chosen.id, bill_no: chosen.bill_no },
    });
  }

  const field = (name: keyof typeof fields) => ({
    value: fields[name],
    onChange: (event: { currentTarget: { value: string } }) =>
      setFields({ ...fields, [name]: event.currentTarget.value }),
  });

  return (
    <DialogForm
      change={pay}
      saveText={t('inventory.bills.savePayment')}
      isReady={supplier !== null && isValidAmount(fields.amount, 2) && Number(fields.amount) > 0}
      onSave={save}
      onCancel={onClose}
    >
      <SupplierSelect
        data-autofocus={!bill || undefined}
        label={t('inventory.purchasing.supplier')}
        disabled={bill !== null}
        suppliers={suppliers.data ?? []}
        value={supplier}
        onChange={(id) => {
          setSupplier(id);
          setChosen(null);
        }}
      />
      {!suppliers.data && <StockFailure error={suppliers.error} onRetry={suppliers.refetch} />}
      {supplier !== null && payables.data && (
        <Text size="sm" c="dimmed">
          {t('inventory.bills.owedNow', { amount: formatFixed2(owed?.outstanding) })}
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
        data={offered.map((one) => ({ value: String(one.id), label: billLabel(one) }))}
        value={chosen && String(chosen.id)}
        onChange={(id) => {
          const found = offered.find((one) => String(one.id) === id) ?? null;
          setChosen(found);
          if (found) setFields({ ...fields, amount: String(Number(found.outstanding)) });
        }}
      />
      {!unpaid.data && <StockFailure error={unpaid.error} onRetry={unpaid.refetch} />}
      <div className={classes.pair}>
        <TextInput
          data-autofocus={bill !== null || undefined}
          dir="ltr"
          inputMode="decimal"
          label={t('inventory.bills.paymentAmount')}
          {...field('amount')}
        />
        <Select
          label={t('inventory.bills.method')}
          allowDeselect={false}
          data={SUPPLIER_PAYMENT_METHODS.map((value) => ({
            value,
            label: t(`inventory.bills.methods.${value}`),
          }))}
          value={method}
          onChange={(one) => one && setMethod(one)}
        />
        <TextInput type="date" label={t('inventory.bills.paidOn')} {...field('paid_on')} />
        <TextInput
          dir="auto"
          maxLength={100}
          label={t('inventory.bills.reference')}
          {...field('reference')}
        />
      </div>
      <Textarea autosize dir="auto" maxLength={500} label={t('inventory.bills.note')} {...field('note')} />
    </DialogForm>
  );
}
