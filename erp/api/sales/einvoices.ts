import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { companyQueryString, getList } from '../company';
import { post } from '../request';

/** Electronic invoices in the format of the tax authority. */
export interface EInvoiceDocument {
  id: number;
  invoice_id: number;
  status: 'draft' | 'generated' | 'cleared' | 'rejected' | 'failed';
  format: string;
  adapter: string;
  external_ref: string | null;
  storage_key: string | null;
  error_message: string | null;
}
export const EINVOICE_STATUS_OPTIONS = [
  { value: '', label: 'All' },
  { value: 'draft', label: 'Draft' },
  { value: 'generated', label: 'Generated' },
  { value: 'cleared', label: 'Cleared' },
  { value: 'rejected', label: 'Rejected' },
  { value: 'failed', label: 'Failed' },
] as const;
export const listEinvoiceDocuments = () => getList<EInvoiceDocument>(`/ein/documents${companyQueryString()}`);

export const einvoiceQueries = {
  list: () => queryOptions({ queryKey: ['ein-documents'], queryFn: listEinvoiceDocuments }),
};

export const einvoiceChanges = {
  generateEinvoice: defineChange({
    send: (invoiceId: number) => post<EInvoiceDocument>(`/ein/invoices/${invoiceId}/generate`),
    invalidates: () => [['ein-documents']],
    retry: async (invoiceId) =>
      (await listEinvoiceDocuments()).find(
        ({ invoice_id, status }) =>
          invoice_id === invoiceId && (status === 'generated' || status === 'cleared'),
      ),
  }),
  clearEinvoiceDocument: defineChange({
    send: ({ id, force_reject = false }: { id: number; force_reject?: boolean }): Promise<unknown> =>
      post(`/ein/documents/${id}/clear`, { force_reject }),
    invalidates: () => [['ein-documents']],
    retry: async ({ id }) =>
      (await listEinvoiceDocuments()).find(
        (one) => one.id === id && (one.status === 'cleared' || one.status === 'rejected'),
      ),
  }),
};
