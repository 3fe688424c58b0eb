import type { TFunction } from 'i18next';
import { expect, test } from 'vitest';
import type { Invoice } from '../../../../api/sales/invoices';
import { checkReceipt, NEW_RECEIPT, openInvoices, receiptFields } from './receiptForm';

const TYPED = { ...NEW_RECEIPT, party_id: 5, receipt_date: '2026-03-01', total_amount: '800' };

test.each([
  ['one invoice', { invoice_id: 7, apply_amount: '500' }, [{ invoice_id: 7, amount: '500.0000' }], false],
  ['open invoices when no amount is given', { invoice_id: 7 }, undefined, true],
  ['open invoices when none is selected', {}, undefined, true],
  ['no invoice when automatic matching is off', { auto_match: false }, undefined, false],
])('a receipt is applied to %s', (_, typed, applications, auto_match) => {
  const sent = receiptFields({ ...TYPED, ...typed });
  expect([sent.applications, sent.auto_match]).toEqual([applications, auto_match]);
});

test('rejects invalid amounts instead of dropping them', () => {
  const errors = (typed: Partial<typeof TYPED>) =>
    Object.entries(
      checkReceipt({ ...TYPED, ...typed }, ((key: string) => key) as unknown as TFunction<'erp'>),
    )
      .filter(([, error]) => error)
      .map(([name]) => name);
  expect(errors({})).toEqual([]);
  expect(errors({ invoice_id: 7, apply_amount: '.5', write_off_amount: '.5' })).toEqual([
    'apply_amount',
    'write_off_amount',
  ]);
  // A lone decimal point counts as empty.
  expect(errors({ write_off_amount: '.' })).toEqual([]);
  expect(receiptFields({ ...TYPED, write_off_amount: '.' }).write_off_amount).toBeNull();
  expect(receiptFields({ ...TYPED, write_off_amount: '0.5' }).write_off_amount).toBe('0.5000');
});

test('only posted invoices with something due can be settled', () => {
  const invoice = { status: 'posted', doc_type: 'standard', amount_due: '10.0000', party_id: 5 };
  const rows = [
    { ...invoice, id: 1 },
    { ...invoice, id: 2, party_id: 6 },
    { ...invoice, id: 3, status: 'draft' },
    { ...invoice, id: 4, status: 'void' },
    { ...invoice, id: 5, doc_type: 'credit_note' },
    { ...invoice, id: 6, amount_due: '0.0000' },
  ] as Invoice[];
  expect(openInvoices(rows, null).map(({ id }) => id)).toEqual([1, 2]);
  expect(openInvoices(rows, 5).map(({ id }) => id)).toEqual([1]);
});
