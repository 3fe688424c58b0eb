import { expect, test } from 'vitest';
import type { Invoice } from '../../../api/sales/invoices';
import { safeAddress } from '../../../shared/safeAddress';
import { invoiceActions } from './invoiceActions';

test.each([
  ['standard', 'draft', '0.0000', 'post void'],
  ['standard', 'posted', '0.0000', 'void send payment-link e-invoice'],
  ['standard', 'posted', '0.0001', 'send payment-link e-invoice'],
  ['standard', 'void', '0.0000', ''],
  ['credit_note', 'draft', '0.0000', 'post void'],
  ['credit_note', 'posted', '0.0000', 'void send'],
  ['pro_forma', 'draft', '0.0000', 'void issue convert'],
  ['pro_forma', 'issued', '0.0000', 'void convert send'],
  ['pro_forma', 'void', '0.0000', ''],
] as [Invoice['doc_type'], Invoice['status'], string, string][])(
  'a %s that is %s with %s paid offers: %4$s',
  (doc_type, status, amount_paid, offered) => {
    expect(invoiceActions({ doc_type, status, amount_paid }).join(' ')).toBe(offered);
  },
);

test('a payment link can open a website or a wallet app, but never a script', () => {
  const addresses = [
    'https://pay.example/1',
    'bkash://pay?to=017',
    'javascript:alert(1)',
    ' JavaScript:x',
    'pay',
  ];
  expect(addresses.map(safeAddress)).toEqual([addresses[0], addresses[1], undefined, undefined, undefined]);
});
