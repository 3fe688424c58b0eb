import { expect, test } from 'vitest';
import { confidenceColor, formatFileSize, importJobStatusColor, mappingStatusColor } from './importDisplay';

test('the colour of a column follows the higher of its two confidence values', () => {
  const colors = [confidenceColor('low', 93), confidenceColor('very_high', 93), confidenceColor(undefined)];
  expect(colors).toEqual(['teal', 'green', 'gray']);
});

test('a mapping that needs review is orange, unless it was matched automatically', () => {
  const color = (status: string, requires_review = false) =>
    mappingStatusColor({ source_header: 'Phone', target_field: 'phone', status, requires_review });
  expect([color('auto_matched', true), color('manual', true), color('manual'), color('ignored')]).toEqual([
    'teal',
    'orange',
    'brand',
    'gray',
  ]);
  expect(importJobStatusColor('completed_with_errors')).toBe('teal');
});

test('formats file sizes', () => {
  expect([900, 1536, 1048576].map(formatFileSize)).toEqual(['900 B', '1.5 KB', '1.00 MB']);
});
