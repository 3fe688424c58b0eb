import { formatFixed2, isPlainDecimal } from '../../../../../common/office/values/amounts';
import type { PurchaseOrderDetail, SupplierBill } from '../../../../api/stock/purchasing';

export interface BillValues {
  supplier_ref: string;
  bill_date: string;
  due_date: string;
  note: string;
  /** Null until it is edited; the proposed amount is used then. */
  amount: string | null;
}

export const EMPTY_BILL: BillValues = {
  supplier_ref: '',
  bill_date: '',
  due_date: '',
  note: '',
  amount: null,
};

export const valuesOf = (bill: SupplierBill): BillValues => ({
  supplier_ref: bill.supplier_ref ?? '',
  bill_date: bill.bill_date,
  due_date: bill.due_date ?? '',
  note: bill.note ?? '',
  amount: String(Number(bill.amount)),
});

export const billFields = ({ supplier_ref, bill_date, due_date, note, amount }: BillValues) => ({
  supplier_ref: supplier_ref.trim() || null,
  ...(bill_date && { bill_date }),
  due_date: due_date || null,
  amount: amount?.trim() ?? '',
  note: note.trim() || null,
});

export const isPositiveAmount = (text: string | null) =>
  text !== null && isPlainDecimal(text, 2) && Number(text) > 0;

/** The value of received goods that are not billed yet; empty if there are none. */
export function unbilledAmount(order: PurchaseOrderDetail | undefined): string {
  const unbilled = Number(order?.received_value ?? 0) - Number(order?.billed ?? 0);
  return unbilled > 0.004 ? formatFixed2(unbilled) : '';
}
