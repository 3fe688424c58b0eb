import { table } from '../core/store';
import { invoices } from './invoices';

/** Invoices in the form that the tax authority's system takes. */
export interface EInvoice {
  id: number;
  invoice_id: number;
  status: 'draft' | 'generated' | 'cleared' | 'rejected' | 'failed';
  format: string;
  adapter: string;
  external_ref: string | null;
  storage_key: string | null;
  error_message: string | null;
}

const STATES: EInvoice['status'][] = ['generated', 'cleared', 'cleared', 'rejected', 'failed'];

export const einvoices = table((books): EInvoice[] =>
  books
    .get(invoices)
    .filter(({ status }) => status === 'posted')
    .slice(-STATES.length)
    .map(({ id: invoice_id, doc_no }, index) => {
      const status = STATES[index] ?? 'generated';
      return {
        id: books.next('e-invoice'),
        invoice_id,
        status,
        format: 'ubl-2.1',
        adapter: 'sandbox',
        external_ref: status === 'cleared' ? `EIN-${doc_no}` : null,
        storage_key: status === 'failed' ? null : `e-invoices/${doc_no}.xml`,
        error_message:
          status === 'failed'
            ? 'The tax system did not answer.'
            : status === 'rejected'
              ? 'The BIN of the buyer is missing.'
              : null,
      };
    }),
);
