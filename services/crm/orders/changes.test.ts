import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import { members } from '../../people';
import { contacts } from '../sales/contacts';
import { stockBook } from '../stock/stockOrders';
import { bookShipment, scanParcel } from './booking';
import {
  deleteOrder,
  historyOf,
  moveOrder,
  overrideStatus,
  recycleOrder,
  setStatus,
  transitionOrder,
} from './changes';
import { courierOf } from './couriers';
import { decideFraudCheck, runFraudCheck } from './fraud';
import { placeOrder } from './ordering';
import { type Order, orders } from './orders';
import { recordPayment } from './payments';

const company = new Store().company(1);
const [owner, , agent] = company.get(members);
if (!owner || !agent) throw new Error('The sample company has no staff');

const RECEIVER = {
  name: 'Test',
  phone: '01899999999',
  address: 'Road 1',
  place: company.get(contacts).get(1).place,
};

/** Places an order and brings it to the given status. */
function orderIn(status: string, path: string[] = []): Order {
  const order = placeOrder(company, {
    contact_id: 1,
    receiver: RECEIVER,
    items: [{ product_id: 5, qty: 1 }],
    source: 'CALL',
    status_code: 'preorder',
  });
  for (const code of [...path, status]) {
    if (code !== order.status_code) setStatus(company, order, code, { user: null, via: 'test' });
  }
  return order;
}

/** Result of an action: the order's column and status, or the error code. */
function outcome(order: Order, act: () => void): string {
  try {
    act();
  } catch (error) {
    return (error as { code: string }).code;
  }
  return `${order.workflow_code}/${order.workflow_column_key} ${order.status_code}`;
}

test.each([
  ['preorder', 'approved', 'approved', 'approved/approved confirmed'],
  ['preorder', 'approved', 'shipped', 'invalid_transition'],
  ['preorder', 'raw', 'draft_1', 'raw/draft_1 preorder'],
  ['preorder', 'raw', 'hold_followup', 'no_manual_move'],
  ['preorder', 'raw', 'all', 'no_manual_move'],
  ['confirmed', 'raw', 'cancelled', 'raw/cancelled cancelled'],
  ['shipped', 'approved', 'shift_again', 'approved/shift_again shift_again'],
  ['delivered', 'approved', 'approved', 'invalid_transition'],
  ['lost', 'approved', 'returned', 'invalid_transition'],
] as const)('an order in %s moved to %s/%s: %s', (status, to_workflow_code, to_column_key, expected) => {
  const order = orderIn(status);
  const act = () => moveOrder(company, owner, order, { to_workflow_code, to_column_key }, 'board');
  expect(outcome(order, act)).toBe(expected);
});

test('an order to be sent again can only move on or back to its previous status', () => {
  const move = (to_column_key: string) => {
    const order = orderIn('shift_again', ['confirmed', 'pending_return']);
    expect(order.shift_again_source_status).toBe('pending_return');
    return outcome(order, () =>
      moveOrder(company, owner, order, { to_workflow_code: 'approved', to_column_key }, 'board'),
    );
  };
  expect(['rts', 'pending_return', 'delivered'].map(move)).toEqual([
    'approved/rts rts',
    'approved/pending_return pending_return',
    'invalid_transition',
  ]);
});

test('an order cancelled after the pickup waits for its return', () => {
  const afterScans = (...scans: string[]) => {
    const order = orderIn('confirmed');
    const { awb_no } = bookShipment(company, owner, order, { courier: courierOf(company, 1) });
    for (const status of scans) scanParcel(company, owner, awb_no, status);
    return order.status_code;
  };
  expect(afterScans('cancelled')).toBe('pending_cancel');
  expect(afterScans('picked', 'cancelled')).toBe('pending_return');
});

test.each([
  ['preorder', 'cancelled'],
  ['shipped', 'pending_return'],
  ['delivered', 'delivered'],
  ['rto', 'rto'],
])('a rejected fraud check changes the status of an order from %s to %s', (status, expected) => {
  const order = orderIn(status);
  const check = runFraudCheck(company, order, 'mock_fraud');
  check.decision = 'needs_review';
  decideFraudCheck(company, owner, check.id, { decision: 'rejected' });
  expect(order.status_code).toBe(expected);
});

test.each([
  [
    'one is delivered, the other cancelled',
    ['picked 0', 'picked 1', 'delivered 0', 'cancelled 1'],
    'delivered',
  ],
  ['one is cancelled, the other on its way', ['picked 0', 'picked 1', 'cancelled 0'], 'shipped'],
  ['one is delivered, the other picked up later', ['picked 0', 'delivered 0', 'picked 1'], 'delivered'],
  ['both are cancelled', ['picked 0', 'cancelled 0', 'cancelled 1'], 'pending_return'],
])('an order with two parcels gets the right status: %s', (_, scans, expected) => {
  const order = orderIn('confirmed');
  const parcels = [1, 1].map((courier) =>
    bookShipment(company, owner, order, { courier: courierOf(company, courier), confirm_duplicate: true }),
  );
  for (const [status = '', parcel] of scans.map((one) => one.split(' '))) {
    scanParcel(company, owner, parcels[Number(parcel)]?.awb_no ?? '', status);
  }
  expect(order.status_code).toBe(expected);
});

test.each([
  ['delivered', 'in_transit', 'delivered'],
  ['partial', 'delivered', 'partial'],
  ['pending_return', 'in_transit', 'pending_return'],
  ['delivered, pending_return', 'delivered', 'pending_return'],
  ['partial, pending_return', 'delivered', 'pending_return'],
  ['delivered, exchange', 'in_transit', 'exchange'],
  ['partial_return, rts', 'in_transit', 'shipped'],
  ['returned', 'cancelled', 'returned'],
  ['lost', 'delivered', 'delivered'],
])('after staff set %s and the courier reports %s, the status is %s', (entered, reported, expected) => {
  const order = orderIn('confirmed');
  const { awb_no } = bookShipment(company, owner, order, { courier: courierOf(company, 1) });
  scanParcel(company, owner, awb_no, 'picked');
  for (const status of entered.split(', ')) setStatus(company, order, status, { user: owner, via: 'test' });
  scanParcel(company, owner, awb_no, reported);
  expect(order.status_code).toBe(expected);
});

test('the next parcel doesn’t collect money that the courier has collected already', () => {
  const order = orderIn('confirmed');
  const send = () => bookShipment(company, owner, order, { courier: courierOf(company, 1) });
  const { awb_no, cod_amount } = send();
  expect(cod_amount).toBeGreaterThan(0);
  for (const status of ['picked', 'delivered']) scanParcel(company, owner, awb_no, status);
  setStatus(company, order, 'exchange', { user: owner, via: 'test' });
  expect(send().cod_amount).toBe(0);
});

test('only incomplete orders have a sub-bucket, and its changes are in the history', () => {
  const order = orderIn('incomplete');
  expect(order.incomplete_subbucket).toBe('IC_incoming_call');
  const into = (to_column_key: string, incomplete_subbucket: string | null) =>
    outcome(order, () =>
      moveOrder(
        company,
        owner,
        order,
        { to_workflow_code: 'raw', to_column_key, incomplete_subbucket },
        'board',
      ),
    );
  expect(into('incomplete', 'IC_nothing')).toBe('unknown_subbucket');
  expect(into('processing', 'IC_hold')).toBe('unknown_subbucket');
  expect(into('incomplete', 'IC_hold')).toBe('raw/incomplete incomplete');
  expect(order.incomplete_subbucket).toBe('IC_hold');
  into('processing', null);
  expect(order.incomplete_subbucket).toBeNull();
  expect(historyOf(order).map(({ to_code }) => to_code)).toEqual([
    'preorder',
    'incomplete',
    'incomplete',
    'preorder',
  ]);
});

test('status changes are rejected without permission, without a reason, or after the delivery', () => {
  const hold = orderIn('confirmed');
  const change = { via: 'api' };
  expect(outcome(hold, () => transitionOrder(company, agent, hold, 'hold', change))).toBe(
    'permission_denied',
  );
  expect(outcome(hold, () => transitionOrder(company, owner, hold, 'hold', change))).toBe('raw/hold hold');
  expect(outcome(hold, () => overrideStatus(company, owner, hold, 'rts', ' '))).toBe('missing_field');
  expect(outcome(hold, () => overrideStatus(company, owner, hold, 'delivered', 'urgent'))).toBe(
    'terminal_status',
  );
  expect(outcome(hold, () => overrideStatus(company, owner, hold, 'rts', 'urgent'))).toBe('approved/rts rts');
  const delivered = orderIn('delivered');
  expect(outcome(delivered, () => overrideStatus(company, owner, delivered, 'rts', 'x'))).toBe(
    'already_delivered',
  );
});

test.each(['hold', 'confirmed'])('an order that becomes %s leaves the recycle bin', (status) => {
  const order = orderIn('preorder');
  recycleOrder(company, order);
  transitionOrder(company, owner, order, status, { via: 'api' });
  expect(order.recycled).toBe(false);
});

test('only queued orders can be recycled or deleted, and orders of a closed month can’t change', () => {
  const [approved, queued] = [orderIn('confirmed'), orderIn('preorder')];
  const old = company.get(orders).get(1);
  expect(outcome(approved, () => recycleOrder(company, approved))).toBe('not_in_queue');
  expect(outcome(approved, () => deleteOrder(company, approved))).toBe('not_in_queue');
  expect(outcome(old, () => transitionOrder(company, owner, old, 'preorder', { via: 'api' }))).toBe(
    'books_closed',
  );
  const goods = { product_id: 1, variant_id: 3 };
  queued.items = queued.items.map((line) => ({ ...line, ...goods }));
  const promised = () => stockBook(company).shelf(goods, 1).reserved;
  const before = promised();
  setStatus(company, queued, 'confirmed', { user: owner, via: 'test' });
  expect(promised()).toBe(before + 1);
  setStatus(company, queued, 'preorder', { user: owner, via: 'test' });
  recycleOrder(company, queued);
  expect(outcome(queued, () => recycleOrder(company, queued))).toBe('already_recycled');
  const payment = recordPayment(
    company,
    { order_id: queued.id, gateway: 'bkash', amount: 500, txn_ref: '' },
    null,
  );
  deleteOrder(company, queued);
  expect(payment.order_id).toBeNull();
  expect(promised()).toBe(before);
  expect(company.get(orders).find(queued.id)).toBeUndefined();
  expect(company.get(orders).byPhone('+880 1899-999999')).not.toContain(queued);
});
