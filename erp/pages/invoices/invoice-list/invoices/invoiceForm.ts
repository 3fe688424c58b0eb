import type { TFunction } from 'i18next';
import { latinDigits } from '../../../../../common/values/latinDigits';
import {
  type Invoice,
  type InvoiceDocType,
  invoiceRecognitionFields,
  type NewInvoice,
} from '../../../../api/sales/invoices';
import { isValidAmount, isValidQty } from '../../../../shared/amounts';
import { lineOf, NEW_LINE } from '../../../../shared/documentLine';

export const NEW_INVOICE = {
  ...NEW_LINE,
  doc_type: 'standard' as InvoiceDocType,
  party_id: null as number | null,
  project_id: null as number | null,
  recognition_method: 'point_in_time',
  recognition_start: '',
  recognition_end: '',
  invoice_date: '',
  due_date: '',
  origin_invoice_id: '',
  post: false,
};
export type InvoiceValues = typeof NEW_INVOICE;

/** Changes the document type, and resets the fields that the new type doesn't have. */
export const withDocType = (doc_type: InvoiceDocType): Partial<InvoiceValues> => ({
  doc_type,
  ...(doc_type !== 'standard' && {
    recognition_method: 'point_in_time',
    recognition_start: '',
    recognition_end: '',
  }),
  ...(doc_type !== 'credit_note' && { origin_invoice_id: '' }),
});

type Numbered = Pick<Invoice, 'id' | 'doc_no'>;

/** Finds the invoice that a credit note corrects, by its printed number or its id. */
export function findOrigin<Row extends Numbered>(typed: string, invoices: readonly Row[]): Row | undefined {
  const name = latinDigits(typed).trim().toLowerCase();
  return (
    invoices.find(({ doc_no }) => doc_no?.toLowerCase() === name) ??
    invoices.find(({ id }) => String(id) === name.replace('#', ''))
  );
}

export function checkInvoice(values: InvoiceValues, invoices: readonly Numbered[], t: TFunction<'erp'>) {
  const { doc_type, recognition_method, recognition_start: start, recognition_end: end } = values;
  const isRecognizedOverTime = doc_type === 'standard' && recognition_method === 'straight_line';
  const range =
    isRecognizedOverTime &&
    (!start || !end
      ? t('ar.invoicesTab.validation.startEndDateRequired')
      : end < start && t('ar.invoicesTab.validation.endDateAfterStart'));
  const isUnknownOrigin = values.origin_invoice_id.trim() && !findOrigin(values.origin_invoice_id, invoices);
  return {
    origin_invoice_id: isUnknownOrigin ? t('ar.invoicesTab.validation.originNotFound') : null,
    party_id: values.party_id === null ? t('ar.invoicesTab.validation.customerRequired') : null,
    invoice_date: values.invoice_date ? null : t('ar.invoicesTab.validation.dateRequired'),
    qty: isValidQty(values.qty || '1') ? null : t('common.validation.invalidQty'),
    unit_price: isValidAmount(values.unit_price) ? null : t('ar.invoicesTab.validation.invalidAmount'),
    recognition_start: range || null,
    recognition_end: range || null,
  };
}

export const invoiceFields = (values: InvoiceValues, invoices: readonly Numbered[]): NewInvoice => ({
  party_id: values.party_id as number,
  invoice_date: values.invoice_date,
  due_date: values.due_date || null,
  doc_type: values.doc_type,
  payment_terms_days: null,
  memo: values.memo,
  origin_invoice_id: findOrigin(values.origin_invoice_id, invoices)?.id ?? null,
  project_id: values.project_id,
  ...invoiceRecognitionFields(values.doc_type, values),
  post: values.post && values.doc_type !== 'pro_forma',
  lines: [lineOf(values)],
});
