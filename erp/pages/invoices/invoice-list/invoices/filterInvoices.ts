import type { Invoice } from '../../../../api/sales/invoices';
import { daysLate } from './invoiceAging';

interface InvoiceFilter {
  /** Empty for all. */
  doc_type: string;
  view: string;
}

/** Filters the invoices and sorts them by days overdue, most first. Others stay in the service's order. */
export function filterInvoices(
  invoices: readonly Invoice[],
  { doc_type, view }: InvoiceFilter,
  today: string,
): Invoice[] {
  return invoices
    .filter((invoice) => !doc_type || invoice.doc_type === doc_type)
    .map((invoice) => ({ invoice, days: daysLate(invoice, today) }))
    .filter(({ days }) => view !== 'overdue' || days > 0)
    .sort((one, other) => other.days - one.days)
    .map(({ invoice }) => invoice);
}
