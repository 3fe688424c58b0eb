import { expect, test } from 'vitest';
import type { PriorOrder } from '../../api/orders/orders';
import { groupPriorOrders } from './groupPriorOrders';

const order = (status_code: string, status_label_bn: string, status_label_en = '') =>
  ({ status_code, status_label_bn, status_label_en }) as PriorOrder;

const ORDERS = [
  order('cancelled', 'বাতিল', 'Cancelled'),
  order('delivered', 'ডেলিভার্ড'),
  order('delivered', 'অন্য নাম', 'Another name'),
  order('lost', ''),
];

test.each([
  ['en', ['1 Cancelled', '2 ডেলিভার্ড', '1 lost']],
  ['bn', ['1 বাতিল', '2 ডেলিভার্ড', '1 lost']],
])('groups earlier orders by status, with labels in %s', (language, groups) => {
  expect(groupPriorOrders(ORDERS, language).map(({ count, label }) => `${count} ${label}`)).toEqual(groups);
});
