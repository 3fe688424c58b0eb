import type { EInvoiceDocument } from '../../api/sales/einvoices';

/** By status, and by a part of the reference or of the invoice's number. */
export function documentsOnShow(
  documents: readonly EInvoiceDocument[],
  { status, q }: { status: string; q: string },
): EInvoiceDocument[] {
  const wanted = q.trim().toLowerCase();
  return documents.filter(
    (document) =>
      (!status || document.status === status) &&
      [document.external_ref ?? '', String(document.invoice_id ?? '')].some((text) =>
        text.toLowerCase().includes(wanted),
      ),
  );
}

/** What the tax authority has not decided on. */
export const isClearable = ({ status }: Pick<EInvoiceDocument, 'status'>): boolean =>
  status !== 'cleared' && status !== 'rejected';
