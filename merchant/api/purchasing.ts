import { always, buildQuery, flag, whenSet } from '../../common/office/calls/query';
import { type StockItem, withoutNoVariant } from './inventory';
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

export interface PurchaseOrder {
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

interface NewPurchaseOrder {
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

interface Receipt {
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

interface Page<Row> {
  /** All that match, not only these. */
  count: number;
  results: Row[];
}

const PURCHASING = '/api/v1/purchasing/';
const PAGE_SIZE = 50;
const pageQuery = (offset = 0) => ({ limit: always(PAGE_SIZE), offset: always(offset) });

export const listSuppliers = ({ includeInactive = false } = {}) =>
  get<Supplier[]>(`${PURCHASING}suppliers/${buildQuery({ include_inactive: flag(includeInactive) })}`);
export const createSupplier = (supplier: { name: string; phone: string | null }) =>
  post(`${PURCHASING}suppliers/`, supplier);
export const updateSupplier = (id: number, changes: { active: boolean }) =>
  patch(`${PURCHASING}suppliers/${id}/`, changes);

const orderPath = (id: number) => `${PURCHASING}orders/${id}/`;

export const listPurchaseOrders = (
  filters: { offset?: number; supplier_id?: number | null; status?: string | null } = {},
) =>
  get<Page<PurchaseOrderRow>>(
    `${PURCHASING}orders/${buildQuery({
      ...pageQuery(filters.offset),
      supplier_id: whenSet(filters.supplier_id),
      status: whenSet(filters.status),
    })}`,
  );
export const getPurchaseOrder = (id: number) => get<PurchaseOrderDetail>(orderPath(id));
export const createPurchaseOrder = (order: NewPurchaseOrder) =>
  post(`${PURCHASING}orders/`, { ...order, lines: order.lines.map(withoutNoVariant) });
export const updatePurchaseOrder = (id: number, changes: PurchaseOrderChanges) =>
  patch(orderPath(id), { ...changes, lines: changes.lines?.map(withoutNoVariant) });
/** `close` stops waiting for the rest of the goods. */
export const runPurchaseOrderAction = (id: number, action: 'order' | 'cancel' | 'close') =>
  post(`${orderPath(id)}${action}/`);
export const receivePurchaseOrder = (id: number, receipt: Receipt) =>
  post(`${orderPath(id)}receive/`, receipt);

/** An order's lines as its form edits them. */
export const toPurchaseOrderFormLines = ({ lines }: Pick<PurchaseOrderDetail, 'lines'>) =>
  lines.map((line) => ({
    key: line.id,
    item: {
      productId: line.product_id,
      variantId: line.variant_id ?? 0,
      label: line.variant_sku || line.product_sku || '',
    },
    qty: String(Number(line.qty_ordered)),
    cost: String(Number(line.unit_cost)),
    fixedLabel: [line.product_sku, line.variant_sku].filter(Boolean).join(' · '),
  }));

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

interface BillListFilters {
  filter?: BillFilter;
  supplier_id?: number | null;
  q?: string;
  offset?: number;
}

/** Overdue bills are unpaid ones past their date. */
const BILL_STATUSES: Partial<Record<BillFilter, string>> = { all: '', overdue: 'unpaid' };

export const listSupplierBills = ({ filter = 'all', supplier_id, q, offset }: BillListFilters = {}) =>
  get<Page<SupplierBill>>(
    `${PURCHASING}bills/${buildQuery({
      ...pageQuery(offset),
      supplier_id: whenSet(supplier_id),
      status: whenSet(BILL_STATUSES[filter] ?? filter),
      overdue: flag(filter === 'overdue'),
      q: whenSet(q?.trim()),
    })}`,
  );
export const createSupplierBill = (bill: BillFields & { supplier_id: number; po_id: number | null }) =>
  post(`${PURCHASING}bills/`, bill);
export const updateSupplierBill = (id: number, fields: BillFields) =>
  patch(`${PURCHASING}bills/${id}/`, fields);
export const voidSupplierBill = (id: number) => post(`${PURCHASING}bills/${id}/void/`);

export const SUPPLIER_PAYMENT_METHODS = ['cash', 'bank', 'mobile', 'other'] as const;
type SupplierPaymentMethod = (typeof SUPPLIER_PAYMENT_METHODS)[number];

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
  /** Without this the oldest due bills are settled first. */
  allocations?: { bill_id: number; amount: string }[];
}

export const listSupplierPayments = (filters: { supplier_id?: number | null; offset?: number } = {}) =>
  get<Page<SupplierPayment>>(
    `${PURCHASING}payments/${buildQuery({
      ...pageQuery(filters.offset),
      supplier_id: whenSet(filters.supplier_id),
    })}`,
  );
export const createSupplierPayment = (payment: NewSupplierPayment) => post(`${PURCHASING}payments/`, payment);
export const voidSupplierPayment = (id: number) => post(`${PURCHASING}payments/${id}/void/`);

/** What is owed, by how long it is overdue. */
interface Payable {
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

export const listPayables = () => get<PayablesSummary>(`${PURCHASING}payables/`);
