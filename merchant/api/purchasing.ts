import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../common/office/calls/defineChange';
import { always, buildQuery, flag, whenSet } from '../../common/office/calls/query';
import { formatMoment } from '../../common/office/values/dates';
import { filedOnce, newRecord } from './filedOnce';
import { type StockItem, touchesStock, withoutNoVariant } from './inventory';
import { get, patch, post } from './request';

/** Suppliers, what is ordered from them, what they bill and what they are paid. */

export interface Supplier {
  id: number;
  name: string;
  phone: string | null;
  active: boolean;
}

export const PURCHASE_ORDER_STATUSES = ['draft', 'ordered', 'partial', 'received', 'cancelled'] as const;
export type PurchaseOrderStatus = (typeof PURCHASE_ORDER_STATUSES)[number];

export interface PurchaseOrderLine extends StockItem {
  id: number;
  product_sku: string;
  variant_sku: string | null;
  qty_ordered: string;
  qty_received: string;
  qty_remaining: string;
  unit_cost: string;
  /** Goods of this line arrive with a lot number. */
  lot_tracked: boolean;
}

interface PurchaseOrder {
  id: number;
  po_no: string;
  supplier_id: number;
  supplier_name: string;
  status: PurchaseOrderStatus;
  expected_date: string | null;
  note: string | null;
  total_cost: string;
}

export interface PurchaseOrderRow extends PurchaseOrder {
  qty_ordered: string;
  qty_received: string;
}

export interface PurchaseOrderDetail extends PurchaseOrder {
  /** Value of the goods that have arrived, and how much of it has been billed. */
  received_value: string;
  billed: string;
  lines: PurchaseOrderLine[];
  receipts: { id: number; received_at: string; warehouse_code: string; note: string | null }[];
}

export interface NewPurchaseOrder {
  supplier_id: number;
  expected_date?: string;
  note?: string;
  lines: (StockItem & { qty: string; unit_cost: string })[];
}

/** Once goods have arrived, only the date and the note can change. */
interface PurchaseOrderChanges {
  expected_date: string | null;
  note: string | null;
  supplier_id?: number;
  lines?: NewPurchaseOrder['lines'];
}

export interface Receipt {
  lines: {
    po_line_id: number;
    qty: string;
    /** Only where it differs from the ordered one. */
    unit_cost?: string;
    lot_no?: string;
    expiry_date?: string;
  }[];
  warehouse_id?: number;
  note?: string;
}

export interface SupplierBill {
  id: number;
  bill_no: string;
  supplier_id: number;
  supplier_name: string;
  /** The supplier's own invoice number. */
  supplier_ref: string | null;
  po_id: number | null;
  po_no: string | null;
  bill_date: string;
  due_date: string | null;
  amount: string;
  paid: string;
  outstanding: string;
  status: 'open' | 'partial' | 'paid' | 'void';
  overdue: boolean;
  days_overdue: number;
  note: string | null;
}

interface BillFields {
  supplier_ref: string | null;
  bill_date?: string;
  due_date: string | null;
  amount: string;
  note: string | null;
}

export const BILL_FILTERS = ['unpaid', 'overdue', 'paid', 'void', 'all'] as const;
export type BillFilter = (typeof BILL_FILTERS)[number];

export const SUPPLIER_PAYMENT_METHODS = ['cash', 'bank', 'mobile', 'other'] as const;
export type SupplierPaymentMethod = (typeof SUPPLIER_PAYMENT_METHODS)[number];

export interface SupplierPayment {
  id: number;
  pay_no: string;
  paid_on: string;
  supplier_name: string;
  method: SupplierPaymentMethod;
  reference: string | null;
  amount: string;
  /** Numbers of the bills that it paid. */
  bills: string[];
  voided: boolean;
}

interface NewSupplierPayment {
  supplier_id: number;
  amount: string;
  method: SupplierPaymentMethod;
  paid_on?: string;
  reference: string | null;
  note: string | null;
  /** Takes the whole amount; without one the oldest due bills are settled first. */
  bill: Pick<SupplierBill, 'id' | 'bill_no'> | null;
}

/** What is owed, by how long it is overdue. */
export interface Payable {
  outstanding: string;
  not_due: string;
  days_1_30: string;
  days_31_60: string;
  days_61_plus: string;
}
export interface PayablesSummary {
  suppliers: (Payable & { supplier_id: number; supplier_name: string })[];
  totals: Payable;
}

interface Page<Row> {
  /** All that match, not only these. */
  count: number;
  results: Row[];
}

const PURCHASING = '/api/v1/purchasing/';
export const PAGE_SIZE = 50;
const pageQuery = (offset = 0) => ({ limit: always(PAGE_SIZE), offset: always(offset) });

const listSuppliers = ({ includeInactive = false } = {}) =>
  get<Supplier[]>(`${PURCHASING}suppliers/${buildQuery({ include_inactive: flag(includeInactive) })}`);

const orderPath = (id: number) => `${PURCHASING}orders/${id}/`;
const getOrder = (id: number) => get<PurchaseOrderDetail>(orderPath(id));

interface OrderFilters {
  offset?: number;
  supplier_id?: number;
  status?: PurchaseOrderStatus | null;
}
const listOrders = ({ offset, supplier_id, status }: OrderFilters) =>
  get<Page<PurchaseOrderRow>>(
    `${PURCHASING}orders/${buildQuery({
      ...pageQuery(offset),
      supplier_id: whenSet(supplier_id),
      status: whenSet(status),
    })}`,
  );

/** Overdue bills are unpaid ones past their date. */
const BILL_STATUSES: Partial<Record<BillFilter, string>> = { all: '', overdue: 'unpaid' };

interface BillFilters {
  filter: BillFilter;
  supplier_id: number | null;
  offset?: number;
}
const listBills = ({ filter, supplier_id, offset }: BillFilters) =>
  get<Page<SupplierBill>>(
    `${PURCHASING}bills/${buildQuery({
      ...pageQuery(offset),
      supplier_id: whenSet(supplier_id),
      status: whenSet(BILL_STATUSES[filter] ?? filter),
      overdue: flag(filter === 'overdue'),
    })}`,
  );

const listPayments = (filters: { supplier_id: number | null; offset?: number }) =>
  get<Page<SupplierPayment>>(
    `${PURCHASING}payments/${buildQuery({
      ...pageQuery(filters.offset),
      supplier_id: whenSet(filters.supplier_id),
    })}`,
  );

const SUPPLIERS = 'suppliers';
const BILLING = 'billing';
/** Goods that arrive change the stock, so orders are read again with it. */
const STOCK = 'inventory';

export const purchasingQueries = {
  /** With those of whom nothing is bought any more. */
  suppliers: () =>
    queryOptions({ queryKey: [SUPPLIERS], queryFn: () => listSuppliers({ includeInactive: true }) }),
  activeSuppliers: () => queryOptions({ queryKey: [SUPPLIERS, 'active'], queryFn: () => listSuppliers() }),
  orders: (status: PurchaseOrderStatus | null, offset: number) =>
    queryOptions({
      queryKey: [STOCK, 'orders', status ?? 'all', offset],
      queryFn: () => listOrders({ status, offset }),
    }),
  ordersOf: (supplier_id: number) =>
    queryOptions({
      queryKey: [STOCK, 'po-of-supplier', supplier_id],
      queryFn: () => listOrders({ supplier_id }),
    }),
  order: (id: number) => queryOptions({ queryKey: [STOCK, 'order', id], queryFn: () => getOrder(id) }),
  bills: (filters: Required<BillFilters>) =>
    queryOptions({ queryKey: [BILLING, 'bills', filters], queryFn: () => listBills(filters) }),
  payments: (filters: { supplier_id: number | null; offset: number }) =>
    queryOptions({ queryKey: [BILLING, 'payments', filters], queryFn: () => listPayments(filters) }),
  payables: () =>
    queryOptions({
      queryKey: [BILLING, 'payables'],
      queryFn: () => get<PayablesSummary>(`${PURCHASING}payables/`),
    }),
};

const touchesSuppliers = () => [[SUPPLIERS]];
const touchesMoney = () => [[BILLING]];
/** A bill counts in what its purchase order has been billed. */
const touchesBills = () => [...touchesMoney(), ...touchesStock()];

const isSameAmount = (one: string, other: string | number) => Math.abs(Number(one) - Number(other)) < 0.00005;

export const supplierChanges = {
  create: defineChange({
    touches: touchesSuppliers,
    ...filedOnce({
      send: (supplier: { name: string; phone: string | null }) => post(`${PURCHASING}suppliers/`, supplier),
      async read() {
        const results = await listSuppliers({ includeInactive: true });
        return { count: results.length, results };
      },
      find: ({ name }, before, now) =>
        newRecord(before, now, { isSame: (one) => one.name === name, nameOf: (one) => one.name }),
      party: () => 0,
    }),
  }),
  update: defineChange({
    send: ({ id, ...change }: { id: number; active: boolean }) =>
      patch(`${PURCHASING}suppliers/${id}/`, change),
    touches: touchesSuppliers,
    again: 'harmless',
  }),
};

/** What an order's action is for: one that is no longer there has had its effect. */
const ACTION_FROM = { order: ['draft'], cancel: ['draft', 'ordered'], close: ['partial'] } as const;
export type PurchaseOrderAction = keyof typeof ACTION_FROM;

const touchesOrders = () => [...touchesStock(), ...touchesMoney()];

export const purchaseOrderChanges = {
  create: defineChange({
    touches: touchesOrders,
    ...filedOnce({
      send: (order: NewPurchaseOrder) =>
        post(`${PURCHASING}orders/`, { ...order, lines: order.lines.map(withoutNoVariant) }),
      read: ({ supplier_id }) => listOrders({ supplier_id }),
      find: ({ lines, note = null, expected_date = null }, before, now) => {
        const qty = lines.reduce((sum, line) => sum + Number(line.qty), 0);
        return newRecord(before, now, {
          isSame: (order) =>
            order.note === note &&
            order.expected_date === expected_date &&
            isSameAmount(order.qty_ordered, qty),
          nameOf: ({ po_no }) => po_no,
        });
      },
      party: ({ supplier_id }) => supplier_id,
    }),
  }),
  update: defineChange({
    send: ({ id, ...changes }: PurchaseOrderChanges & { id: number }) =>
      patch(orderPath(id), {
        ...changes,
        ...(changes.lines && { lines: changes.lines.map(withoutNoVariant) }),
      }),
    touches: touchesOrders,
    again: 'harmless',
  }),
  /** `close` stops waiting for the rest of the goods. */
  run: defineChange({
    send: ({ id, action }: { id: number; action: PurchaseOrderAction }) =>
      post<unknown>(`${orderPath(id)}${action}/`),
    touches: touchesOrders,
    async again({ id, action }) {
      const { status } = await getOrder(id);
      return ACTION_FROM[action].some((one) => one === status) ? undefined : null;
    },
  }),
  receive: defineChange({
    touches: touchesOrders,
    ...filedOnce({
      send: ({ id, ...receipt }: Receipt & { id: number }) => post(`${orderPath(id)}receive/`, receipt),
      read: ({ id }) => getOrder(id),
      find: ({ lines, note }, before, now) => {
        const received = (order: PurchaseOrderDetail, lineId: number) =>
          Number(order.lines.find(({ id }) => id === lineId)?.qty_received ?? 0);
        const hasArrived = lines.every(
          ({ po_line_id, qty }) =>
            received(now, po_line_id) > received(before, po_line_id) + Number(qty) - 0.00005,
        );
        const receipt = now.receipts.find(
          (one) => !before.receipts.some(({ id }) => id === one.id) && (!note || one.note === note),
        );
        return hasArrived && receipt
          ? [formatMoment(receipt.received_at), receipt.warehouse_code].join(' · ')
          : undefined;
      },
      party: ({ id }) => id,
    }),
  }),
};

export const billChanges = {
  create: defineChange({
    touches: touchesBills,
    ...filedOnce({
      send: (bill: BillFields & { supplier_id: number; po_id: number | null }) =>
        post(`${PURCHASING}bills/`, bill),
      read: ({ supplier_id }) => listBills({ filter: 'all', supplier_id }),
      find: (bill, before, now) =>
        newRecord(before, now, {
          isSame: ({ supplier_ref, po_id, due_date, amount, status }) =>
            status !== 'void' &&
            supplier_ref === bill.supplier_ref &&
            po_id === bill.po_id &&
            due_date === bill.due_date &&
            isSameAmount(amount, bill.amount),
          nameOf: ({ bill_no }) => bill_no,
        }),
      party: ({ supplier_id }) => supplier_id,
    }),
  }),
  update: defineChange({
    send: ({ id, ...fields }: BillFields & { id: number }) => patch(`${PURCHASING}bills/${id}/`, fields),
    touches: touchesBills,
    again: 'harmless',
  }),
  void: defineChange({
    send: ({ id }: { id: number }) => post(`${PURCHASING}bills/${id}/void/`),
    touches: touchesBills,
    again: 'harmless',
  }),
};

export const supplierPaymentChanges = {
  create: defineChange({
    touches: touchesMoney,
    ...filedOnce({
      send: ({ bill, ...payment }: NewSupplierPayment) =>
        post(`${PURCHASING}payments/`, {
          ...payment,
          ...(bill && { allocations: [{ bill_id: bill.id, amount: payment.amount }] }),
        }),
      read: ({ supplier_id }) => listPayments({ supplier_id }),
      find: ({ bill, ...payment }, before, now) =>
        newRecord(before, now, {
          isSame: ({ method, reference, bills, amount, voided }) =>
            !voided &&
            method === payment.method &&
            reference === payment.reference &&
            (!bill || bills.includes(bill.bill_no)) &&
            isSameAmount(amount, payment.amount),
          nameOf: ({ pay_no }) => pay_no,
        }),
      party: ({ supplier_id }) => supplier_id,
    }),
  }),
  void: defineChange({
    send: ({ id }: { id: number }) => post(`${PURCHASING}payments/${id}/void/`),
    touches: touchesMoney,
    again: 'harmless',
  }),
};
