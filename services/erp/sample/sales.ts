import { addDays, type Day } from '../../../common/values/days';
import type { Store } from '../../core/store';
import { withTax } from '../documents';
import { type EInvoice, einvoices } from '../einvoices';
import { invoices } from '../invoices';
import { taka } from '../money';
import { parties } from '../parties';
import { quotes } from '../quotes';

/** Sample quotes that are still open, and e-invoices in every status. */
export function addSalesDocuments(books: Store, last: Day): void {
  const customers = [...books.get(parties).values()].filter(({ roles }) => roles.includes('customer'));
  for (const [index, { id: party_id }] of customers.slice(0, 3).entries()) {
    const id = books.next('quote');
    const line = {
      description: 'Gift boxes with honey',
      qty: (index + 2) * 20_000,
      unit_price: taka(560),
      tax_code_id: null,
    };
    books.get(quotes).push({
      id,
      doc_no: `QT-${String(id).padStart(4, '0')}`,
      party_id,
      quote_date: addDays(last, -4 * (index + 1)),
      memo: '',
      status: 'issued',
      lines: withTax(books, [line]),
      converted_invoice_id: null,
    });
  }

  const posted = books.get(invoices).filter(({ status }) => status === 'posted');
  for (const [index, { id: invoice_id, doc_no }] of posted.slice(-STATES.length).entries()) {
    const [status, error_message] = STATES[index] ?? ['generated', null];
    books.get(einvoices).push({
      id: (books.platform ?? books).next('e-invoice'),
      invoice_id,
      status,
      format: 'ubl-2.1',
      adapter: 'sandbox',
      external_ref: status === 'cleared' ? `EIN-${doc_no}` : null,
      storage_key: status === 'failed' ? null : `e-invoices/${doc_no}.xml`,
      error_message,
    });
  }
}

const STATES: [EInvoice['status'], error: string | null][] = [
  ['generated', null],
  ['cleared', null],
  ['cleared', null],
  ['rejected', 'The BIN of the buyer is missing.'],
  ['failed', 'The tax system did not answer.'],
];
