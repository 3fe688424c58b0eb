import { expect, test } from 'vitest';
import { invoiceFields, NEW_INVOICE } from './invoiceForm';

const spread = {
  ...NEW_INVOICE,
  unit_price: '500',
  recognition_method: 'straight_line',
  recognition_start: '2026-01-01',
  recognition_end: '2026-12-31',
};
const { recognition_method, recognition_start, recognition_end } = spread;

test.each([
  ['an invoice spread over a year', spread, { recognition_method, recognition_start, recognition_end }],
  ['an invoice recognized at once', { ...spread, recognition_method: 'point_in_time' }, {}],
  ['a credit note', { ...spread, doc_type: 'credit_note' as const }, {}],
  ['a pro-forma', { ...spread, doc_type: 'pro_forma' as const }, {}],
])('sends recognition dates only for revenue that is spread: %s', (_, values, dates) => {
  const sent = Object.entries(invoiceFields(values, []));
  expect(Object.fromEntries(sent.filter(([name]) => name.startsWith('recognition')))).toEqual(dates);
});
