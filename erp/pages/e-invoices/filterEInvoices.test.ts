import { expect, test } from 'vitest';
import type { EInvoiceDocument } from '../../api/sales/einvoices';
import { filterEInvoices } from './filterEInvoices';

const DOCUMENTS = [
  { id: 1, invoice_id: 112, status: 'cleared', external_ref: null },
  { id: 2, invoice_id: 7, status: 'failed', external_ref: 'EIN-12a' },
  { id: 3, invoice_id: null, status: 'failed', external_ref: null },
] as EInvoiceDocument[];

test.each([
  ['', '', [1, 2, 3]],
  ['', ' 12 ', [1, 2]],
  ['', 'ein-12A', [2]],
  ['failed', '', [2, 3]],
  ['failed', '112', []],
])('filtering by status "%s" and search "%s" shows %j', (status, q, ids) => {
  expect(filterEInvoices(DOCUMENTS, { status, q }).map(({ id }) => id)).toEqual(ids);
});
