import { expect, test } from 'vitest';
import type { ColumnMapping, ImportPreviewRow, ImportProfile } from '../../api/sales/smartImport';
import {
  countOf,
  mapColumn,
  mappingConfidencePercent,
  mappingSummary,
  originalValue,
  resultFigures,
  stepOfJob,
  suggestProfile,
} from './importRules';

const profile = (id: number, headers: string[], is_default = false): ImportProfile => ({
  id,
  name: String(id),
  is_default,
  mappings: headers.map((source_header) => ({ source_header, target_field: 'phone' })),
});

test('suggests a saved mapping if the file has half of its columns, otherwise the default', () => {
  const profiles = [profile(1, ['Phone', 'a', 'b']), profile(2, ['phone no', 'x']), profile(3, [], true)];
  expect(suggestProfile(profiles, ['Phone-No'])?.id).toBe(2);
  expect(suggestProfile(profiles, ['Phone'])?.id).toBe(3);
  expect(suggestProfile(profiles.slice(0, 2), ['Phone'])).toBeUndefined();
  expect(suggestProfile([profile(4, ['Customer Phone', 'order_date'])], ['Order.Date'])?.id).toBe(4);
});

test('accepts confidence as a fraction or a percentage', () => {
  const percents = [
    { confidence: 0.934 },
    { confidence: 87 },
    { confidence: 1 },
    { confidence_percent: 49.6 },
    {},
  ];
  expect(percents.map((each) => mappingConfidencePercent({ target_field: 'phone', ...each }))).toEqual([
    93, 87, 100, 50, 0,
  ]);
});

test('a manual mapping replaces the suggested one', () => {
  const columns: ColumnMapping[] = [
    { source_header: 'Tel', target_field: 'phone', status: 'review_required', requires_review: true },
    { source_header: 'No', target_field: '__ignore__', status: 'ignored' },
  ];
  const chosen = mapColumn(columns, 'Tel', 'order_ref');
  expect(chosen[0]).toMatchObject({ target_field: 'order_ref', status: 'manual', confidence_percent: 100 });
  expect(chosen[1]).toBe(columns[1]);
  expect(mappingSummary(columns)).toEqual({ total: 2, auto: 0, review: 1, ignored: 1, notMapped: 0 });
  expect(mappingSummary(mapColumn(columns, 'Tel', null)).notMapped).toBe(1);
});

test.each([
  // The mapped column, regardless of its header; otherwise one with a header similar to the field.
  ['phone', { মোবাইল: '017' }, '017'],
  ['full_name', { 'Full Name': 'Rahim' }, 'Rahim'],
  ['product_sku', { Name: 'x', 'SKU of the  product': 7 }, '7'],
  ['qty', { QTY: 3 }, '3'],
  ['qty', { Quantity: 3 }, ''],
])('finds the original value of %s in the row %j', (field, raw_data: Record<string, unknown>, value) => {
  const row: ImportPreviewRow = {
    row_number: 2,
    status: 'valid',
    raw_data,
    normalized_data: {},
    problems: [],
  };
  const mapping = [{ source_header: 'মোবাইল', target_field: 'phone', status: 'manual' }];
  expect(originalValue(row, mapping, field)).toBe(value);
});

test('an import opened from the history continues at its current step and shows its results', () => {
  const steps = [
    'uploaded',
    'mapped',
    'validated',
    'processing',
    'completed_with_errors',
    'cancelled',
    'new',
  ];
  expect(steps.map((status) => stepOfJob({ status }))).toEqual([
    'analyze',
    'mapping',
    'review',
    'progress',
    'result',
    'result',
    'mapping',
  ]);
  const result = { status: 'completed', created_orders: 0 };
  const figures = resultFigures({ result, counts: { imported: 12, skipped: '3' } });
  expect(figures.map(({ value }) => value)).toEqual([0, 0, 0, 3, 0, 0]);

  const counts = { total_rows: 0, detected_rows: '40', duplicate: 'many' };
  expect([countOf(counts, 'total_rows', 'detected_rows'), countOf(counts, 'duplicate')]).toEqual([40, 0]);
});
