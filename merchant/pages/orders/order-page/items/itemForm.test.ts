import { expect, test } from 'vitest';
import type { OrderItem } from '../../../../api/orders/orders';
import { type ItemForm, itemFormOf, NEW_ITEM, readItemForm } from './itemForm';

test.each<[string, Partial<ItemForm>, object]>([
  [
    'a variant',
    { product: 'v:4:9', qty: '2', unitPrice: '0.5' },
    { product_id: 4, variant_id: 9, qty: '2', unit_price: '0.5' },
  ],
  ['emptied fields', { product: 'p:4', qty: '' }, { product_id: 4, qty: '1' }],
  [
    'nothing ordered, given away',
    { product: 'p:4', qty: '0', unitPrice: '0' },
    { product_id: 4, qty: '1', unit_price: '0' },
  ],
])('%s', (_name, form, line) => {
  expect(readItemForm({ ...NEW_ITEM, ...form })).toEqual(line);
});

test('a line needs a product', () => {
  expect(readItemForm(NEW_ITEM)).toBeNull();
});

test('a free line is swapped at the price of the catalogue', () => {
  const line = { product_id: 4, variant_id: 9, qty: '3.000', unit_price: '0.0000' } as OrderItem;
  expect(itemFormOf(line)).toEqual({ product: 'v:4:9', qty: '3', unitPrice: '', reason: '' });
});
