import { Select, Textarea, TextInput } from '@mantine/core';
import { useQuery } from '@tanstack/react-query';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useChange } from '../../../../../common/office/calls/useChange';
import { formatFixed2, isValidAmount } from '../../../../../common/office/values/amounts';
import {
  billChanges,
  type PurchaseOrderDetail,
  purchasingQueries,
  type SupplierBill,
} from '../../../../api/stock/purchasing';
import { DialogForm } from '../../../../shared/stock/DialogForm';
import { StockFailure } from '../../../../shared/stock/StockFailure';
import classes from '../purchasing.module.css';
import { SupplierSelect } from '../shared/SupplierSelect';

const isMoney = (text: string) => isValidAmount(text, 2) && Number(text) > 0;

/** What has arrived and was not billed yet. */
function unbilled(order: PurchaseOrderDetail | undefined): string {
  const left = Number(order?.received_value ?? 0) - Number(order?.billed ?? 0);
  return left > 0.004 ? formatFixed2(left) : '';
}

const NO_BILL = { supplier_ref: '', bill_date: '', due_date: '', note: '', amount: '' };
type BillValues = typeof NO_BILL;

const valuesOf = (bill: SupplierBill): BillValues => ({
  supplier_ref: bill.supplier_ref ?? '',
  bill_date: bill.bill_date,
  due_date: bill.due_date ?? '',
  note: bill.note ?? '',
  amount: String(Number(bill.amount)),
});

const sentFields = ({ supplier_ref, bill_date, due_date, note, amount }: BillValues) => ({
  supplier_ref: supplier_ref.trim() || null,
  ...(bill_date && { bill_date }),
  due_date: due_date || null,
  amount: amount.trim(),
  note: note.trim() || null,
});

/** A bill that a supplier has sent, new or to be corrected. */
export function BillForm({ bill, onClose }: { bill: SupplierBill | null; onClose: () => void }) {
  const { t } = useTranslation();
  const [supplier, setSupplier] = useState(bill?.supplier_id ?? null);
  const [orderId, setOrderId] = useState<number | null>(null);
  const [typed, setTyped] = useState<Partial<BillValues>>({});
  const suppliers = useQuery(purchasingQueries.suppliers());
  const orders = useQuery({
    ...purchasingQueries.ordersOf(supplier ?? 0),
    enabled: !bill && supplier !== null,
  });
  const order = useQuery({ ...purchasingQueries.order(orderId ?? 0), enabled: orderId !== null });
  // Until somebody types an amount, it is what the chosen order proposes.
  const proposed = { ...NO_BILL, amount: orderId === null ? '' : unbilled(order.data) };
  const current = useQuery({ ...purchasingQueries.bill(bill), enabled: bill !== null });
  const stored = current.data ? valuesOf(current.data) : proposed;
  const values = { ...stored, ...typed };

  const create = useChange(billChanges.create, { isForm: true, onDone: onClose });
  const update = useChange(billChanges.update, { onDone: onClose });

  function save() {
    const edited = sentFields(values);
    if (bill) update.press({ id: bill.id, bill_no: bill.bill_no, opened: sentFields(stored), edited });
    else if (supplier !== null) create.press({ supplier_id: supplier, po_id: orderId, ...edited });
  }

  const field = (name: keyof BillValues) => ({
    value: values[name],
    onChange: (event: { currentTarget: { value: string } }) =>
      setTyped({ ...typed, [name]: event.currentTarget.value }),
  });

  return (
    <DialogForm
      change={bill ? update : create}
      saveText={t('inventory.bills.saveBill')}
      isReady={supplier !== null && isMoney(values.amount)}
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
          setOrderId(null);
        }}
      />
      {!suppliers.data && <StockFailure error={suppliers.error} onRetry={suppliers.refetch} />}
      {!bill && (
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
            setOrderId(id === null ? null : Number(id));
            const { amount, ...others } = typed;
            if (!amount?.trim()) setTyped(others);
          }}
        />
      )}
      {!orders.data && <StockFailure error={orders.error} onRetry={orders.refetch} />}
      <div className={classes.pair}>
        <TextInput
          data-autofocus={bill !== null || undefined}
          dir="auto"
          maxLength={80}
          label={t('inventory.bills.supplierRef')}
          {...field('supplier_ref')}
        />
        <TextInput dir="ltr" inputMode="decimal" label={t('inventory.bills.amount')} {...field('amount')} />
        <TextInput type="date" label={t('inventory.bills.billDate')} {...field('bill_date')} />
        <TextInput type="date" label={t('inventory.bills.dueDate')} {...field('due_date')} />
      </div>
      <Textarea autosize dir="auto" maxLength={500} label={t('inventory.bills.note')} {...field('note')} />
    </DialogForm>
  );
}
