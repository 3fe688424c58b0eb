import type { TFunction } from 'i18next';
import { expect, test } from 'vitest';
import type { Invoice } from '../../../../api/sales/invoices';
import { filterInvoices } from './filterInvoices';
import { daysLate, invoiceAgingStatus } from './invoiceAging';

const TODAY = '2026-03-31';

test.each([
  ['2026-04-02', 0, 'current', 'brand'],
  ['2026-03-31', 0, 'current', 'brand'],
  ['2026-03-30', 1, 'warning', 'ocean'],
  ['2026-03-01', 30, 'warning', 'ocean'],
  ['2026-02-28', 31, 'danger', 'orange'],
  ['2026-01-30', 60, 'danger', 'orange'],
  ['2026-01-29', 61, 'danger', 'orange.7'],
  ['2025-12-31', 90, 'danger', 'orange.7'],
  ['2025-12-30', 91, 'critical', 'red'],
])('an invoice due on %s is %i days late', (day, days, bucket, color) => {
  const say = ((key: string) => key) as unknown as TFunction<'erp'>;
  const owed = { doc_type: 'standard', status: 'posted', amount_due: '0.0100' } as const;
  const invoice = { ...owed, invoice_date: day, due_date: null };
  expect(daysLate(invoice, TODAY)).toBe(days);
  expect(invoiceAgingStatus(days, say)).toMatchObject({ days, bucket, color });
});

test('sorts by days overdue, and keeps the order of invoices that are equally late', () => {
  const rows = [
    { id: 1, doc_type: 'standard', invoice_date: '2026-03-01', due_date: '2026-03-19' },
    // Without a due date, the invoice date counts.
    { id: 2, doc_type: 'credit_note', invoice_date: '2026-02-19', due_date: null },
    { id: 3, doc_type: 'standard', invoice_date: '2026-03-01', due_date: '2026-03-19' },
    { id: 4, doc_type: 'credit_note', invoice_date: '2026-03-01', due_date: '2026-03-31' },
  ] as Invoice[];
  const ids = (doc_type: string, view: string) =>
    filterInvoices(rows, { doc_type, view }, TODAY).map(({ id }) => id);
  expect(ids('', 'all')).toEqual([2, 1, 3, 4]);
  expect(ids('', 'overdue')).toEqual([2, 1, 3]);
  expect(ids('credit_note', 'overdue')).toEqual([2]);
  expect(ids('pro_forma', 'all')).toEqual([]);
});

test('paid and voided invoices are not overdue', () => {
  const due = { invoice_date: '2026-01-01', due_date: null };
  const rows = [
    { ...due, id: 1, status: 'posted', amount_due: '0.0000' },
    { ...due, id: 2, status: 'void', amount_due: '90.0000' },
    { ...due, id: 3, status: 'draft', amount_due: '0.0000' },
    { ...due, id: 4, status: 'posted', amount_due: '-50.0000', doc_type: 'credit_note' },
    { ...due, id: 5, status: 'posted', amount_due: '0.5000' },
    { ...due, id: 6, status: 'posted', amount_due: '-50.0000', doc_type: 'standard' },
  ] as Invoice[];
  const ids = (view: string) => filterInvoices(rows, { doc_type: '', view }, TODAY).map(({ id }) => id);
  expect(ids('all')).toEqual([3, 4, 5, 1, 2, 6]);
  expect(ids('overdue')).toEqual([3, 4, 5]);
});
