import { Select, Textarea, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { type RecordForm, useRecordForm } from '../../../../../common/office/form/useRecordForm';
import { NumberField } from '../../../../../common/office/NumberField';
import { billChanges, purchasingQueries, type SupplierBill } from '../../../../api/stock/purchasing';
import { StockFailure } from '../../shared/StockFailure';
import { StockForm } from '../../shared/StockForm';
import { useFailureToast } from '../../shared/useFailureToast';
import classes from '../purchasing.module.css';
import { SupplierSelect } from '../shared/SupplierSelect';
import {
  type BillValues,
  billFields,
  EMPTY_BILL,
  isPositiveAmount,
  unbilledAmount,
  valuesOf,
} from './billValues';

interface BillFormProps {
  bill: SupplierBill | null;
  onClose: () => void;
}

/** Form to create or edit a supplier's bill. */
export const BillForm = ({ bill, onClose }: BillFormProps) =>
  bill ? <StoredBill bill={bill} onClose={onClose} /> : <NewBill onClose={onClose} />;

function StoredBill({ bill, onClose }: { bill: SupplierBill; onClose: () => void }) {
  const { t } = useTranslation();
  const current = useQuery(purchasingQueries.bill(bill)).data ?? bill;
  const record = valuesOf(current);
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record,
    change: billChanges.update,
    input: (_, values) => ({
      id: bill.id,
      bill_no: bill.bill_no,
      opened: billFields(record),
      edited: billFields(values),
    }),
    onSaved: onClose,
    onLateFailure: (error) => showLateFailure(error, bill.bill_no),
  });
  const { supplier_id, supplier_name } = bill;
  return (
    <StockForm
      form={form}
      saveText={t('inventory.bills.saveBill')}
      isIncomplete={!isPositiveAmount(form.values.amount)}
      onClose={onClose}
    >
      <SupplierSelect
        disabled
        label={t('inventory.purchasing.supplier')}
        suppliers={[{ id: supplier_id, name: supplier_name }]}
        value={supplier_id}
        onChange={() => undefined}
      />
      <BillFields form={form} />
    </StockForm>
  );
}

const NEW_BILL = { ...EMPTY_BILL, supplier_id: null as number | null, po_id: null as number | null };

function NewBill({ onClose }: { onClose: () => void }) {
  const { t } = useTranslation();
  const showLateFailure = useFailureToast();
  const form = useRecordForm({
    record: NEW_BILL,
    name: 'new',
    change: billChanges.create,
    input: (_, { supplier_id, po_id, ...values }) => ({
      supplier_id: Number(supplier_id),
      po_id,
      ...billFields({ ...values, amount: values.amount ?? proposed }),
    }),
    onSaved: onClose,
    onLateFailure: showLateFailure,
  });
  const { supplier_id: supplier, po_id: orderId, amount } = form.values;
  const suppliers = useQuery(purchasingQueries.suppliers());
  const orders = useQuery({ ...purchasingQueries.ordersOf(supplier ?? 0), enabled: supplier !== null });
  const order = useQuery({ ...purchasingQueries.order(orderId ?? 0), enabled: orderId !== null });
  /** The amount at the time of submitting, as the order proposes none once it is billed. */
  const [pressedWith, setPressedWith] = useState('');
  // Default amount: what the selected order proposes.
  const proposed: string = orderId === null ? '' : unbilledAmount(order.data) || pressedWith;

  function submit() {
    setPressedWith(proposed);
    form.submit();
  }

  return (
    <StockForm
      form={{ ...form, submit }}
      saveText={t('inventory.bills.saveBill')}
      isIncomplete={supplier === null || !isPositiveAmount(amount ?? proposed)}
      onClose={onClose}
    >
      <SupplierSelect
        data-autofocus
        label={t('inventory.purchasing.supplier')}
        loading={suppliers.isPending}
        suppliers={suppliers.data ?? []}
        value={supplier}
        onChange={(id) => form.set({ supplier_id: id, po_id: null })}
      />
      {!suppliers.data && <StockFailure error={suppliers.error} onRetry={suppliers.refetch} />}
      <Select
        clearable
        label={t('inventory.bills.forOrder')}
        placeholder={t('inventory.bills.noOrder')}
        disabled={supplier === null}
        data={(orders.data?.results ?? []).map(({ id, po_no, total_cost }) => ({
          value: String(id),
          label: `${po_no} · ${total_cost}`,
        }))}
        value={orderId === null ? null : String(orderId)}
        onChange={(id) => {
          setPressedWith('');
          form.set({ po_id: id === null ? null : Number(id), ...(!amount?.trim() && { amount: null }) });
        }}
      />
      {!orders.data && <StockFailure error={orders.error} onRetry={orders.refetch} />}
      <BillFields form={form} proposed={proposed} />
    </StockForm>
  );
}

function BillFields({ form, proposed = '' }: { form: RecordForm<BillValues>; proposed?: string }) {
  const { t } = useTranslation();
  return (
    <>
      <div className={classes.pair}>
        <TextInput
          data-autofocus
          dir="auto"
          maxLength={80}
          label={t('inventory.bills.supplierRef')}
          {...form.field('supplier_ref')}
        />
        <NumberField
          min={0.01}
          decimals={2}
          label={t('inventory.bills.amount')}
          error={form.field('amount').error}
          value={form.values.amount ?? proposed}
          onChange={(text) => form.set({ amount: text })}
        />
        <TextInput type="date" label={t('inventory.bills.billDate')} {...form.field('bill_date')} />
        <TextInput type="date" label={t('inventory.bills.dueDate')} {...form.field('due_date')} />
      </div>
      <Textarea
        autosize
        dir="auto"
        maxLength={500}
        label={t('inventory.bills.note')}
        {...form.field('note')}
      />
    </>
  );
}
