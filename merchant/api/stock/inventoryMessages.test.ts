import { expect, test } from 'vitest';
import { ApiError } from '../../../common/office/calls/ApiError';
import { i18n } from '../../frame/i18n';
import {
  localizedName,
  translateInventoryError,
  translateInventoryMessage,
  warehouseDisplayName,
} from './inventoryMessages';

test.each([
  [' qty must be > 0 ', 'Quantity must be greater than 0.'],
  ['lot_required: a lot number is required for this item', 'A lot number is required for this item.'],
  ['line 3: qty must be > 0', 'Line 3: Quantity must be greater than 0.'],
  ['line 3: line 4: no such thing', 'Line 3: Line 4: no such thing'],
  ['only 120.50 is due to this supplier', 'Only 120.50 is due to this supplier.'],
  ['only 1,200 is due to this supplier', 'only 1,200 is due to this supplier'],
  ['only 4 available in Main (Dhaka)', 'Only 4 available in Main (Dhaka).'],
  ['2 row(s) have problems', '2 row(s) have problems.'],
  ['Qty must be > 0', 'Qty must be > 0'],
  ['constructor', 'constructor'],
])('translates "%s" to "%s"', (message, text) => {
  expect(translateInventoryMessage(i18n.t, message)).toBe(text);
  expect(translateInventoryError(i18n.t, new ApiError(400, { error: { message } }, ''))).toBe(text);
});

test('shows the general message for an error that the service has not explained', () => {
  expect(translateInventoryError(i18n.t, new TypeError('Failed to fetch'))).toMatch(/cannot be reached/);
  expect(translateInventoryError(i18n.t, new TypeError('lot not found'))).toMatch(/^Something went wrong/);
});

test('shows names in the current language, or in the other one if it is missing', () => {
  expect(localizedName('bn-BD', 'মধু', 'Honey')).toBe('মধু');
  expect(localizedName('ar', 'মধু', 'Honey')).toBe('Honey');
  expect(localizedName('en', 'মধু', ' ')).toBe('মধু');
  expect(localizedName('bn', null, undefined)).toBe('');
  expect(warehouseDisplayName(i18n.t, 'মূল গুদাম ')).toBe('Main warehouse');
  expect(warehouseDisplayName(i18n.t, 'Uttara')).toBe('Uttara');
});
