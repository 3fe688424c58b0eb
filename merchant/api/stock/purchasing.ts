import { queryOptions } from '@tanstack/react-query';
import { newestOf, newIn } from '../../../common/calls/retry';
import { ExplainedError } from '../../../common/failures/failureText';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeEdit } from '../../../common/office/calls/mergeEdit';
import { always, buildQuery, flag, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { get, patch, post } from '../request';
import { omitEmptyVariant, STOCK_KEY, type StockItem, stockQueryKeys } from './inventory';

/** Suppliers, purchase orders, bills and payments. */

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
  /** The goods need a lot number when they are received. */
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
  /** The bill to pay. If null, the oldest due bills are paid first. */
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
  /** The number of all matches, not only of those on this page. */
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
  /** Searches by part of the bill's number, among others. */
  q?: string;
}
const listBills = ({ filter, supplier_id, offset, q }: BillFilters) =>
  get<Page<SupplierBill>>(
    `${PURCHASING}bills/${buildQuery({
      ...pageQuery(offset),
      supplier_id: whenSet(supplier_id),
      status: whenSet(BILL_STATUSES[filter] ?? filter),
      overdue: flag(filter === 'overdue'),
      q: whenSet(q),
    })}`,
  );

/** The service has no endpoint for a single bill. */
const findBill = async ({ id, bill_no: q }: Pick<SupplierBill, 'id' | 'bill_no'>) =>
  (await listBills({ filter: 'all', supplier_id: null, q })).results.find((bill) => bill.id === id);

const listPayments = (filters: { supplier_id: number | null; offset?: number }) =>
  get<Page<SupplierPayment>>(
    `${PURCHASING}payments/${buildQuery({
      ...pageQuery(filters.offset),
      supplier_id: whenSet(filters.supplier_id),
    })}`,
  );

const SUPPLIERS = 'suppliers';
const BILLING = 'billing';

export const purchasingQueries = {
  /** Including inactive suppliers. */
  suppliers: () =>
    queryOptions({ queryKey: [SUPPLIERS], queryFn: () => listSuppliers({ includeInactive: true }) }),
  activeSuppliers: () => queryOptions({ queryKey: [SUPPLIERS, 'active'], queryFn: () => listSuppliers() }),
  orders: (status: PurchaseOrderStatus | null, offset: number) =>
    queryOptions({
      queryKey: [STOCK_KEY, 'orders', status ?? 'all', offset],
      queryFn: () => listOrders({ status, offset }),
    }),
  ordersOf: (supplier_id: number) =>
    queryOptions({
      queryKey: [STOCK_KEY, 'po-of-supplier', supplier_id],
      queryFn: () => listOrders({ supplier_id }),
    }),
  order: (id: number) => queryOptions({ queryKey: [STOCK_KEY, 'order', id], queryFn: () => getOrder(id) }),
  bills: (filters: BillFilters & { offset: number }) =>
    queryOptions({ queryKey: [BILLING, 'bills', filters], queryFn: () => listBills(filters) }),
  /** Refetches a bill that is already known from the list. */
  bill: (bill: SupplierBill | null) =>
    queryOptions({
      queryKey: [BILLING, 'bill', bill?.id],
      queryFn: async () => (bill && (await findBill(bill))) ?? bill,
      initialData: bill,
    }),
  payments: (filters: { supplier_id: number | null; offset: number }) =>
    queryOptions({ queryKey: [BILLING, 'payments', filters], queryFn: () => listPayments(filters) }),
  payables: () =>
    queryOptions({
      queryKey: [BILLING, 'payables'],
      queryFn: () => get<PayablesSummary>(`${PURCHASING}payables/`),
    }),
};

const supplierQueryKeys = () => [[SUPPLIERS]];
const billingQueryKeys = () => [[BILLING]];
/** Purchase orders show how much of them was billed. */
const billQueryKeys = () => [...billingQueryKeys(), ...stockQueryKeys()];

/** Rounded to four decimals, like the service's amounts. */
const sumOf = (amounts: readonly number[]) =>
  Number(amounts.reduce((sum, amount) => sum + amount, 0).toFixed(4));

export const supplierChanges = {
  create: defineChange({
    send: (supplier: { name: string; phone: string | null }) => post(`${PURCHASING}suppliers/`, supplier),
    invalidates: supplierQueryKeys,
    retry: newIn(() => listSuppliers({ includeInactive: true }), containsValues),
  }),
  update: defineChange({
    send: ({ id, ...change }: { id: number; active: boolean }): Promise<unknown> =>
      patch(`${PURCHASING}suppliers/${id}/`, change),
    invalidates: supplierQueryKeys,
    retry: async (changed) =>
      (await listSuppliers({ includeInactive: true })).find((supplier) => containsValues(supplier, changed)),
  }),
};

const STATUSES_BEFORE = { order: ['draft'], cancel: ['draft', 'ordered'], close: ['partial'] } as const;
export type PurchaseOrderAction = keyof typeof STATUSES_BEFORE;

/** Whether an action can still be done in this status. If it can't, it has already been done. */
export const isPurchaseActionAvailable = (action: PurchaseOrderAction, status: PurchaseOrderStatus) =>
  STATUSES_BEFORE[action].some((one) => one === status);

const orderQueryKeys = () => [...stockQueryKeys(), ...billingQueryKeys()];

/** Once goods have arrived, the ordered items can't be changed. */
export const hasReceivedGoods = ({ lines }: Pick<PurchaseOrderDetail, 'lines'>) =>
  lines.some(({ qty_received }) => Number(qty_received) > 0);

const orderFields = ({
  expected_date,
  note,
  supplier_id,
  lines,
}: PurchaseOrderDetail): PurchaseOrderChanges => ({
  expected_date,
  note,
  ...(!hasReceivedGoods({ lines }) && {
    supplier_id,
    lines: lines.map(({ product_id, variant_id, qty_ordered, unit_cost }) => ({
      product_id,
      variant_id: variant_id ?? 0,
      qty: String(Number(qty_ordered)),
      unit_cost: String(Number(unit_cost)),
    })),
  }),
});

/** The received quantity by line id. */
export type ReceivedQuantities = Record<number, number>;
export const getReceivedQuantities = ({ lines }: Pick<PurchaseOrderDetail, 'lines'>): ReceivedQuantities =>
  Object.fromEntries(lines.map(({ id, qty_received }) => [id, Number(qty_received)]));

export const purchaseOrderChanges = {
  create: defineChange({
    send: (order: NewPurchaseOrder) =>
      post(`${PURCHASING}orders/`, { ...order, lines: order.lines.map(omitEmptyVariant) }),
    invalidates: orderQueryKeys,
    retry: newIn(
      async ({ supplier_id }) => (await listOrders({ supplier_id })).results,
      (order, { lines, ...sent }) =>
        containsValues(order, { ...sent, qty_ordered: sumOf(lines.map(({ qty }) => Number(qty))) }) &&
        Math.abs(
          sumOf(lines.map((line) => Number(line.qty) * Number(line.unit_cost))) - Number(order.total_cost),
        ) < 0.01,
    ),
  }),
  update: defineChange({
    async send({ id, opened, edited }: Edit<PurchaseOrderChanges>) {
      const { lines, ...fields } = mergeEdit(opened, edited, orderFields(await getOrder(id)));
      return patch(orderPath(id), { ...fields, ...(lines && { lines: lines.map(omitEmptyVariant) }) });
    },
    invalidates: orderQueryKeys,
    retry: 'idempotent',
  }),
  /** `close` stops waiting for the rest of the goods. */
  run: defineChange({
    send: ({ id, action }: { id: number; action: PurchaseOrderAction }) =>
      post<unknown>(`${orderPath(id)}${action}/`),
    invalidates: orderQueryKeys,
    async retry({ id, action }) {
      const { status } = await getOrder(id);
      return isPurchaseActionAvailable(action, status) ? undefined : null;
    },
  }),
  receive: defineChange({
    /** `known` has the received quantities at the time of counting, as two users may enter the same delivery. */
    async send({ id, known, ...receipt }: Receipt & { id: number; known?: ReceivedQuantities }) {
      const now = getReceivedQuantities(await getOrder(id));
      if (known && receipt.lines.some(({ po_line_id: line }) => now[line] !== known[line])) {
        throw new ExplainedError('goods of these lines were received meanwhile');
      }
      return post(`${orderPath(id)}receive/`, receipt);
    },
    invalidates: orderQueryKeys,
    retry: {
      before: async ({ id }) => newestOf((await getOrder(id)).receipts),
      async find(delivery, newest) {
        const order = await getOrder(delivery.id);
        const added = order.receipts.filter(({ id }) => id > newest);
        const hasSameNote = ({ note }: (typeof added)[number]) => (note ?? '') === (delivery.note ?? '');
        // Receipts don't list their goods, so the received quantities are compared, too. A colleague may have added some.
        const now = getReceivedQuantities(order);
        const areReceived = delivery.lines.every(({ po_line_id: line, qty }) => {
          const more = sumOf([now[line] ?? 0, -(delivery.known?.[line] ?? 0), -Number(qty)]);
          return added.length > 1 ? more >= 0 : more === 0;
        });
        return added.some(hasSameNote) && (!delivery.known || areReceived) ? delivery : undefined;
      },
    },
  }),
};

const billFields = ({ supplier_ref, bill_date, due_date, amount, note }: SupplierBill): BillFields => ({
  supplier_ref,
  bill_date,
  due_date,
  amount: String(Number(amount)),
  note,
});

export const billChanges = {
  create: defineChange({
    send: (bill: BillFields & { supplier_id: number; po_id: number | null }) =>
      post(`${PURCHASING}bills/`, bill),
    invalidates: billQueryKeys,
    retry: newIn(
      async ({ supplier_id }) => (await listBills({ filter: 'all', supplier_id })).results,
      containsValues,
    ),
  }),
  update: defineChange({
    async send({ id, bill_no, opened, edited }: Edit<BillFields> & { bill_no: string }) {
      const now = await findBill({ id, bill_no });
      return patch(`${PURCHASING}bills/${id}/`, mergeEdit(opened, edited, now ? billFields(now) : opened));
    },
    invalidates: billQueryKeys,
    retry: 'idempotent',
  }),
  void: defineChange({
    send: ({ id }: Pick<SupplierBill, 'id' | 'bill_no'>): Promise<unknown> =>
      post(`${PURCHASING}bills/${id}/void/`),
    invalidates: billQueryKeys,
    async retry(bill) {
      const now = await findBill(bill);
      return now?.status === 'void' ? now : undefined;
    },
  }),
};

export const supplierPaymentChanges = {
  create: defineChange({
    send: ({ bill, ...payment }: NewSupplierPayment) =>
      post(`${PURCHASING}payments/`, {
        ...payment,
        ...(bill && { allocations: [{ bill_id: bill.id, amount: payment.amount }] }),
      }),
    invalidates: billingQueryKeys,
    retry: newIn(
      async ({ supplier_id }) => (await listPayments({ supplier_id })).results,
      (payment, { bill, ...sent }) =>
        containsValues(payment, sent) && (bill === null || payment.bills.includes(bill.bill_no)),
    ),
  }),
  void: defineChange({
    send: ({ id }: { id: number }): Promise<unknown> => post(`${PURCHASING}payments/${id}/void/`),
    invalidates: billingQueryKeys,
    retry: { doneBefore: () => null },
  }),
};
