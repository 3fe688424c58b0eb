import { afterEach, expect, test, vi } from 'vitest';
import type { LastPress } from '../common/calls/sendOnce';
import { registerFormRequests } from '../common/calls/unansweredRequests';
import type { Change } from '../common/office/calls/defineChange';
import type { BulkRequest } from '../merchant/api/orders/bulkOrders';
import type { StockLot } from '../merchant/api/stock/inventory';
import type { PurchaseOrderDetail } from '../merchant/api/stock/purchasing';
import { type Order, orders } from '../services/crm/orders/orders';
import { startCrmApi } from './startCrmApi';

/** Records are created exactly once, also if the connection breaks. */

const connection = { fault: null as 'lost' | 'cut' | null, isDown: false };
const platform = await startCrmApi();
const send = globalThis.fetch;
// The connection stays down after a fault, so that only the next press can find out what was processed.
vi.stubGlobal('fetch', async (...request: Parameters<typeof fetch>) => {
  const { fault, isDown } = connection;
  const isChange = (request[1]?.method ?? 'GET') !== 'GET';
  if (!isDown && !(fault && isChange)) return send(...request);
  connection.isDown = true;
  if (!isDown && fault === 'lost') await send(...request);
  throw new TypeError('Failed to fetch');
});
afterEach(restoreConnection);

function restoreConnection() {
  Object.assign(connection, { fault: null, isDown: false });
}

/** `count` returns the number of records, or their amount. */
const adding = <Input, Answer>(
  { run }: Change<Input, Answer>,
  input: NoInfer<Input>,
  correction: Partial<NoInfer<Input>>,
  count: () => Promise<number>,
) => ({
  press: (lastPress: LastPress, isCorrected = false): Promise<unknown> =>
    run(isCorrected ? { ...input, ...correction } : input, { lastPress }),
  count,
});

const day = '2026-12-01';
const ORDER = 20_900;

const additions = {
  async order() {
    const { orderChanges, listOrders, getOrder } = await import('../merchant/api/orders/orders');
    const { contact_id, items = [] } = await getOrder(ORDER);
    const [{ product_id = 0, variant_id } = {}] = items;
    const order = {
      contact_id,
      ship_name: 'Rina',
      ship_phone: '01799887766',
      ship_address: 'Road 5',
      source: 'manual',
      status_code: 'preorder' as const,
      items: [{ product_id, ...(variant_id && { variant_id }), qty: '1' }],
    };
    return adding(
      orderChanges.create,
      order,
      { ship_address: 'Road 7' },
      async () => (await listOrders({ phone: order.ship_phone })).results.length,
    );
  },
  async 'order line'() {
    const { orderChanges, getOrder } = await import('../merchant/api/orders/orders');
    const lines = async () => (await getOrder(ORDER)).items ?? [];
    const [{ product_id = 0, variant_id } = {}] = await lines();
    const item = { product_id, ...(variant_id && { variant_id }), qty: '1' };
    return adding(
      orderChanges.addItem,
      { id: ORDER, item },
      { item: { ...item, qty: '2' } },
      async () => (await lines()).length,
    );
  },
  async 'note on an order'() {
    const { orderChanges, listOrderEmployeeNotes } = await import('../merchant/api/orders/orders');
    return adding(
      orderChanges.addNote,
      { id: ORDER, note: 'No answer' },
      { note: 'No answer at 5' },
      async () => (await listOrderEmployeeNotes(ORDER)).length,
    );
  },
  async payment() {
    const { paymentChanges, listPayments } = await import('../merchant/api/orders/payments');
    return adding(
      paymentChanges.create,
      { order_id: ORDER, gateway: 'bkash', amount: '77', kind: 'advance' },
      { gateway: 'cash' },
      async () => (await listPayments({ order_id: ORDER })).length,
    );
  },
  async refund() {
    const { paymentChanges, getPaymentMatch } = await import('../merchant/api/orders/payments');
    const { id } = (
      await paymentChanges.create.run({
        order_id: ORDER,
        gateway: 'bkash',
        amount: '500',
        kind: 'advance',
      })
    ).answer;
    return adding(
      paymentChanges.refund,
      { id, order_id: ORDER, amount: '1', reason: 'Broken' },
      { reason: 'Broken jar' },
      async () => -Number((await getPaymentMatch(ORDER)).paid_total),
    );
  },
  async 'goods that came in'() {
    const { stockChanges, listBookings } = await import('../merchant/api/stock/stockChanges');
    return adding(
      stockChanges.stockIn,
      { product_id: 1, variant_id: 1, qty: '24', unit_cost: '50', lot_no: 'L7' },
      { note: 'Carton' },
      async () => (await listBookings({ move_type: 'purchase_in', product_id: 1 })).length,
    );
  },
  async 'transfer of goods'() {
    const { stockChanges, listBookings } = await import('../merchant/api/stock/stockChanges');
    return adding(
      stockChanges.transfer,
      { product_id: 1, variant_id: 1, from_warehouse_id: 1, to_warehouse_id: 2, qty: '2' },
      { note: 'For Eid' },
      async () => (await listBookings({ move_type: 'transfer_out', product_id: 1 })).length,
    );
  },
  async 'opening stock'() {
    const { bulkStockChanges } = await import('../merchant/api/stock/bulkStock');
    const rows = [
      { sku: 'SPC-CHL', qty: '7', unit_cost: '90' },
      { sku: 'SED-FLX', qty: '10', unit_cost: '60' },
    ];
    return adding(
      bulkStockChanges.import,
      { rows, dry_run: false },
      { rows: rows.toReversed() },
      countOf('inventory/moves/?move_type=purchase_in&product_id=16&limit=1&offset=0'),
    );
  },
  async 'list of goods that move'() {
    const { bulkStockChanges } = await import('../merchant/api/stock/bulkStock');
    const rows = [{ sku: 'SPC-TUR', qty: '3' }];
    return adding(
      bulkStockChanges.transfer,
      { from_warehouse_id: 1, to_warehouse_id: 2, rows, dry_run: false },
      { note: 'For Eid' },
      countOf('inventory/moves/?move_type=transfer_out&product_id=15&limit=1&offset=0'),
    );
  },
  async 'delivery of a purchase order'() {
    const { purchaseOrderChanges, purchasingQueries } = await import('../merchant/api/stock/purchasing');
    const lines = [{ product_id: 15, qty: '500', unit_cost: '57' }];
    const { id } = (await purchaseOrderChanges.create.run({ supplier_id: 1, lines })).answer as {
      id: number;
    };
    await purchaseOrderChanges.run.run({ id, action: 'order' });
    const read = purchasingQueries.order(id).queryFn as () => Promise<PurchaseOrderDetail>;
    const [line] = (await read()).lines;
    return adding(
      purchaseOrderChanges.receive,
      { id, lines: [{ po_line_id: line?.id ?? 0, qty: '100' }] },
      { note: 'By van' },
      async () => (await read()).receipts.length,
    );
  },
  async supplier() {
    const { supplierChanges } = await import('../merchant/api/stock/purchasing');
    const { get } = await import('../merchant/api/request');
    return adding(
      supplierChanges.create,
      { name: 'Modhu Ltd', phone: null },
      { phone: '01711000000' },
      async () => (await get<object[]>('/api/v1/purchasing/suppliers/?include_inactive=1')).length,
    );
  },
  async 'purchase order'() {
    const { purchaseOrderChanges } = await import('../merchant/api/stock/purchasing');
    return adding(
      purchaseOrderChanges.create,
      { supplier_id: 1, lines: [{ product_id: 1, variant_id: 1, qty: '5', unit_cost: '57' }] },
      { note: 'Soon' },
      countOf('purchasing/orders/?limit=1&offset=0'),
    );
  },
  async 'supplier bill'() {
    const { billChanges } = await import('../merchant/api/stock/purchasing');
    const bill = {
      supplier_id: 1,
      po_id: null,
      supplier_ref: null,
      due_date: null,
      amount: '90',
      note: null,
    };
    return adding(
      billChanges.create,
      bill,
      { note: 'By post' },
      countOf('purchasing/bills/?limit=1&offset=0'),
    );
  },
  async 'payment to a supplier'() {
    const { supplierPaymentChanges } = await import('../merchant/api/stock/purchasing');
    const payment = { supplier_id: 1, amount: '5', method: 'cash' as const, reference: null, note: null };
    return adding(
      supplierPaymentChanges.create,
      { ...payment, bill: null },
      { reference: 'Cheque 7' },
      countOf('purchasing/payments/?limit=1&offset=0'),
    );
  },
  async contact() {
    const { contactChanges, listContacts } = await import('../merchant/api/sales/contacts');
    return adding(
      contactChanges.save,
      { edited: { full_name: 'Sokina Begum', roles: ['customer'] } },
      { edited: { full_name: 'Sokina Begum', roles: ['customer'], address: 'Road 5' } },
      async () => (await listContacts({ limit: 1 })).total,
    );
  },
  async bundle() {
    const { bundleChanges, listBundles } = await import('../merchant/api/stock/bundles');
    const edited = {
      name_bn: 'Eid',
      bundle_price: '900',
      items: [{ product_id: 1, variant_id: 1, qty: '1' }],
    };
    return adding(
      bundleChanges.save,
      { edited },
      { edited: { ...edited, name_bn: 'Eid 2' } },
      async () => (await listBundles()).length,
    );
  },
  async 'message to a customer'() {
    const { messageChanges, getConversation } = await import('../merchant/api/inbox/conversations');
    const message = { id: 1, body: 'OK', adapter_code: 'mock_whatsapp', is_internal_note: false };
    return adding(
      messageChanges.send,
      message,
      { body: 'OK!' },
      async () => (await getConversation(1, { allMessages: true })).messages.length,
    );
  },
  async 'message to a colleague'() {
    const { chatChanges, listChatMessages } = await import('../merchant/api/inbox/staffChat');
    return adding(
      chatChanges.send,
      { threadId: 1, body: 'OK' },
      { body: 'OK!' },
      async () => (await listChatMessages(1)).length,
    );
  },
  async settlement() {
    const { settlementChanges, listSettlements } = await import('../merchant/api/settings/settlements');
    const csv_text = 'awb_no,cod_stated,charge_stated\nX1,100,60';
    return adding(
      settlementChanges.create,
      { courier_id: 1, batch_ref: 'DEC', statement_date: day, csv_text },
      { batch_ref: 'DEC-24' },
      async () => (await listSettlements()).length,
    );
  },
  async 'ad spend'() {
    const { adSpendChanges, listAdSpend } = await import('../merchant/api/figures/adSpend');
    const entry = { spend_date: day, amount: '100', platform: 'meta' as const, campaign_code: 'eid' };
    return adding(
      adSpendChanges.create,
      { ...entry, product_id: null, note: null },
      { note: 'Reels' },
      async () => (await listAdSpend({ from: day, to: day })).length,
    );
  },
  async 'pay added by hand'() {
    const { payrollChanges, listWalletAdjustments } = await import('../merchant/api/staff/payroll');
    return adding(
      payrollChanges.adjustWallet,
      { user_id: 3, direction: 'credit', amount: 100, reason: 'Bonus' },
      { reason: 'Eid bonus' },
      async () => (await listWalletAdjustments()).length,
    );
  },
  async leave() {
    const { leaveChanges, listLeaveRequests } = await import('../merchant/api/staff/attendance');
    return adding(
      leaveChanges.apply,
      { type: 'casual', from_date: '2027-03-01', to_date: '2027-03-01', period: 'full_day', reason: 'Home' },
      { reason: 'At home' },
      async () => (await listLeaveRequests({ mine: true })).length,
    );
  },
  async 'commission rate'() {
    const { crossSellChanges, listCrossSellRates } = await import('../merchant/api/staff/crossSell');
    return adding(
      crossSellChanges.addRate,
      { product_id: 1, employee_user_id: 3, rate_pct: null, rate_amount: '10' },
      { product_id: 2 },
      async () => (await listCrossSellRates()).results.length,
    );
  },
  async 'call list'() {
    const { outboundChanges, listOdmLists } = await import('../merchant/api/inbox/odm');
    return adding(
      outboundChanges.importList,
      { name: 'Import', csv: 'phone,name\n01711000001,Rina\n01711000001,Mina' },
      { name: 'Eid' },
      async () => (await listOdmLists()).length,
    );
  },
  async 'board column'() {
    const { columnChanges, listWorkflowColumns } = await import('../merchant/api/orders/orderWorkflows');
    return adding(
      columnChanges.create,
      { workflow: 'raw', label_bn: 'Later' },
      { label_bn: 'Much later' },
      async () => (await listWorkflowColumns('raw')).columns.length,
    );
  },
  async 'data queue'() {
    const { dataQueueChanges, listDataQueues } = await import('../merchant/api/sales/dataQueues');
    return adding(dataQueueChanges.create, undefined, undefined, async () => (await listDataQueues()).length);
  },
};

const countOf = (path: string) => async () => {
  const { get } = await import('../merchant/api/request');
  return (await get<{ count: number }>(`/api/v1/${path}`)).count;
};

test.each(Object.entries(additions))('%s: a retry adds it exactly once', async (_, prepare) => {
  const { press, count } = await prepare();
  const before = await count();

  const corrected: LastPress = {};
  connection.fault = 'lost';
  await expect(press(corrected)).rejects.toThrow('Failed to fetch');
  restoreConnection();
  await press(corrected, true);
  expect(await count(), 'after a lost answer and a correction').toBe(before + 1);

  const again: LastPress = {};
  connection.fault = 'cut';
  await expect(press(again)).rejects.toThrow('Failed to fetch');
  restoreConnection();
  await press(again);
  expect(await count(), 'after a press that never arrived, with one like it there').toBe(before + 2);
});

test('a failed goods receipt can be retried after an equal one was added', async () => {
  const { press, count } = await additions['goods that came in']();
  const before = await count();
  const waiting: LastPress = {};
  const release = registerFormRequests(() => [waiting.unanswered?.key]);
  connection.fault = 'cut';
  await expect(press(waiting)).rejects.toThrow('Failed to fetch');
  restoreConnection();
  await press({});
  await press(waiting);
  release();
  expect(await count()).toBe(before + 2);
});

test('a retried stock count is saved for the right lot and with the corrected quantity', async () => {
  const { listLots } = await import('../merchant/api/stock/inventory');
  const { stockChanges } = await import('../merchant/api/stock/stockChanges');
  const item = { product_id: 1, variant_id: 1 };
  const lots = async () => (await listLots({ ...item, warehouse_id: 1 })).slice(0, 2);
  const count = ({ lot_id }: { lot_id: number }, counted_qty: string, lastPress: LastPress = {}) =>
    stockChanges.adjust.run({ ...item, lot_id, counted_qty, reason: 'Year end' }, { lastPress });
  const [first, second] = (await lots()) as [StockLot, StockLot];

  const press: LastPress = {};
  connection.fault = 'cut';
  await expect(count(first, '11', press)).rejects.toThrow('Failed to fetch');
  restoreConnection();
  await count(second, '22');
  await count(first, '11', press);
  expect((await lots()).map(({ on_hand }) => Number(on_hand))).toEqual([11, 22]);

  connection.fault = 'lost';
  await expect(count(first, '33', press)).rejects.toThrow('Failed to fetch');
  restoreConnection();
  await count(first, '34', press);
  expect((await lots()).map(({ on_hand }) => Number(on_hand))).toEqual([34, 22]);
});

test('a failed stock count can be retried after a colleague counted another quantity', async () => {
  const { findByCode } = await import('../merchant/api/stock/inventory');
  const { bulkStockChanges } = await import('../merchant/api/stock/bulkStock');
  const { stockChanges } = await import('../merchant/api/stock/stockChanges');
  const reason = 'Year end';
  const one = (counted_qty: string, lastPress: LastPress = {}) =>
    stockChanges.adjust.run({ product_id: 15, variant_id: 0, counted_qty, reason }, { lastPress });
  const list = (counted_qty: string, lastPress: LastPress) =>
    bulkStockChanges.count.run(
      { rows: [{ sku: 'SPC-TUR', counted_qty }], reason, dry_run: false },
      { lastPress },
    );
  for (const [count, qty] of [
    [one, '40'],
    [list, '30'],
  ] as const) {
    const press: LastPress = {};
    connection.fault = 'cut';
    await expect(count(qty, press)).rejects.toThrow('Failed to fetch');
    restoreConnection();
    await one('55');
    await count(qty, press);
    expect(Number((await findByCode('SPC-TUR')).on_hand)).toBe(Number(qty));
  }
});

test('a retried stock count that made no difference keeps what was taken since', async () => {
  const { findByCode } = await import('../merchant/api/stock/inventory');
  const { bulkStockChanges } = await import('../merchant/api/stock/bulkStock');
  const { stockChanges } = await import('../merchant/api/stock/stockChanges');
  const item = { product_id: 15, variant_id: 0 };
  const reason = 'Year end';
  const counts = {
    one: (counted_qty: string, lastPress: LastPress) =>
      stockChanges.adjust.run({ ...item, counted_qty, reason }, { lastPress }),
    list: (counted_qty: string, lastPress: LastPress) =>
      bulkStockChanges.count.run(
        { rows: [{ sku: 'SPC-TUR', counted_qty }], reason, dry_run: false },
        { lastPress },
      ),
  };
  for (const [name, count] of Object.entries(counts)) {
    const { on_hand } = await findByCode('SPC-TUR');
    const press: LastPress = {};
    connection.fault = 'lost';
    await expect(count(on_hand, press)).rejects.toThrow('Failed to fetch');
    restoreConnection();
    await stockChanges.transfer.run({ ...item, from_warehouse_id: 1, to_warehouse_id: 2, qty: '2' });
    await count(on_hand, press);
    expect(Number((await findByCode('SPC-TUR')).on_hand), name).toBe(Number(on_hand) - 2);
  }
});

test('a failed delivery of a purchase order is not mistaken for a colleague’s', async () => {
  const { purchaseOrderChanges } = await import('../merchant/api/stock/purchasing');
  const { get } = await import('../merchant/api/request');
  const lines = [{ product_id: 15, qty: '500', unit_cost: '57' }];
  const { id } = (await purchaseOrderChanges.create.run({ supplier_id: 1, lines })).answer as { id: number };
  await purchaseOrderChanges.run.run({ id, action: 'order' });
  const read = () => get<PurchaseOrderDetail>(`/api/v1/purchasing/orders/${id}/`);
  const line_id = (await read()).lines[0]?.id ?? 0;
  const receive = (qty: string, note: string, lastPress: LastPress = {}) =>
    purchaseOrderChanges.receive.run(
      { id, known: { [line_id]: 0 }, lines: [{ po_line_id: line_id, qty }], note },
      { lastPress },
    );
  const press: LastPress = {};
  connection.fault = 'cut';
  await expect(receive('100', 'By van', press)).rejects.toThrow('Failed to fetch');
  restoreConnection();
  await receive('100', 'By boat');
  await expect(receive('100', 'By van', press)).rejects.toThrow('were received meanwhile');
});

test('a failed bulk stock count can be retried after one of its items was counted', async () => {
  const { bulkStockChanges } = await import('../merchant/api/stock/bulkStock');
  const { stockChanges } = await import('../merchant/api/stock/stockChanges');
  const reason = 'Year end';
  const rows = ['SPC-TUR', 'SPC-CHL'].map((sku) => ({ sku, counted_qty: '5' }));
  const count = (lastPress: LastPress) =>
    bulkStockChanges.count.run({ rows, reason, dry_run: false }, { lastPress });

  const press: LastPress = {};
  connection.fault = 'cut';
  await expect(count(press)).rejects.toThrow('Failed to fetch');
  restoreConnection();
  await stockChanges.adjust.run({ product_id: 15, counted_qty: '5', reason });
  expect((await count(press)).answer.changes).toHaveLength(2);
});

const HOLD = { to_workflow_code: 'raw', to_column_key: 'hold' };

test.each([
  [{ action: 'recycle' }, { recycled: true }, 1],
  [{ action: 'cancel', params: {} }, { status_code: 'cancelled' }, 1],
  [{ action: 'move', params: HOLD, onProgress: () => undefined }, {}, 0],
] as [BulkRequest, Partial<Order>, number][])(
  'retrying a bulk action after a lost response reports the results of the first request: %j',
  async (request, byColleague, failed) => {
    const { bulkChange } = await import('../merchant/api/orders/bulkOrders');
    const { listOrderIds } = await import('../merchant/api/orders/orders');
    const { ids } = await listOrderIds({ status_code: 'preorder', limit: 3 });
    const [first = 0] = ids;
    Object.assign(platform.store.company(1).get(orders).get(first), byColleague);
    connection.fault = 'lost';
    await expect(bulkChange.run({ ...request, ids })).rejects.toThrow('Failed to fetch');
    restoreConnection();
    const told = (await bulkChange.run({ ...request, ids })).answer;
    expect(told).toMatchObject({ succeeded: 3 - failed, failed });
    expect(told.results.filter(({ ok }) => !ok).map((row) => row.order_id)).toEqual(ids.slice(0, failed));
  },
);
