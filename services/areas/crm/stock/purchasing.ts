import { z } from 'zod';
import { daysBetween, today } from '../../../../common/values/days';
import { isoTime } from '../../../core/days';
import { flag, int, text } from '../../../core/fields';
import type { Store } from '../../../core/store';
import { decimalText, roundToFourDecimals } from '../../../crm/amounts';
import { nonEmptyText, id as recordId } from '../../../crm/fields';
import { changeOrder, moveOrder, placePurchaseOrder, receiveOrder } from '../../../crm/stock/purchaseChanges';
import {
  orderedValue,
  type PurchaseOrder,
  purchaseOrderOf,
  purchaseOrders,
  receivedValue,
  supplierOf,
  suppliers,
} from '../../../crm/stock/purchases';
import { itemNames } from '../../../crm/stock/stockItems';
import { stockBook } from '../../../crm/stock/stockOrders';
import { warehouses } from '../../../crm/stock/stockSettings';
import {
  amountOwed,
  amountPaid,
  type Bill,
  bills,
  changeBill,
  createSupplierBill,
  paySupplier,
  type SupplierPayment,
  supplierPayments,
  voidBill,
  voidPayment,
} from '../../../crm/stock/supplierBills';
import { crm } from '../../../services';

/** Suppliers, purchase orders, bills and open balances. Error messages are fixed English sentences. */

const BASE = '/api/v1/purchasing';
const number = (prefix: string, id: number) => `${prefix}-${String(id).padStart(4, '0')}`;

const supplierName = (company: Store, id: number) =>
  company.get(suppliers).find((one) => one.id === id)?.name ?? '';

const orderJson = (company: Store, order: PurchaseOrder) => ({
  id: order.id,
  po_no: number('PO', order.id),
  supplier_id: order.supplier_id,
  supplier_name: supplierName(company, order.supplier_id),
  status: order.status,
  expected_date: order.expected_date,
  note: order.note,
  total_cost: decimalText(orderedValue(order)),
  qty_ordered: decimalText(roundToFourDecimals(order.lines.reduce((sum, { ordered }) => sum + ordered, 0))),
  qty_received: decimalText(
    roundToFourDecimals(order.lines.reduce((sum, { received }) => sum + received, 0)),
  ),
});

function billJson(company: Store, bill: Bill) {
  const paid = amountPaid(company, bill.id);
  const outstanding = amountOwed(company, bill);
  const open = outstanding > 0;
  const status: 'void' | 'paid' | 'partial' | 'open' = bill.voided
    ? 'void'
    : !open
      ? 'paid'
      : paid > 0
        ? 'partial'
        : 'open';
  const late = bill.due_date && open ? daysBetween(bill.due_date, today()) : 0;
  return {
    ...bill,
    bill_no: number('BILL', bill.id),
    supplier_name: supplierName(company, bill.supplier_id),
    po_no: bill.po_id === null ? null : number('PO', bill.po_id),
    amount: decimalText(bill.amount),
    paid: decimalText(paid),
    outstanding: decimalText(outstanding),
    status,
    overdue: late > 0,
    days_overdue: Math.max(0, late),
  };
}

const paymentJson = (company: Store, payment: SupplierPayment) => ({
  id: payment.id,
  pay_no: number('PAY', payment.id),
  paid_on: payment.paid_on,
  supplier_name: supplierName(company, payment.supplier_id),
  method: payment.method,
  reference: payment.reference,
  amount: decimalText(roundToFourDecimals(payment.allocations.reduce((sum, { amount }) => sum + amount, 0))),
  bills: payment.allocations.map(({ bill_id }) => number('BILL', bill_id)),
  voided: payment.voided,
});

const paging = { limit: int, offset: int, supplier_id: int.optional() };

/** One page of a list, the latest first. */
const pageOf = <Item, Json>(
  items: readonly Item[],
  { limit, offset }: { limit: number; offset: number },
  json: (item: Item) => Json,
) => ({
  count: items.length,
  results: items
    .toReversed()
    .slice(offset, offset + limit)
    .map(json),
});

const AGES = ['not_due', 'days_1_30', 'days_31_60', 'days_61_plus'] as const;
const ageOf = (days: number) => AGES[days <= 0 ? 0 : Math.min(3, Math.ceil(days / 30))] ?? 'not_due';

function owed(list: ReturnType<typeof billJson>[]) {
  const sum = (some: typeof list) =>
    decimalText(roundToFourDecimals(some.reduce((total, { outstanding }) => total + Number(outstanding), 0)));
  const ages = AGES.map((age) => [age, sum(list.filter(({ days_overdue }) => ageOf(days_overdue) === age))]);
  return { outstanding: sum(list), ...Object.fromEntries(ages) };
}

const lines = z.array(
  z.strictObject({
    product_id: recordId,
    variant_id: recordId.optional(),
    qty: z.string(),
    unit_cost: z.string(),
  }),
);
const billFields = {
  supplier_ref: nonEmptyText.max(80).nullable(),
  bill_date: text.optional(),
  due_date: text.nullable(),
  amount: z.string(),
  note: nonEmptyText.max(500).nullable(),
};

export default [
  crm.get(`${BASE}/suppliers/`, { query: { include_inactive: flag.optional() } }, ({ company, query }) =>
    company.get(suppliers).filter(({ active }) => active || query.include_inactive),
  ),
  crm.post(
    `${BASE}/suppliers/`,
    { permission: 'feature.purchase', body: { name: nonEmptyText, phone: nonEmptyText.nullable() } },
    ({ company, body }) => {
      const all = company.get(suppliers);
      const supplier = { id: company.next('supplier', all.at(-1)?.id), ...body, active: true };
      all.push(supplier);
      return supplier;
    },
  ),
  crm.patch(
    `${BASE}/suppliers/:id/`,
    { permission: 'feature.purchase', body: { active: z.boolean() } },
    ({ company, id, body }) => {
      return Object.assign(supplierOf(company, id), body);
    },
  ),

  crm.get(`${BASE}/orders/`, { query: { ...paging, status: text.optional() } }, ({ company, query }) =>
    pageOf(
      company
        .get(purchaseOrders)
        .filter(
          ({ supplier_id, status }) =>
            (!query.supplier_id || supplier_id === query.supplier_id) &&
            (!query.status || status === query.status),
        ),
      query,
      (order) => orderJson(company, order),
    ),
  ),

  crm.get(`${BASE}/orders/:id/`, {}, ({ company, id }) => {
    const order = purchaseOrderOf(company, id);
    const billed = company.get(bills).filter(({ po_id, voided }) => po_id === id && !voided);
    return {
      ...orderJson(company, order),
      received_value: decimalText(receivedValue(order)),
      billed: decimalText(roundToFourDecimals(billed.reduce((sum, { amount }) => sum + amount, 0))),
      lines: order.lines.map((line) => {
        const { product_name_bn: _, product_name_en: __, ...names } = itemNames(company, line);
        return {
          ...names,
          id: line.id,
          qty_ordered: decimalText(line.ordered),
          qty_received: decimalText(line.received),
          qty_remaining: decimalText(roundToFourDecimals(Math.max(0, line.ordered - line.received))),
          unit_cost: line.unit_cost.toFixed(4),
          lot_tracked: stockBook(company).isTracked(line),
        };
      }),
      receipts: order.receipts.map(({ id, received_at, warehouse_id, note }) => ({
        id,
        received_at: isoTime(received_at),
        warehouse_code: company.get(warehouses).find((one) => one.id === warehouse_id)?.code ?? '',
        note,
      })),
    };
  }),

  crm.post(
    `${BASE}/orders/`,
    {
      permission: 'feature.purchase',
      body: { supplier_id: recordId, expected_date: text.optional(), note: nonEmptyText.optional(), lines },
    },
    ({ company, body }) => orderJson(company, placePurchaseOrder(company, body)),
  ),
  crm.patch(
    `${BASE}/orders/:id/`,
    {
      permission: 'feature.purchase',
      body: {
        supplier_id: recordId.optional(),
        expected_date: text.nullable(),
        note: nonEmptyText.nullable(),
        lines: lines.optional(),
      },
    },
    ({ company, id, body }) => {
      const order = purchaseOrderOf(company, id);
      changeOrder(company, order, body);
      return orderJson(company, order);
    },
  ),
  ...(['order', 'cancel', 'close'] as const).map((action) =>
    crm.post(`${BASE}/orders/:id/${action}/`, { permission: 'feature.purchase' }, ({ company, id }) => {
      const order = purchaseOrderOf(company, id);
      moveOrder(order, action);
      return orderJson(company, order);
    }),
  ),
  crm.post(
    `${BASE}/orders/:id/receive/`,
    {
      permission: 'feature.adjust_stock',
      body: {
        lines: z.array(
          z.strictObject({
            po_line_id: recordId,
            qty: z.string(),
            unit_cost: z.string().optional(),
            lot_no: z.string().optional(),
            expiry_date: z.string().optional(),
          }),
        ),
        warehouse_id: recordId.optional(),
        note: nonEmptyText.optional(),
      },
    },
    ({ company, id, body }) => {
      const order = purchaseOrderOf(company, id);
      receiveOrder(company, order, body);
      return orderJson(company, order);
    },
  ),

  crm.get(
    `${BASE}/bills/`,
    {
      query: {
        ...paging,
        status: z.enum(['unpaid', 'paid', 'void']).optional(),
        overdue: flag.optional(),
        q: text.optional(),
      },
    },
    ({ company, query }) => {
      const word = query.q?.toLowerCase() ?? '';
      const found = company
        .get(bills)
        .map((bill) => billJson(company, bill))
        .filter(
          (bill) =>
            (!query.supplier_id || bill.supplier_id === query.supplier_id) &&
            (!query.status ||
              (query.status === 'unpaid'
                ? bill.status === 'open' || bill.status === 'partial'
                : bill.status === query.status)) &&
            (!query.overdue || bill.overdue) &&
            `${bill.bill_no} ${bill.supplier_ref ?? ''} ${bill.supplier_name}`.toLowerCase().includes(word),
        );
      return pageOf(found, query, (bill) => bill);
    },
  ),

  crm.post(
    `${BASE}/bills/`,
    {
      permission: 'feature.purchase',
      body: { supplier_id: recordId, po_id: recordId.nullable(), ...billFields },
    },
    ({ company, body }) => billJson(company, createSupplierBill(company, body)),
  ),
  crm.patch(
    `${BASE}/bills/:id/`,
    { permission: 'feature.purchase', body: billFields },
    ({ company, id, body }) => {
      changeBill(company, id, body);
      return {};
    },
  ),
  crm.post(`${BASE}/bills/:id/void/`, { permission: 'feature.purchase' }, ({ company, id }) => {
    voidBill(company, id);
    return {};
  }),

  crm.get(`${BASE}/payments/`, { query: paging }, ({ company, query }) =>
    pageOf(
      company
        .get(supplierPayments)
        .filter(({ supplier_id }) => !query.supplier_id || supplier_id === query.supplier_id),
      query,
      (payment) => paymentJson(company, payment),
    ),
  ),

  crm.post(
    `${BASE}/payments/`,
    {
      permission: 'feature.purchase',
      body: {
        supplier_id: recordId,
        amount: z.string(),
        method: z.string(),
        paid_on: text.optional(),
        reference: nonEmptyText.max(100).nullable(),
        note: nonEmptyText.max(500).nullable(),
        allocations: z.array(z.strictObject({ bill_id: recordId, amount: z.string() })).optional(),
      },
    },
    ({ company, body }) => paymentJson(company, paySupplier(company, body)),
  ),
  crm.post(`${BASE}/payments/:id/void/`, { permission: 'feature.purchase' }, ({ company, id }) => {
    voidPayment(company, id);
    return {};
  }),

  crm.get(`${BASE}/payables/`, {}, ({ company }) => {
    const open = company
      .get(bills)
      .map((bill) => billJson(company, bill))
      .filter(({ outstanding }) => Number(outstanding) > 0);
    return {
      suppliers: company
        .get(suppliers)
        .filter(({ id }) => open.some(({ supplier_id }) => supplier_id === id))
        .map(({ id, name }) => ({
          supplier_id: id,
          supplier_name: name,
          ...owed(open.filter(({ supplier_id }) => supplier_id === id)),
        })),
      totals: owed(open),
    };
  }),
];
