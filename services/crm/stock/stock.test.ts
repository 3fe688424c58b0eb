import { beforeEach, expect, test } from 'vitest';
import { Store } from '../../core/store';
import { termsOf } from '../figures/figures';
import { setStatus } from '../orders/changes';
import { addItems } from '../orders/orderEdits';
import { placeCustomerOrder } from '../orders/ordering';
import type { Order } from '../orders/orders';
import { inspectReturnedItem, returnOf, startReturn } from '../orders/returns';
import { statuses } from '../orders/statuses';
import { addVariant, createProduct, productOf } from './products';
import { stockRows } from './stock';
import { countStock, receiveGoods, setLotTracking, stockedItemOf, transferStock } from './stockChanges';
import { kits } from './stockItems';
import { stockBook, trackOrders } from './stockOrders';
import { warehouses } from './stockSettings';

/** The second company's clay pots, without variants or lots and with hardly any orders. */
const POT = { product_id: 3, variant_id: 0 };
const BAG = { product_id: 2, variant_id: 0 };

let company: Store;
beforeEach(() => {
  company = new Store().company(2);
  // Restarts the tracking, so that the sample orders don't count.
  trackOrders(company, 'off');
  trackOrders(company, 'warn');
  for (const item of [POT, BAG]) {
    countStock(company, stockBook(company), item, { counted: 0 }, 'Fresh start');
  }
});

const pots = (warehouse = 1) => stockBook(company).shelf(POT, warehouse);
const potCost = () => stockBook(company).unitCost(pots());
const by = { user: null, via: 'test' };

function order(product_id: number, qty: number): Order {
  const buyer = { name: 'Nila', phone: '01711999888', address: 'Road 2' };
  return placeCustomerOrder(company, buyer, [{ product_id, qty }], { source: 'WEB' });
}

test('a sale keeps the cost that its goods had at the time of the order', () => {
  const bowl = createProduct(company, { sku: 'BOWL', name_bn: 'বাটি', sell_price: '300' });
  const sell = () => order(bowl.id, 2);
  const costOf = (sale: Order) => termsOf(company, sale).cogs;
  const early = sell();
  // The catalogue has no cost for the bowl, but the purchase does.
  receiveGoods(company, [{ product_id: bowl.id, qty: 10, unit_cost: 120 }]);
  const next = sell();
  bowl.cost_price = '150';
  const last = sell();
  bowl.cost_price = '200';
  expect([early, next, last].map(costOf)).toEqual([400, 240, 300]);
});

test('a new product has no stock, also when the sample stock is created after it', () => {
  const samples = new Store().company(1);
  const { id } = createProduct(samples, { sku: 'BOWL', name_bn: 'বাটি' });
  const rows = stockRows(samples);
  expect(rows.filter(({ product_id }) => product_id === id)).toMatchObject([
    { on_hand: 0, never_stocked: true },
  ]);
  expect(rows.find(({ product_id }) => product_id === 5)?.on_hand).toBeGreaterThan(0);
});

test('stock is valued at the average cost, or first in, first out', () => {
  receiveGoods(company, [{ ...POT, qty: 10, unit_cost: 100 }]);
  receiveGoods(company, [{ ...POT, qty: 30, unit_cost: 200 }]);
  expect(potCost()).toBe(175);
  // The existing stock becomes a single layer at the current average cost.
  stockBook(company).setCosting('fifo');
  receiveGoods(company, [{ ...POT, qty: 10, unit_cost: 300 }]);
  countStock(company, stockBook(company), POT, { counted: 5 }, 'Broken');
  expect(stockBook(company).moves.at(-1)).toMatchObject({ type: 'adjust_minus', qty: -45 });
  expect(potCost()).toBe(300);
});

test('confirming an order reserves stock, shipping removes it, and a return adds it again', () => {
  receiveGoods(company, [{ ...POT, qty: 10, unit_cost: 100 }]);
  const one = order(3, 4);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 10, reserved: 0 });
  setStatus(company, one, 'confirmed', by);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 10, reserved: 4 });
  // A custom status keeps the reservation.
  company.get(statuses).push({ code: 'packing', label_bn: 'প্যাকিং', label_en: '', category: 'fulfilment' });
  setStatus(company, one, 'packing', by);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 10, reserved: 4 });
  expect(() => transferStock(company, stockBook(company), POT, 7, [1, 1], null)).toThrow('must differ');
  setStatus(company, one, 'shipped', by);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 6, reserved: 0 });

  const back = startReturn(company, one, { user_id: 1 }, { reason_code: 'damaged', courier_charge: '0' });
  const line = { order_item_id: one.items[0]?.id ?? 0, qty_received: '3', condition: 'good' as const };
  inspectReturnedItem(company, returnOf(company, back.id), { user_id: 1 }, { ...line, restock: true });
  setStatus(company, one, 'returned', by);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 9, reserved: 0 });
});

test('goods inspected after the courier reported the return are added to the stock once', () => {
  receiveGoods(company, [{ ...POT, qty: 10, unit_cost: 100 }]);
  const one = order(3, 4);
  setStatus(company, one, 'confirmed', by);
  setStatus(company, one, 'shipped', by);
  const back = startReturn(company, one, { user_id: 1 }, { reason_code: 'other', courier_charge: '0' });
  setStatus(company, one, 'returned', by);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 10 });
  const line = { order_item_id: one.items[0]?.id ?? 0, condition: 'good' as const, restock: true };
  inspectReturnedItem(company, returnOf(company, back.id), { user_id: 1 }, { ...line, qty_received: '3' });
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 9 });
  // The same order is shipped again.
  setStatus(company, one, 'confirmed', by);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 9, reserved: 4 });
  setStatus(company, one, 'shipped', by);
  expect(stockBook(company) && pots()).toMatchObject({ on_hand: 5, reserved: 0 });
});

test('the stock stays correct when an order is edited, returned or shipped again', () => {
  receiveGoods(company, [{ ...POT, qty: 20, unit_cost: 100 }]);
  const left = () => stockBook(company) && pots().on_hand;
  const one = order(3, 4);
  setStatus(company, one, 'confirmed', by);
  expect(left()).toBe(20);
  addItems(company, one, [{ product_id: 3, qty: 2 }], { user_id: 1 });
  setStatus(company, one, 'shipped', by);
  expect(left()).toBe(14);
  const unpackAll = () => {
    for (const { id, qty } of one.items) {
      const back = startReturn(company, one, { user_id: 1 }, { reason_code: 'other', courier_charge: '0' });
      const line = {
        order_item_id: id,
        condition: 'good' as const,
        restock: true,
        qty_received: String(qty),
      };
      inspectReturnedItem(company, returnOf(company, back.id), { user_id: 1 }, line);
    }
    return left();
  };
  expect(unpackAll()).toBe(20);
  for (const status of ['confirmed', 'shipped']) setStatus(company, one, status, by);
  expect(left()).toBe(14);
  for (const status of ['shift_again', 'confirmed']) setStatus(company, one, status, by);
  addItems(company, one, [{ product_id: 3, qty: 1 }], { user_id: 1 });
  setStatus(company, one, 'shipped', by);
  expect(left()).toBe(13);
  expect(unpackAll()).toBe(20);
});

test('a kit reserves its parts, and can’t be confirmed without them if stock is enforced', () => {
  receiveGoods(company, [{ ...BAG, qty: 1, unit_cost: 50 }]);
  company.get(kits).push({ ...BAG, components: [{ ...POT, qty: 3 }] });
  expect(stockRows(company).find(({ product_id }) => product_id === 2)).toMatchObject({ on_hand: 1 });
  expect(() => receiveGoods(company, [{ ...BAG, qty: 1, unit_cost: 1 }])).toThrow('this item is a kit');
  receiveGoods(company, [{ ...POT, qty: 5, unit_cost: 100 }]);
  trackOrders(company, 'enforce');
  const two = order(2, 2);
  expect(() => setStatus(company, two, 'confirmed', by)).toThrow('(POT-CLY): 6 ordered, 5 left.');
  expect(two.status_code).toBe('preorder');
  setStatus(company, order(2, 1), 'confirmed', by);
  expect(stockBook(company) && pots().reserved).toBe(3);
  trackOrders(company, 'off');
  expect(pots().reserved).toBe(0);
  setStatus(company, two, 'confirmed', by);
  expect(stockBook(company) && pots().reserved).toBe(0);
});

test('the lot that expires first is shipped first', () => {
  receiveGoods(company, [{ ...POT, qty: 2, unit_cost: 100 }]);
  setLotTracking(company, POT, true);
  expect(() => receiveGoods(company, [{ ...POT, qty: 5, unit_cost: 100 }])).toThrow(
    'a lot number is required',
  );
  const goods = { ...POT, qty: 5, unit_cost: 100 };
  receiveGoods(company, [
    { ...goods, lot_no: 'LATE', expiry_date: '2031-01-01' },
    { ...goods, lot_no: 'SOON', expiry_date: '2030-01-01' },
  ]);
  const one = order(3, 7);
  setStatus(company, one, 'shipped', by);
  const lots = () =>
    stockBook(company)
      .lotsByExpiry(pots())
      .map(({ lot, on_hand }) => `${lot.lot_no} ${on_hand}`);
  expect(lots()).toEqual(['SOON 0', 'LATE 3', 'OPENING 2']);
  setStatus(company, one, 'rto', by);
  expect(lots()).toEqual(['SOON 5', 'LATE 5', 'OPENING 2']);
  expect(() => setLotTracking(company, POT, false)).toThrow('lots still hold stock');
});

test('returned goods go back into the lots that they came from', () => {
  setLotTracking(company, POT, true);
  const goods = { ...POT, qty: 5, unit_cost: 100 };
  receiveGoods(company, [
    { ...goods, lot_no: 'SOON', expiry_date: '2030-01-01' },
    { ...goods, lot_no: 'LATE', expiry_date: '2031-01-01' },
  ]);
  const one = order(3, 7);
  setStatus(company, one, 'shipped', by);
  const line = { order_item_id: one.items[0]?.id ?? 0, condition: 'good' as const, restock: true };
  const unpack = (qty_received: string) => {
    const back = startReturn(company, one, { user_id: 1 }, { reason_code: 'other', courier_charge: '0' });
    inspectReturnedItem(company, returnOf(company, back.id), { user_id: 1 }, { ...line, qty_received });
    return stockBook(company)
      .lotsByExpiry(pots())
      .map(({ on_hand }) => on_hand);
  };
  expect([unpack('4'), unpack('3')]).toEqual([
    [4, 3],
    [5, 5],
  ]);
});

test('a lot moved to another warehouse is counted there', () => {
  company.get(warehouses).push({ id: 2, code: 'SHOP', name_bn: 'Shop', is_default: false, active: true });
  setLotTracking(company, POT, true);
  receiveGoods(company, [{ ...POT, qty: 9, unit_cost: 100, lot_no: 'L1' }]);
  transferStock(company, stockBook(company), POT, 4, [1, 2], null);
  const [moved] = stockBook(company).lotsByExpiry(pots(2));
  countStock(company, stockBook(company), POT, { counted: 3, lot_id: moved?.lot.id }, 'Broken');
  expect([pots(1).on_hand, pots(2).on_hand]).toEqual([5, 3]);
});

test('stock from before a product had variants stays listed until it is counted as 0', () => {
  receiveGoods(company, [{ ...POT, qty: 5, unit_cost: 100 }]);
  addVariant(company, productOf(company, 3), {
    sku: 'POT-BIG',
    attrs: { size: 'big' },
    cost_price: null,
    sell_price: null,
  });
  const rows = () => stockRows(company).filter(({ product_id }) => product_id === 3);
  expect(rows().map(({ on_hand }) => on_hand)).toEqual([0, 5]);
  countStock(company, stockBook(company), stockedItemOf(company, POT), { counted: 0 }, 'Sorted by size');
  expect(rows().map(({ on_hand }) => on_hand)).toEqual([0]);
  expect(() => stockedItemOf(company, POT)).toThrow('this product has variants');
});

test('an order can’t be confirmed without choosing a variant', () => {
  const quilt = order(1, 1);
  expect(() => setStatus(company, quilt, 'confirmed', by)).toThrow('Choose a variant');
});

test('a delivery with an invalid line adds nothing to the stock', () => {
  const before = stockRows(company);
  const list = [
    { ...POT, qty: 5, unit_cost: 100 },
    { ...POT, qty: 0, unit_cost: 100 },
  ];
  expect(() => receiveGoods(company, list)).toThrow('qty must be > 0');
  expect(stockRows(company)).toEqual(before);
});
