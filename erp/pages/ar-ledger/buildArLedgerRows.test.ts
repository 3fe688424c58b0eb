import { expect, test } from 'vitest';
import type { ArStatement } from '../../api/sales/collecting';
import { buildArLedgerRows } from './buildArLedgerRows';

const invoice = (invoice_id: number, invoice_date: string, grand_total: string, doc_type = 'standard') =>
  ({ invoice_id, doc_no: null, invoice_date, grand_total, doc_type }) as ArStatement['invoices'][number];
const payment = (receipt_id: number, receipt_date: string, amount: string) =>
  ({ receipt_id, receipt_date, amount }) as ArStatement['payments'][number];
const rows = (invoices: ArStatement['invoices'], payments: ArStatement['payments'] = []) =>
  buildArLedgerRows({ invoices, payments, open_balance: '' }).map(({ key, balance }) => `${key} ${balance}`);

test('calculates the running balance by date, whatever the order of the rows', () => {
  expect(
    rows(
      [
        invoice(3, '2026-01-10', '50.0000'),
        invoice(1, '2026-01-01', '100.0000'),
        invoice(4, '2026-01-11', '50.0001', 'credit_note'),
      ],
      [payment(8, '2026-01-05', '100.0000')],
    ),
  ).toEqual(['inv-1 100.0000', 'pay-8 0.0000', 'inv-3 50.0000', 'inv-4 -0.0001']);
});

test('lists invoices before payments of the same day, and the parts of a receipt together', () => {
  const day = '2026-01-01';
  expect(
    rows(
      [invoice(9, day, '0.1000'), invoice(10, day, '0.2000')],
      [payment(2, day, '0.1000'), payment(2, day, '0.2000')],
    ),
  ).toEqual(['inv-10 0.2000', 'inv-9 0.3000', 'pay-2 0.2000', 'pay-2 0.0000']);
});
