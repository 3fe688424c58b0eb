import { queryOptions } from '@tanstack/react-query';
import { newestOf, newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, ifStatus, RECEIVABLES_QUERY_KEYS, withCompanyId } from '../company';
import type { DocumentLine, NewDocumentLine } from '../documentLines';
import { getFile } from '../files';
import { get, post } from '../request';

export const INVOICE_DOC_TYPES = ['standard', 'credit_note', 'pro_forma'] as const;
export type InvoiceDocType = (typeof INVOICE_DOC_TYPES)[number];
/** `issued` is only for pro-forma invoices, which are never posted. */
export type InvoiceStatus = 'draft' | 'issued' | 'posted' | 'void';

export interface InvoicePaymentLink {
  id: number;
  wallet: 'bkash' | 'nagad' | 'manual';
  merchant_number: string | null;
  amount: string;
  reference: string | null;
  deep_link: string;
}

export interface Invoice {
  id: number;
  /** Null while it is a draft. */
  doc_no: string | null;
  doc_type: InvoiceDocType;
  status: InvoiceStatus;
  party_id: number;
  project_id: number | null;
  invoice_date: string;
  due_date: string | null;
  memo: string;
  lines: DocumentLine[];
  net_total: string;
  tax_total: string;
  grand_total: string;
  amount_paid: string;
  amount_due: string;
  recognition_method: 'point_in_time' | 'straight_line';
  recognition_start: string | null;
  recognition_end: string | null;
  payment_links: InvoicePaymentLink[];
  /** The credit notes that reverse it. */
  reversal_invoices: { id: number; doc_no: string | null; journal_entry_id: number | null }[];
}

export const listInvoices = () => get<Invoice[]>(`/invoices/${companyQueryString()}`);
export const getInvoice = (id: number) => get<Invoice>(`/invoices/${id}${companyQueryString()}`);
/** Returns the file, for opening it in a tab or saving it. */
export const downloadInvoicePdf = (id: number) =>
  getFile(`/invoices/${id}/pdf${companyQueryString()}`, { fallbackName: `invoice-${id}.pdf` });

export const invoiceQueries = {
  list: () => queryOptions({ queryKey: ['invoices'], queryFn: listInvoices }),
  detail: (id: number) => queryOptions({ queryKey: ['invoice', id], queryFn: () => getInvoice(id) }),
};

interface RecognitionFields {
  recognition_method?: 'straight_line';
  recognition_start?: string;
  recognition_end?: string;
}
export interface NewInvoice extends RecognitionFields {
  party_id: number;
  invoice_date: string;
  due_date?: string | null;
  doc_type: InvoiceDocType;
  payment_terms_days?: number | null;
  memo: string;
  /** The invoice that a credit note corrects. */
  origin_invoice_id?: number | null;
  project_id?: number | null;
  currency_code?: 'BDT';
  /** Posts the invoice immediately; a pro-forma is never posted. */
  post?: boolean;
  lines: NewDocumentLine[];
}

/** Set if the customer now exceeds the credit limit; the invoice is posted anyway. */
export interface CreditWarning {
  credit_limit: string;
  current_exposure: string;
  proposed_exposure: string;
}

export interface SentInvoice {
  /** The link to open when sending by WhatsApp. */
  share_url?: string;
  note?: string;
  status?: string;
  recipient?: string | null;
  error_message?: string | null;
}
export const isWhatsAppShare = (sent: SentInvoice): sent is SentInvoice & { share_url: string } =>
  Boolean(sent.share_url);

export const touchedByInvoice = () => [
  ['invoices'],
  ['invoice'],
  ['quotes'],
  ['rev-schedules'],
  ...RECEIVABLES_QUERY_KEYS,
];
const path = (id: number, action: string) => `/invoices/${id}/${action}${companyQueryString()}`;

export const invoiceChanges = {
  createInvoice: defineChange({
    send: ({ post: isPosted, ...invoice }: NewInvoice) =>
      post<{ id: number }>(
        '/invoices/',
        withCompanyId({
          ...invoice,
          ...(isPosted !== undefined && { post: isPosted && invoice.doc_type !== 'pro_forma' }),
        }),
      ),
    invalidates: touchedByInvoice,
    retry: newIn(listInvoices, containsValues),
  }),
  postInvoice: defineChange({
    send: (id: number) => post<{ credit_warning: CreditWarning | null }>(path(id, 'post')),
    invalidates: touchedByInvoice,
    retry: async (id) => ifStatus(await getInvoice(id), 'posted') && { credit_warning: null },
  }),
  voidInvoice: defineChange({
    send: (id: number): Promise<unknown> => post(path(id, 'void')),
    invalidates: touchedByInvoice,
    retry: async (id) => ifStatus(await getInvoice(id), 'void'),
  }),
  /** Issues a pro-forma, which assigns its number. */
  issueInvoice: defineChange({
    send: (id: number): Promise<unknown> => post(path(id, 'issue')),
    invalidates: touchedByInvoice,
    retry: async (id) => ifStatus(await getInvoice(id), 'issued'),
  }),
  convertProforma: defineChange({
    send: ({ id, post: isPosted = false }: { id: number; post?: boolean }) =>
      post<{ id: number }>(path(id, 'convert-proforma'), withCompanyId({ post: isPosted })),
    invalidates: touchedByInvoice,
    retry: {
      before: async () => newestOf(await listInvoices()),
      async find({ id }, newest) {
        const { party_id, lines } = await getInvoice(id);
        const expected = { doc_type: 'standard', party_id, lines };
        return (await listInvoices()).find(
          (invoice) => invoice.id > newest && containsValues(invoice, expected),
        );
      },
    },
  }),
  sendInvoice: defineChange({
    send: ({
      id,
      attach_pdf = true,
      ...message
    }: {
      id: number;
      channel: 'email' | 'whatsapp';
      to_email: string | null;
      phone: string | null;
      attach_pdf?: boolean;
    }) => post<SentInvoice>(path(id, 'send'), { ...message, attach_pdf }),
    // Refetched because a request may fail when another user has voided the invoice.
    invalidates: ({ id }) => [['invoice', id]],
    retry: 'unsure',
  }),
  createPaymentLink: defineChange({
    send: ({
      id,
      ...link
    }: {
      id: number;
      wallet: InvoicePaymentLink['wallet'];
      merchant_number: string | null;
      amount: string | null;
    }): Promise<unknown> => post(path(id, 'payment-links'), link),
    invalidates: ({ id }) => [['invoice', id], ['invoices']],
    retry: newIn(
      async ({ id }) => (await getInvoice(id)).payment_links,
      (link, { id: _, ...sent }) => containsValues(link, sent),
    ),
  }),
};

/** Only set for straight-line recognition; for all other invoices the service uses its default. */
export function invoiceRecognitionFields(
  docType: InvoiceDocType,
  {
    recognition_method: method,
    recognition_start = '',
    recognition_end = '',
  }: { recognition_method: string; recognition_start?: string | null; recognition_end?: string | null },
): RecognitionFields {
  const [start, end] = [recognition_start?.trim(), recognition_end?.trim()];
  if (docType !== 'standard' || method !== 'straight_line' || !start || !end) return {};
  return { recognition_method: 'straight_line', recognition_start: start, recognition_end: end };
}
