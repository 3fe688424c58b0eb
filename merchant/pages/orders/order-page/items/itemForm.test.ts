import { expect, test } from 'vitest';
import type { OrderItem } from '../../../../api/orders/orders';
import { type ItemForm, itemFormOf, NEW_ITEM, readItemForm } from './itemForm';

test.each<[string, Partial<ItemForm>, object]>([
  [
    'sends a variant',
    { product: 'v:4:9', qty: '2', unitPrice: '0.5' },
    { product_id: 4, variant_id: 9, qty: '2', unit_price: '0.5' },
  ],
  ['sends defaults for empty fields', { product: 'p:4', qty: '' }, { product_id: 4, qty: '1' }],
  [
    'sends a quantity of 0 as 1, but keeps a price of 0',
    { product: 'p:4', qty: '0', unitPrice: '0' },
    { product_id: 4, qty: '1', unit_price: '0' },
  ],
])('%s', (_name, form, line) => {
  expect(readItemForm({ ...NEW_ITEM, ...form })).toEqual(line);
});

test('an item without a product is invalid', () => {
  expect(readItemForm(NEW_ITEM)).toBeNull();
});

test('swapping a free item uses the catalogue price', () => {
  const line = { product_id: 4, variant_id: 9, qty: '3.000', unit_price: '0.0000' } as OrderItem;
  expect(itemFormOf(line)).toEqual({ product: 'v:4:9', qty: '3', unitPrice: '', reason: '' });
});
