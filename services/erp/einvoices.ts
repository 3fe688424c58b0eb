import { Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import type { Invoice } from './invoices';

/** An invoice in the format of the tax authority's system. */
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

export const einvoices = table((): EInvoice[] => []);

/** Generates the file of an invoice, replacing a failed or rejected one. */
export function generateEInvoice(books: Store, { id: invoice_id, doc_no }: Invoice): EInvoice {
  const all = books.get(einvoices);
  const existing = all.find((one) => one.invoice_id === invoice_id);
  if (existing?.status === 'cleared') throw new Refusal(409, 'The tax system has this invoice already.');
  const generated = {
    status: 'generated',
    storage_key: `e-invoices/${doc_no}.xml`,
    error_message: null,
  } as const;
  if (existing) return Object.assign(existing, generated);
  const document: EInvoice = {
    id: (books.platform ?? books).next('e-invoice'),
    invoice_id,
    format: 'ubl-2.1',
    adapter: 'sandbox',
    external_ref: null,
    ...generated,
  };
  all.push(document);
  return document;
}

/** Submits a file to the tax system. `forceReject` simulates a rejection. */
export function clearEInvoice(document: EInvoice, forceReject: boolean): EInvoice {
  if (document.status === 'cleared' || document.status === 'rejected') {
    throw new Refusal(409, 'The tax system has decided on this document already.');
  }
  return Object.assign(
    document,
    forceReject
      ? { status: 'rejected', error_message: 'Rejected by the tax system.' }
      : { status: 'cleared', external_ref: `EIN-${document.id}`, error_message: null },
  );
}
