import type { EInvoiceDocument } from '../../api/sales/einvoices';

/** Filters by status, and by part of the reference or of the invoice number. */
export function filterEInvoices(
  documents: readonly EInvoiceDocument[],
  { status, q }: { status: string; q: string },
): EInvoiceDocument[] {
  const search = q.trim().toLowerCase();
  return documents.filter(
    (document) =>
      (!status || document.status === status) &&
      [document.external_ref ?? '', String(document.invoice_id ?? '')].some((text) =>
        text.toLowerCase().includes(search),
      ),
  );
}

/** Whether the tax authority hasn't decided on the document yet. */
export const isClearable = ({ status }: Pick<EInvoiceDocument, 'status'>): boolean =>
  status !== 'cleared' && status !== 'rejected';
