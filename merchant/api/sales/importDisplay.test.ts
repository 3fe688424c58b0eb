import { expect, test } from 'vitest';
import {
  confidenceColor,
  countValue,
  formatFileSize,
  importJobStatusColor,
  mappingConfidencePercent,
  mappingStatusColor,
  profileMatchScore,
  rawValueForField,
} from './importDisplay';
import type { ColumnMapping } from './smartImport';

const mapping = (more: Partial<ColumnMapping>): ColumnMapping => ({
  source_header: 'Phone',
  target_field: 'phone',
  status: 'manual',
  ...more,
});

test('confidence comes as a fraction, a percentage or a band', () => {
  const percents = [
    { confidence: 0.934 },
    { confidence: 87 },
    { confidence: 1 },
    { confidence_percent: 49.6 },
    {},
  ];
  expect(percents.map((each) => mappingConfidencePercent(mapping(each)))).toEqual([93, 87, 100, 50, 0]);
  expect([confidenceColor('low', 93), confidenceColor('very_high', 93), confidenceColor(undefined)]).toEqual([
    'teal',
    'green',
    'gray',
  ]);
});

test('a mapping to look at is orange, unless the service was sure', () => {
  const color = (status: string, requires_review = false) =>
    mappingStatusColor(mapping({ status, requires_review }));
  expect([color('auto_matched', true), color('manual', true), color('manual'), color('ignored')]).toEqual([
    'teal',
    'orange',
    'brand',
    'gray',
  ]);
  expect(importJobStatusColor('completed_with_errors')).toBe('teal');
});

test('a saved mapping fits headers however they are written', () => {
  const mappings = ['Customer Phone', 'order_date'].map((source_header) => mapping({ source_header }));
  const score = (...headers: string[]) => profileMatchScore({ id: 1, name: '', mappings }, headers);
  expect([score('customer-phone', 'Order Date', 'x'), score('Order.Date'), score()]).toEqual([1, 0.5, 0]);
});

test.each([
  ['product_sku', { 'Product SKU': 'A1' }, 'A1'],
  ['product_sku', { Name: 'x', 'SKU of the  product': 7 }, '7'],
  ['qty', { QTY: 3 }, '3'],
  ['qty', { Quantity: 3 }, ''],
])('%s is read from %j', (field, raw_data, value) => {
  const row = { row_number: 1, status: 'valid', raw_data, normalized_data: {}, problems: [] };
  expect(rawValueForField(row, field)).toBe(value);
});

test('sizes and counts', () => {
  expect([900, 1536, 1048576].map(formatFileSize)).toEqual(['900 B', '1.5 KB', '1.00 MB']);
  const counts = { valid: 3, error: '4', duplicate: 'many' };
  expect(['valid', 'error', 'duplicate', 'none'].map((key) => countValue(counts, key))).toEqual([3, 4, 0, 0]);
});
