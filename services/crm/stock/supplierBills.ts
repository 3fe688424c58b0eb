import { addDays, dayOf, today } from '../../../common/values/days';
import { Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { decimalText, roundToFourDecimals } from '../amounts';
import { purchaseOrderOf, purchaseOrders, receivedValue, requireDateFormat, supplierOf } from './purchases';

/** Bills and payments of suppliers. Wrong entries are voided, never deleted. */

export interface Bill {
  id: number;
  supplier_id: number;
  supplier_ref: string | null;
  po_id: number | null;
  bill_date: string;
  due_date: string | null;
  amount: number;
  note: string | null;
  voided: boolean;
}

export interface SupplierPayment {
  id: number;
  supplier_id: number;
  paid_on: string;
  method: 'cash' | 'bank' | 'mobile' | 'other';
  reference: string | null;
  note: string | null;
  allocations: { bill_id: number; amount: number }[];
  voided: boolean;
}

/** Initially one bill for each sample delivery, dated on its day and due within 30 days. */
export const bills = table((company): Bill[] =>
  company
    .get(purchaseOrders)
    .filter(({ received_at }) => received_at !== null)
    .map((order, index) => ({
      id: index + 1,
      supplier_id: order.supplier_id,
      supplier_ref: `S${order.supplier_id}-${1000 + order.id}`,
      po_id: order.id,
      bill_date: dayOf(order.received_at),
      due_date: addDays(dayOf(order.received_at), 30),
      amount: receivedValue(order),
      note: null,
      voided: false,
    })),
);

/** Sample payments for the older bills. Those of the last delivery but one are half paid. */
export const supplierPayments = table((company): SupplierPayment[] =>
  company
    .get(bills)
    .slice(0, -3)
    .map((bill, index, all) => ({
      id: index + 1,
      supplier_id: bill.supplier_id,
      paid_on: bill.due_date && bill.due_date < today() ? bill.due_date : bill.bill_date,
      method: index % 3 === 2 ? 'cash' : 'bank',
      reference: index % 3 === 2 ? null : `TT${7100 + index}`,
      note: null,
      allocations: [
        {
          bill_id: bill.id,
          amount: index < all.length - 3 ? bill.amount : roundToFourDecimals(bill.amount / 2),
        },
      ],
      voided: false,
    })),
);

export const amountPaid = (company: Store, billId: number) =>
  roundToFourDecimals(
    company
      .get(supplierPayments)
      .filter(({ voided }) => !voided)
      .flatMap(({ allocations }) => allocations)
      .reduce((sum, { bill_id, amount }) => sum + (bill_id === billId ? amount : 0), 0),
  );

export const amountOwed = (company: Store, bill: Bill) =>
  bill.voided ? 0 : roundToFourDecimals(bill.amount - amountPaid(company, bill.id));

const refuse = (message: string, code = 'invalid', status = 400) => new Refusal(status, message, code);

function amountOf(text: string, name = 'amount'): number {
  if (!/^-?\d+(\.\d+)?$/.test(text)) throw refuse(`${name} must be a number`);
  if (Number(text) <= 0) throw refuse(`${name} must be greater than 0`);
  return Number(text);
}

interface BillFields {
  supplier_ref: string | null;
  bill_date?: string | undefined;
  due_date: string | null;
  amount: string;
  note: string | null;
}

function checkBill(company: Store, supplierId: number, fields: BillFields, bill?: Bill) {
  const { supplier_ref, due_date, note, bill_date = bill?.bill_date ?? today() } = fields;
  const amount = amountOf(fields.amount);
  requireDateFormat(bill_date);
  requireDateFormat(due_date);
  if (due_date && due_date < bill_date) throw refuse('due date cannot be before the bill date');
  const isTaken = company
    .get(bills)
    .some(
      (one) =>
        one !== bill &&
        !one.voided &&
        supplier_ref !== null &&
        one.supplier_id === supplierId &&
        one.supplier_ref === supplier_ref,
    );
  if (isTaken) throw refuse('a bill with this supplier invoice number already exists', 'duplicate', 409);
  return { supplier_ref, bill_date, due_date, amount, note };
}

export function createSupplierBill(
  company: Store,
  { supplier_id, po_id, ...fields }: BillFields & { supplier_id: number; po_id: number | null },
): Bill {
  supplierOf(company, supplier_id);
  if (po_id !== null && purchaseOrderOf(company, po_id).supplier_id !== supplier_id) {
    throw refuse('this purchase order belongs to another supplier');
  }
  const checked = checkBill(company, supplier_id, fields);
  // Creates the sample payments first, so that they don't include this bill.
  company.get(supplierPayments);
  const all = company.get(bills);
  const bill = { id: company.next('bill', all.at(-1)?.id), supplier_id, po_id, ...checked, voided: false };
  all.push(bill);
  return bill;
}

function openBill(company: Store, id: number): Bill {
  const bill = company.get(bills).find((one) => one.id === id);
  if (!bill) throw refuse('bill not found', 'not_found', 404);
  if (bill.voided) throw refuse('a voided bill cannot be changed', 'voided', 409);
  return bill;
}

export function changeBill(company: Store, id: number, fields: BillFields): void {
  const bill = openBill(company, id);
  const checked = checkBill(company, bill.supplier_id, fields, bill);
  if (checked.amount < amountPaid(company, id)) {
    throw refuse('the bill amount cannot be less than what is already paid');
  }
  Object.assign(bill, checked);
}

export function voidBill(company: Store, id: number): void {
  const bill = openBill(company, id);
  if (amountPaid(company, id) > 0) throw refuse('void the payments of this bill first', 'in_use', 409);
  bill.voided = true;
}

/** By due date. Bills without one come last. */
const byDue = (one: Bill, other: Bill) =>
  (one.due_date ?? '9').localeCompare(other.due_date ?? '9') || one.id - other.id;

interface Part {
  bill_id: number;
  amount: number;
}

function settleOldest(company: Store, open: readonly Bill[], amount: number): Part[] {
  const due = roundToFourDecimals(open.reduce((sum, bill) => sum + amountOwed(company, bill), 0));
  if (due === 0) throw refuse('nothing is due to this supplier');
  if (amount > due) throw refuse(`only ${decimalText(due)} is due to this supplier`);
  let left = amount;
  return open.toSorted(byDue).flatMap((bill) => {
    const part = Math.min(left, amountOwed(company, bill));
    left = roundToFourDecimals(left - part);
    return part > 0 ? [{ bill_id: bill.id, amount: part }] : [];
  });
}

function checkParts(company: Store, open: readonly Bill[], parts: readonly Part[], amount: number): Part[] {
  if (new Set(parts.map(({ bill_id }) => bill_id)).size < parts.length) {
    throw refuse('a bill is listed twice in the allocations');
  }
  for (const part of parts) {
    const bill = open.find(({ id }) => id === part.bill_id);
    if (!bill) throw refuse('a bill in the allocations is not an open bill of this supplier');
    if (part.amount > amountOwed(company, bill))
      throw refuse('an allocation is more than its bill still owes');
  }
  if (roundToFourDecimals(parts.reduce((sum, part) => sum + part.amount, 0)) !== amount) {
    throw refuse('allocations must add up to the payment amount');
  }
  return [...parts];
}

interface PaymentFields {
  supplier_id: number;
  amount: string;
  method: string;
  paid_on?: string | undefined;
  reference: string | null;
  note: string | null;
  allocations?: readonly { bill_id: number; amount: string }[] | undefined;
}

const METHODS = ['cash', 'bank', 'mobile', 'other'] as const;

/** Pays the given bills, or by default the ones that are due first. */
export function paySupplier(company: Store, payment: PaymentFields): SupplierPayment {
  const { supplier_id, reference, note, paid_on = today(), allocations } = payment;
  supplierOf(company, supplier_id);
  const amount = amountOf(payment.amount);
  const method = METHODS.find((one) => one === payment.method);
  if (!method) throw refuse('method must be cash, bank, mobile or other');
  requireDateFormat(paid_on);
  const open = company
    .get(bills)
    .filter((bill) => bill.supplier_id === supplier_id && amountOwed(company, bill) > 0);
  const parts = allocations
    ? checkParts(
        company,
        open,
        allocations.map((part) => ({ ...part, amount: amountOf(part.amount, 'allocation amount') })),
        amount,
      )
    : settleOldest(company, open, amount);
  const all = company.get(supplierPayments);
  const id = company.next('supplier payment', all.at(-1)?.id);
  const paid = { id, supplier_id, paid_on, method, reference, note, allocations: parts, voided: false };
  all.push(paid);
  return paid;
}

export function voidPayment(company: Store, id: number): void {
  const payment = company.get(supplierPayments).find((one) => one.id === id);
  if (!payment) throw refuse('payment not found', 'not_found', 404);
  if (payment.voided) throw refuse('this payment is already voided', 'voided', 409);
  payment.voided = true;
}
