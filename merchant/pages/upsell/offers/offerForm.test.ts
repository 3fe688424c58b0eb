import { expect, test } from 'vitest';
import { EMPTY_OFFER, isComplete, nextStatuses, numbersIn, offerOf } from './offerForm';

test('sends an offer with trimmed values, and defaults for blank fields', () => {
  const typed = { ...EMPTY_OFFER, code: ' tea ', name_bn: 'চা', product_id: '17' };
  expect(offerOf({ ...typed, qty: ' ' })).toEqual({
    code: 'tea',
    name_bn: 'চা',
    offer_type: 'checkout_bump',
    product_id: 17,
    variant_id: null,
    unit_price: null,
    qty: '1',
    targeting: {},
    wa_template_code: null,
    script_bn: null,
    status: 'draft',
  });
  expect(offerOf({ ...typed, trigger_products: '0, 5', min_subtotal: ' 500 ' }).targeting).toEqual({
    product_ids: [0, 5],
    min_subtotal: '500',
  });
  expect(isComplete(typed)).toBe(true);
  expect(isComplete({ ...typed, product_id: '17a' })).toBe(false);
  expect(isComplete({ ...typed, product_id: ' ' })).toBe(false);
  expect(isComplete({ ...typed, variant_id: '25a' })).toBe(false);
});

test('ignores everything but numbers in a list of ids', () => {
  expect(numbersIn('3, x, , ৭, #12')).toEqual([3, 7, 12]);
});

test.each([
  ['draft', ['live']],
  ['live', ['paused', 'draft']],
  ['paused', ['live', 'draft']],
  ['expired', ['live', 'draft']],
])('the next statuses of an offer that is %s', (status, next) => {
  expect(nextStatuses(status).map((one) => one.status)).toEqual(next);
});
