import { expect, test } from 'vitest';
import {
  findProductAndVariant,
  formatVariantAttrs,
  marginPercent,
  type Product,
  type ProductVariant,
  parseProductOptionValue,
  toProductOptions,
  unitSellPrice,
} from './products';

const variant = (id: number, attrs: Record<string, string>, sell_price: string | null, active = true) =>
  ({ id, sku: `TS-${id}`, attrs, sell_price, cost_price: null, active }) satisfies ProductVariant;
const product = (id: number, name_bn: string, variants: ProductVariant[]): Product => ({
  id,
  sku: `P-${id}`,
  name_bn,
  cost_price: '0',
  sell_price: '500',
  status: 'published',
  active: true,
  variants,
});

const SHIRT = product(1, 'টি-শার্ট', [
  variant(11, { size: 'M', color: 'red' }, '450'),
  variant(12, { size: '' }, null),
  variant(13, { size: 'L' }, '450', false),
]);
const MUG = product(2, 'মগ', [variant(21, {}, '90', false)]);

test('offers every active variant, and products without one', () => {
  expect(toProductOptions([SHIRT, MUG])).toEqual([
    { value: 'v:1:11', label: 'টি-শার্ট — M / red (TS-11) — 450' },
    { value: 'v:1:12', label: 'টি-শার্ট — TS-12 (TS-12) — 500' },
    { value: 'p:2', label: 'মগ (P-2) — 500' },
  ]);
  expect(findProductAndVariant([SHIRT, MUG], 'v:1:12')).toEqual({
    product: SHIRT,
    variant: SHIRT.variants?.[1],
  });
  expect([unitSellPrice(SHIRT, 11), unitSellPrice(SHIRT, 12), unitSellPrice(MUG)]).toEqual([
    '450',
    '500',
    '500',
  ]);
});

test.each([
  ['v:12:7', 12, 7],
  ['v:12:x', 12, null],
  ['p:12', 12, null],
  ['42', 42, null],
  ['abc', null, null],
  ['', null, null],
  [null, null, null],
])('the option %s names product %s and variant %s', (value, productId, variantId) => {
  expect(parseProductOptionValue(value)).toEqual({ productId, variantId });
});

test.each([
  [{ color: 'Red', size: 'L' }, 'L / Red'],
  [{ size: 'L', weight: '1 kg' }, 'L'],
  [{ weight: '1 kg', taste: 'mild' }, 'weight: 1 kg, taste: mild'],
  [{ size: '', color: '' }, 'size: , color: '],
  [{}, '—'],
])('names the variant %o', (attrs, name) => {
  expect(formatVariantAttrs(attrs as Record<string, string>)).toBe(name);
});

test.each([
  ['80', '100', '20.0'],
  ['120', '100', '-20.0'],
  ['', '50', '100.0'],
  ['80', '0', null],
  ['eighty', '100', null],
])('the margin of %s sold at %s is %s', (cost, sell, margin) => {
  expect(marginPercent(cost, sell)).toBe(margin);
});
