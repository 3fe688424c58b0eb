import { expect, test } from 'vitest';
import { Store } from '../../core/store';
import { members } from '../../people';
import { termsOf } from '../figures/figures';
import { contacts } from '../sales/contacts';
import { productOf } from '../stock/products';
import { setStatus } from './changes';
import { addItems, removeItem, setPricing, swapItem } from './orderEdits';
import { placeOrder } from './ordering';
import { linkPayment, paymentMatch, paymentOf, paymentsOf, recordPayment, refund } from './payments';
import { inspectReturnedItem, returnOf, startReturn } from './returns';

const company = new Store().company(1);
const [owner] = company.get(members);
if (!owner) throw new Error('The sample company has no staff');

/** Two honeycombs at 950, and a delivery charge of 60. */
function newOrder(status = 'preorder') {
  const order = placeOrder(company, {
    contact_id: 1,
    receiver: {
      name: 'Test',
      phone: '01899999998',
      address: 'Road 1',
      place: company.get(contacts).get(1).place,
    },
    items: [{ product_id: 5, qty: 2 }],
    source: 'CALL',
    status_code: 'preorder',
    delivery_charge: 60,
  });
  if (status !== 'preorder') setStatus(company, order, status, { user: null, via: 'test' });
  return order;
}

const pay = (order_id: number, amount: number, txn_ref = '') =>
  recordPayment(company, { order_id, gateway: 'bkash', amount, txn_ref }, txn_ref || null);

test.each([
  [[], 'unpaid', '1960.00', '0.00'],
  [[500, 0.1, 0.2], 'under', '1459.70', '0.00'],
  [[1000, 960], 'exact', '0.00', '0.00'],
  [[2000], 'over', '0.00', '40.00'],
])('after payments of %j an order is %s', (amounts, match_status, remaining, overpayment) => {
  const order = newOrder();
  for (const amount of amounts) pay(order.id, amount);
  expect(paymentMatch(order)).toMatchObject({ match_status, remaining, overpayment });
});

test('only payments through a gateway cost its fee', () => {
  const order = newOrder();
  pay(order.id, 200);
  recordPayment(company, { order_id: order.id, gateway: 'cash', amount: 1000, txn_ref: '' }, null);
  expect(termsOf(company, order).gateway_fee).toBe(3);
});

test('a transaction reference counts for one payment only', () => {
  const order = newOrder();
  const first = pay(order.id, 500, 'TX1');
  expect(pay(order.id, 500, 'TX1')).toBe(first);
  expect(() => pay(order.id, 700, 'TX1')).toThrow('was used for another payment');
  expect(paymentsOf(company, order.id)).toHaveLength(1);
  expect(order.advance_paid).toBe(500);
});

test('a payment without an order can be linked once, and refunds can’t exceed its amount', () => {
  const order = newOrder();
  const loose = paymentsOf(company).find(({ order_id }) => order_id === null);
  const payment = paymentOf(company, loose?.id ?? 0);
  linkPayment(company, payment, order);
  expect(() => linkPayment(company, payment, newOrder())).toThrow('belongs to order');
  refund(company, payment, payment.amount - 100);
  expect(order.advance_paid).toBe(100);
  expect(() => refund(company, payment, 100.01)).toThrow('Only 100.00');
});

test('items and prices can change the order total until the order is shipped', () => {
  const order = newOrder();
  const total = () => paymentMatch(order).order_total;
  addItems(company, order, [{ product_id: 1, variant_id: 1, qty: 1 }], owner);
  expect(total()).toBe('2310.00');
  const added = order.items[1]?.id ?? 0;
  swapItem(company, order, added, { product_id: 1, variant_id: 2, qty: 1, unit_price: 600 });
  expect(order.items[1]).toMatchObject({ id: added, is_price_override: true, cross_sell_qty: 1 });
  expect(total()).toBe('2560.00');
  setPricing(order, 1900.01, 60);
  expect(() => removeItem(order, added)).toThrow('higher than the price');
  setPricing(order, 0, 60);
  removeItem(order, added);
  expect(() => removeItem(order, order.items[0]?.id ?? 0)).toThrow('at least one item');
  expect(() => setPricing(order, 1900.01, 60)).toThrow('higher than the price');
  setPricing(order, 1900, 60);
  expect(total()).toBe('60.00');
  setStatus(company, order, 'shipped', { user: null, via: 'test' });
  expect(() => setPricing(order, 0, 0)).toThrow('can no longer be changed');
});

test('returned goods are restocked at their cost, also without a cost in the catalogue', () => {
  const order = newOrder('delivered');
  const flax = productOf(company, 14);
  flax.cost_price = '0';
  order.items = order.items.flatMap((one) => [one, { ...one, id: 1, product_id: flax.id }]);
  const charge = { reason_code: 'damaged', courier_charge: '60.0000' };
  const one = startReturn(company, order, owner, charge);
  expect(() => startReturn(company, order, owner, charge)).toThrow('under way already');
  const line = (index: number) => ({
    order_item_id: order.items[index]?.id ?? 0,
    qty_received: '1.0000',
    condition: 'good' as const,
    restock: true,
  });
  expect(inspectReturnedItem(company, returnOf(company, one.id), owner, line(1))).toMatchObject({
    stock_move_id: expect.any(Number),
    unit_cost: '0.00',
    return: { status: 'inspected' },
  });
  expect(order.status_code).toBe('partial_return');

  const other = newOrder('shipped');
  const whole = startReturn(company, other, owner, charge);
  const line2 = { ...line(0), order_item_id: other.items[0]?.id ?? 0, qty_received: '2' };
  expect(() => inspectReturnedItem(company, whole, owner, { ...line2, qty_received: '3' })).toThrow(
    'Only 2 of',
  );
  expect(inspectReturnedItem(company, whole, owner, line2)).toMatchObject({ unit_cost: '589.00' });
  expect(other.status_code).toBe('returned');
});

test('lost and damaged goods keep their cost, and only damaged ones add a return charge', () => {
  const cost = 589;
  const lost = newOrder('lost');
  expect(termsOf(company, lost)).toMatchObject({ sale: 0, cogs: 2 * cost, rto: 0 });
  const order = newOrder('delivered');
  const one = startReturn(company, order, owner, { reason_code: 'damaged', courier_charge: '60' });
  const order_item_id = order.items[0]?.id ?? 0;
  inspectReturnedItem(company, one, owner, {
    order_item_id,
    qty_received: '2',
    condition: 'damaged',
    restock: false,
  });
  expect(termsOf(company, order)).toMatchObject({ sale: 0, cogs: 2 * cost, rto: 60 });
});

test('a partial return keeps the rest as sold, and no item can be returned twice', () => {
  const order = newOrder();
  setPricing(order, 1000, 60);
  setStatus(company, order, 'delivered', { user: null, via: 'test' });
  const start = () => startReturn(company, order, owner, { reason_code: 'other', courier_charge: '45' });
  const takeBack = (one: ReturnType<typeof start>, qty_received: string) => {
    const order_item_id = order.items[0]?.id ?? 0;
    inspectReturnedItem(company, one, owner, {
      order_item_id,
      qty_received,
      condition: 'good',
      restock: true,
    });
    const { sale, rto } = termsOf(company, order);
    return [order.status_code, sale, rto];
  };
  expect(takeBack(start(), '1')).toEqual(['partial_return', 950 - 500 + 60, 45]);
  const second = start();
  expect(() => takeBack(second, '2')).toThrow('Only 1 of');
  expect(takeBack(second, '1')).toEqual(['returned', 0, 90]);
  expect(start).toThrow('has come back already');
  expect(order.status_code).toBe('returned');

  // The customer wants it after all.
  for (const status of ['confirmed', 'delivered'])
    setStatus(company, order, status, { user: null, via: 'test' });
  expect(termsOf(company, order)).toMatchObject({ sale: 960, rto: 90 });
});
