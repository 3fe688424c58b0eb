import { queryOptions } from '@tanstack/react-query';
import { holds } from '../../common/holds';
import { defineChange } from '../../common/office/calls/defineChange';
import { whenSet } from '../../common/office/calls/query';
import { newestOf, newIn } from '../../common/sendOnce';
import {
  BOOKS,
  type DateRange,
  forCompany,
  getList,
  ifNow,
  inCompany,
  isAbout,
  rangeParameters,
} from './company';
import { getFile } from './files';
import { get, post } from './request';

/** Sales on account: invoices, quotes and receipts, what is owed, and what is done about it. */

export const INVOICE_DOC_TYPES = ['standard', 'credit_note', 'pro_forma'] as const;
export type InvoiceDocType = (typeof INVOICE_DOC_TYPES)[number];
/** `issued` is a pro-forma that has been sent. */
export type InvoiceStatus = 'draft' | 'issued' | 'posted' | 'void';

export interface DocumentLine {
  line_no: number;
  description: string;
  qty: string;
  unit_price: string;
  tax_code_id: number | null;
  net_amount: string;
  tax_amount: string;
  gross_amount: string;
}
export interface NewDocumentLine {
  description: string;
  qty?: string;
  unit_price: string;
  tax_code_id: number | null;
}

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
  /** Empty while it is a draft. */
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
  /** The credit notes that take it back. */
  reversal_invoices: { id: number; doc_no: string | null; journal_entry_id: number | null }[];
}

export interface Quote {
  id: number;
  doc_no: string;
  party_id: number;
  quote_date: string;
  status: string;
  grand_total: string;
  converted_invoice_id: number | null;
}

export interface ArReceipt {
  id: number;
  doc_no: string;
  party_id: number;
  receipt_date: string;
  total_amount: string;
  on_account_amount: string;
  write_off_amount: string;
  status: 'posted' | 'void';
}

export interface Aging {
  /** The names of the buckets, in order. */
  buckets: string[];
  bucket_totals: Record<string, string>;
  parties: { party_id: number; party_name: string; buckets: Record<string, string>; total: string }[];
  grand_total: string;
}

export interface ArStatement {
  invoices: {
    invoice_id: number;
    doc_no: string | null;
    doc_type: InvoiceDocType;
    invoice_date: string;
    grand_total: string;
    amount_due: string;
  }[];
  /** A receipt for several invoices stands here once for each. */
  payments: {
    receipt_id: number;
    invoice_id: number | null;
    receipt_date: string;
    amount: string;
    reference?: string;
  }[];
  open_balance: string;
}

export interface DunningItem {
  invoice_id: number;
  doc_no: string;
  party_name: string;
  party_email: string | null;
  due_date: string;
  days_overdue: number;
  amount_due: string;
}
export interface ReminderRule {
  id: number;
  level: number;
  trigger_days: number;
  channel: string;
  active: boolean;
}

export const listInvoices = () => get<Invoice[]>(`/invoices/${inCompany()}`);
export const getInvoice = (id: number) => get<Invoice>(`/invoices/${id}${inCompany()}`);
/** To open in a tab and to save. */
export const downloadInvoicePdf = (id: number) =>
  getFile(`/invoices/${id}/pdf${inCompany()}`, { fallbackName: `invoice-${id}.pdf` });
export const listQuotes = () => get<Quote[]>(`/invoices/quotes${inCompany()}`);
export const listReceipts = () => get<ArReceipt[]>(`/ar/receipts${inCompany()}`);
export const getArAging = (asOf?: string) =>
  get<Aging & { ar_control_balance: string | null }>(`/ar/aging${inCompany({ as_of: whenSet(asOf) })}`);
export const getArStatement = (partyId: number, range: DateRange = {}) =>
  get<ArStatement>(`/ar/statements${inCompany({ party_id: String(partyId), ...rangeParameters(range) })}`);
export const getDunning = (asOf?: string) =>
  get<{ items: DunningItem[]; count: number }>(`/ar/dunning${inCompany({ as_of: whenSet(asOf) })}`);
export const listReminderRules = () => getList<ReminderRule>(`/ar/reminders/rules${inCompany()}`);

export const receivableQueries = {
  invoices: () => queryOptions({ queryKey: ['invoices'], queryFn: listInvoices }),
  invoice: (id: number) => queryOptions({ queryKey: ['invoice', id], queryFn: () => getInvoice(id) }),
  quotes: () => queryOptions({ queryKey: ['quotes'], queryFn: listQuotes }),
  receipts: () => queryOptions({ queryKey: ['ar-receipts'], queryFn: listReceipts }),
  aging: (asOf = '') => queryOptions({ queryKey: ['ar-aging', asOf], queryFn: () => getArAging(asOf) }),
  statement: (partyId: number, range: DateRange = {}) =>
    queryOptions({
      queryKey: ['ar-statement', partyId, range],
      queryFn: () => getArStatement(partyId, range),
    }),
  dunning: (asOf = '') => queryOptions({ queryKey: ['ar-dunning', asOf], queryFn: () => getDunning(asOf) }),
  reminderRules: () => queryOptions({ queryKey: ['ar-reminder-rules'], queryFn: listReminderRules }),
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
  /** What a credit note corrects. */
  origin_invoice_id?: number | null;
  project_id?: number | null;
  currency_code?: 'BDT';
  /** Enters it into the books at once; a pro-forma never is. */
  post?: boolean;
  lines: NewDocumentLine[];
}

export interface NewReceipt {
  party_id: number;
  receipt_date: string;
  total_amount: string;
  cash_account_id: number | null;
  applications?: { invoice_id: number; amount: string }[];
  auto_match?: boolean;
  allow_on_account?: boolean;
  write_off_amount?: string | null;
  reference: string | null;
  memo: string;
}

/** Set when the customer now owes more than is allowed; the invoice is posted all the same. */
export interface CreditWarning {
  credit_limit: string;
  current_exposure: string;
  proposed_exposure: string;
}

export interface SentInvoice {
  /** To open, when it goes by WhatsApp. */
  share_url?: string;
  note?: string;
  status?: string;
  recipient?: string | null;
  error_message?: string | null;
}
export const isWhatsAppShare = (sent: SentInvoice): sent is SentInvoice & { share_url: string } =>
  Boolean(sent.share_url);

const DUES = [['ar-aging'], ['ar-statement'], ['ar-dunning'], ...BOOKS];
const touchedByInvoice = () => [['invoices'], ['invoice'], ['quotes'], ['rev-schedules'], ...DUES];
const touchedByReceipt = () => [['ar-receipts'], ['invoices'], ['invoice'], ...DUES];
const path = (id: number, action: string) => `/invoices/${id}/${action}${inCompany()}`;

export const receivableChanges = {
  createInvoice: defineChange({
    send: ({ post: isPosted, ...invoice }: NewInvoice) =>
      post<{ id: number }>(
        '/invoices/',
        forCompany({
          ...invoice,
          ...(isPosted !== undefined && { post: isPosted && invoice.doc_type !== 'pro_forma' }),
        }),
      ),
    touches: touchedByInvoice,
    again: newIn(listInvoices, holds),
  }),
  postInvoice: defineChange({
    send: (id: number) => post<{ credit_warning: CreditWarning | null }>(path(id, 'post')),
    touches: touchedByInvoice,
    again: async (id) => ifNow(await getInvoice(id), 'posted') && { credit_warning: null },
  }),
  voidInvoice: defineChange({
    send: (id: number): Promise<unknown> => post(path(id, 'void')),
    touches: touchedByInvoice,
    again: async (id) => ifNow(await getInvoice(id), 'void'),
  }),
  /** Sends a pro-forma its number. */
  issueInvoice: defineChange({
    send: (id: number): Promise<unknown> => post(path(id, 'issue')),
    touches: touchedByInvoice,
    again: async (id) => ifNow(await getInvoice(id), 'issued'),
  }),
  convertProforma: defineChange({
    send: ({ id, post: isPosted = false }: { id: number; post?: boolean }) =>
      post<{ id: number }>(path(id, 'convert-proforma'), forCompany({ post: isPosted })),
    touches: touchedByInvoice,
    again: {
      before: async () => newestOf(await listInvoices()),
      async find({ id }, newest) {
        const { party_id, lines } = await getInvoice(id);
        const wanted = { doc_type: 'standard', party_id, lines };
        return (await listInvoices()).find((invoice) => invoice.id > newest && holds(invoice, wanted));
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
    touches: () => [],
    again: 'unsure',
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
    touches: ({ id }) => [['invoice', id], ['invoices']],
    again: newIn(
      async ({ id }) => (await getInvoice(id)).payment_links,
      (link, { id: _, ...sent }) => holds(link, sent),
    ),
  }),
  createQuote: defineChange({
    send: (quote: {
      party_id: number;
      quote_date: string;
      memo: string;
      lines: NewDocumentLine[];
    }): Promise<unknown> => post('/invoices/quotes', forCompany({ ...quote, issue: true })),
    touches: () => [['quotes']],
    // The list shows no lines, only what they come to with their taxes.
    again: newIn(listQuotes, (quote, { lines, ...sent }) => {
      const net = lines.reduce((sum, { qty = '1', unit_price }) => sum + Number(qty) * Number(unit_price), 0);
      const isTaxed = lines.some(({ tax_code_id }) => tax_code_id !== null);
      const isTotal = isAbout(quote.grand_total, net) || (isTaxed && Number(quote.grand_total) > net);
      return isTotal && holds(quote, sent);
    }),
  }),
  /** Makes the invoice and posts it. */
  convertQuote: defineChange({
    send: (id: number) =>
      post<{ id: number }>(`/invoices/quotes/${id}/convert${inCompany()}`, forCompany({ post: true })),
    touches: touchedByInvoice,
    async again(id) {
      const invoice = (await listQuotes()).find((quote) => quote.id === id)?.converted_invoice_id;
      return invoice ? { id: invoice } : undefined;
    },
  }),
  createReceipt: defineChange({
    send: (receipt: NewReceipt) =>
      post<Pick<ArReceipt, 'id' | 'on_account_amount' | 'write_off_amount'>>(
        '/ar/receipts',
        forCompany(receipt),
      ),
    touches: touchedByReceipt,
    // The service decides itself what is left over and written off.
    again: newIn(listReceipts, (receipt, { applications: _, write_off_amount: __, ...sent }) =>
      holds(receipt, sent),
    ),
  }),
  voidReceipt: defineChange({
    send: (id: number): Promise<unknown> => post(`/ar/receipts/${id}/void${inCompany()}`),
    touches: touchedByReceipt,
    again: async (id) => (await listReceipts()).find((one) => one.id === id && one.status === 'void'),
  }),
  /** Without `invoice_ids`, everybody who is late gets one. */
  sendDunning: defineChange({
    send: (letters: { as_of: string; invoice_ids?: number[] }) =>
      post<{ sent: unknown[]; failed: unknown[]; skipped: unknown[] }>(
        '/ar/dunning/send',
        forCompany(letters),
      ),
    touches: () => [['ar-dunning']],
    again: 'unsure',
  }),
  runReminders: defineChange({
    send: (as_of: string) =>
      post<{ sent: unknown[]; skipped: unknown[] }>('/ar/reminders/run', forCompany({ as_of })),
    touches: () => [['ar-dunning']],
    again: 'harmless',
  }),
};

/** An invoice that is earned month by month says so; for all others the service has its own way. */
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
