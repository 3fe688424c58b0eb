import { expect, test } from 'vitest';
import { conditionText, evaluatePrintCondition, parseCondition } from './conditions';
import {
  extractBindings,
  itemFieldValue,
  type PrintContext,
  resolveBinding,
  substitutePlaceholders,
} from './fields';
import { SAMPLE_ORDER, SAMPLE_PREVIEW_CONTEXT } from './sampleOrder';
import { DEFAULT_PRINT_SETTINGS, mergeTemplateBranding } from './settings';
import { applyTextCase, formatItemLine } from './texts';

const order = {
  ...SAMPLE_ORDER,
  placed_at: '2026-03-05T10:00:00+06:00',
  customer_name: null,
  source: 'Facebook',
  tags: ['vip', 'gift'],
  confirm_rate: 87,
  order_note: 'Cost is {order.id} and $& more',
};
const context: PrintContext = {
  ...SAMPLE_PREVIEW_CONTEXT,
  order,
  customFields: { gift: true, sizes: ['S', 'M'], weight: '12.5 kg' },
};
const withoutOrder: PrintContext = { settings: DEFAULT_PRINT_SETTINGS };

test.each([
  ['order.date', '৫/৩/২০২৬', '—'],
  ['order.item_count', '2', '0'],
  ['order.items_summary', 'পাঞ্জাবি (সাদা) ×1, T-shirt ×2', ''],
  ['order.total_qty', '3', '0'],
  ['order.tags', 'vip, gift', ''],
  ['order.confirm_rate', '87%', ''],
  ['customer.name', 'মোঃ সাইফুল ইসলাম', ''],
  ['shipping.address', 'বাড়ি ২২, রোড ৭, মিরপুর-১০, ঢাকা', ''],
  ['courier.awb', 'SF-99223311', ''],
  ['courier.cod_amount', '0.00', '0.00'],
  ['payment.grand_total', '1460.00', '0.00'],
  ['payment.due', '1260.00', ''],
  ['payment.status', 'Due', ''],
  ['custom.gift', 'true', ''],
  ['custom.sizes', 'S,M', ''],
  ['custom.constructor', '', ''],
  ['items.name', '', ''],
  ['nobody.knows', '', ''],
])('the field %s prints "%s", and "%s" without an order', (key, text, without) => {
  expect([resolveBinding(key, context), resolveBinding(key, withoutOrder)]).toEqual([text, without]);
});

test.each([
  ['Total: {payment.grand_total} ৳', 'Total: 1460.00 ৳'],
  ['{who.knows} {order.serial_no}', '{who.knows} 42'],
  ['{ order.id } {order.id', '{ order.id } {order.id'],
  // Braces within a value are not placeholders.
  ['{order.note}!', 'Cost is {order.id} and $& more!'],
])('"%s" prints "%s"', (text, printed) => {
  expect(substitutePlaceholders(text, context)).toBe(printed);
});

test('lists the placeholders of a text, including repeated ones', () => {
  expect(extractBindings('{a.b} {c} {a.b} { d }')).toEqual(['a.b', 'c', 'a.b']);
});

test.each([
  ['', true],
  ['order.note', true],
  ['order.note empty', false],
  ['shipping.note nonempty', false],
  ['payment.due = 1260', true],
  ['order.source = facebook', true],
  ['order.source != Facebook', false],
  ['order.source contains FACE', true],
  ['order.source !contains shop', true],
  ['order.source =', false],
  ['shipping.note =', true],
  ['payment.due > 100', true],
  ['payment.due <= 100', false],
  ['payment.due < 1,500', true],
  ['payment.due > ১,৫০০', false],
  ['customer.phone = ০১৭১২০০০০০০', true],
  ['order.source > 100', false],
  ['order.source < 100', false],
  ['custom.weight >= 12.5', true],
  ['who.knows nonempty', false],
  // Malformed conditions are true.
  ['payment.due<100', true],
  ['order.source ~ x', true],
  ['= x', true],
])('the condition "%s" is %s', (condition, expected) => {
  expect(evaluatePrintCondition(condition, context)).toBe(expected);
});

test.each([
  ['order.note', { key: 'order.note', op: 'nonempty', value: '' }],
  ['order.note empty', { key: 'order.note', op: 'empty', value: '' }],
  ['order.source contains my shop', { key: 'order.source', op: 'contains', value: 'my shop' }],
])('parses the condition "%s" and writes it back unchanged', (text, condition) => {
  expect(parseCondition(text)).toEqual(condition);
  expect(conditionText(condition.key, condition.op, condition.value)).toBe(text);
});

test('an item line shows the weight once, and row numbers start at 1', () => {
  const item = { product_name: 'Honey 500 G', weight: '500 g', qty: '0' };
  expect(formatItemLine(item)).toBe('Honey 500 G ×1');
  expect(formatItemLine({ ...item, product_name: 'Honey', qty: '2.000' })).toBe('Honey (500 g) ×2');
  const [line] = SAMPLE_ORDER.items ?? [];
  expect(line && [itemFieldValue(line, 36, 'items.index'), itemFieldValue(line, 0, 'x')]).toEqual(['37', '']);
});

test('title case capitalizes words in scripts that have capitals', () => {
  expect(applyTextCase('fresh HONEY মধু', 'title')).toBe('Fresh HONEY মধু');
});

test('an empty business detail of a template replaces the default, a missing one does not', () => {
  const settings = { ...DEFAULT_PRINT_SETTINGS, businessName: 'Shop', businessPhone: '017' };
  const show = { ...settings.show, prices: false };
  const template = { sizeKey: 'a4', logoUrl: null, fieldSelection: { qrCode: false } };
  expect(mergeTemplateBranding({ ...settings, show }, { ...template, style: { businessPhone: '' } })).toEqual(
    {
      ...settings,
      businessPhone: '',
      show: { ...settings.show, qrCode: false },
    },
  );
});
