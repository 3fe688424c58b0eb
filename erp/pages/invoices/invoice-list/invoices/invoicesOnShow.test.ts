import type { TFunction } from 'i18next';
import { expect, test } from 'vitest';
import type { Invoice } from '../../../../api/sales/invoices';
import { daysLate, invoiceAgingStatus } from './invoiceAging';
import { invoicesOnShow } from './invoicesOnShow';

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
])('what was due on %s is %i days late', (day, days, bucket, color) => {
  const say = ((key: string) => key) as unknown as TFunction<'erp'>;
  expect(daysLate(day, TODAY)).toBe(days);
  expect(invoiceAgingStatus(days, say)).toMatchObject({ days, bucket, color });
});

test('the latest come first, and what is equally late in the order in which it came', () => {
  const rows = [
    { id: 1, doc_type: 'standard', invoice_date: '2026-03-01', due_date: '2026-03-19' },
    // Without a due day the day of the invoice counts, and one that is paid is late like any other.
    { id: 2, doc_type: 'credit_note', invoice_date: '2026-02-19', due_date: null, status: 'void' },
    { id: 3, doc_type: 'standard', invoice_date: '2026-03-01', due_date: '2026-03-19' },
    { id: 4, doc_type: 'credit_note', invoice_date: '2026-03-01', due_date: '2026-03-31' },
  ] as Invoice[];
  const ids = (doc_type: string, view: string) =>
    invoicesOnShow(rows, { doc_type, view }, TODAY).map(({ id }) => id);
  expect(ids('', 'all')).toEqual([2, 1, 3, 4]);
  expect(ids('', 'overdue')).toEqual([2, 1, 3]);
  expect(ids('credit_note', 'overdue')).toEqual([2]);
  expect(ids('pro_forma', 'all')).toEqual([]);
});
