/*
 * Answers read requests for sales invoices and quotes, and renders one invoice as a PDF. The list
 * and the single view share record, which combines an invoice with the amount settled on it and
 * the credit notes that refer to it. Handlers take all three from the same company's books. Totals
 * are worked out from the lines on each request.
 */
import { ownCompanyName } from '../erp/companies';
import { lineRecord, totalsOf } from '../erp/documents';
import { inCompany } from '../erp/fields';
import { type Invoice, invoiceOf, invoices, settledBy } from '../erp/invoices';
import { type Money, moneyText } from '../erp/money';
import { partyName } from '../erp/parties';
import { download, pdf } from '../erp/pdf';
import { quotes } from '../erp/quotes';
import { erp } from '../services';

/** Sales invoices and quotes. */

const record = (
  { lines, journal_entry_id: _, ...invoice }: Invoice,
  settled: Money,
  notes: readonly Invoice[],
) => {
  const { net, tax, gross } = totalsOf(lines);
  // Only a posted invoice owes anything: a gross of 1000 with 400 settled leaves 600, while any
  // other status gives 0 whatever the total.
  const owed = invoice.status === 'posted' ? gross - settled : 0;
  return {
    ...invoice,
    lines: lines.map(lineRecord),
    net_total: moneyText(net),
    tax_total: moneyText(tax),
    grand_total: moneyText(gross),
    amount_paid: moneyText(settled),
    amount_due: moneyText(owed),
    payment_links: invoice.payment_links.map((link) => ({ ...link, amount: moneyText(link.amount) })),
    reversal_invoices: notes
      .filter(({ origin_invoice_id }) => origin_invoice_id === invoice.id)
      .map(({ id, doc_no, journal_entry_id }) => ({ id, doc_no, journal_entry_id })),
  };
};

/**
 * Selects the candidates for reversal_invoices; record then keeps those whose origin is the
 * invoice at hand.
 */
const creditNotes = (all: readonly Invoice[]) => all.filter(({ doc_type }) => doc_type === 'credit_note');

export default [
  erp.get('/invoices/', { query: inCompany }, ({ books, query }) => {
    const own = books(query.company_id);
    // Settled amounts are gathered once for the whole list instead of once for each invoice. An
    // invoice that is missing from the map counts as having 0 settled.
    const [all, settled] = [own.get(invoices), settledBy(own)];
    const notes = creditNotes(all);
    return all.map((invoice) => record(invoice, settled.get(invoice.id) ?? 0, notes)).reverse();
  }),

  erp.get('/invoices/quotes', { query: inCompany }, ({ books, query }) =>
    books(query.company_id)
      .get(quotes)
      .map(({ lines, ...quote }) => ({ ...quote, grand_total: moneyText(totalsOf(lines).gross) })),
  ),

  erp.get('/invoices/:id', { query: inCompany }, ({ books, id, query }) => {
    const own = books(query.company_id);
    return record(invoiceOf(own, id), settledBy(own).get(id) ?? 0, creditNotes(own.get(invoices)));
  }),

  erp.get('/invoices/:id/pdf', { query: inCompany }, ({ books, id, query }) => {
    const own = books(query.company_id);
    const invoice = invoiceOf(own, id);
    const { net, tax, gross } = totalsOf(invoice.lines);
    // A draft with id 7 is headed "Draft 7", because it has no document number to print.
    const number = invoice.doc_no ?? `Draft ${id}`;
    // The type is turned into a heading by replacing its first underscore: credit_note becomes
    // CREDIT NOTE.
    const text = [
      '',
      `${invoice.doc_type.replace('_', ' ').toUpperCase()} ${number}`,
      `Date ${invoice.invoice_date}   Due ${invoice.due_date ?? '-'}`,
      `To ${partyName(own, invoice.party_id)}`,
      '',
      ...invoice.lines.map((line) => {
        // Uses the same lineRecord as the JSON views, so printed quantities and amounts read the
        // same there.
        const { description, qty, unit_price, gross_amount } = lineRecord(line);
        return `${description}   ${qty} x ${unit_price}   ${gross_amount}`;
      }),
      '',
      `Net ${moneyText(net)}   Tax ${moneyText(tax)}   Total ${moneyText(gross)} BDT`,
    ];
    // A draft has no number yet, and its file no name.
    return download(
      pdf(ownCompanyName(own), text),
      'application/pdf',
      invoice.doc_no ? `${number}.pdf` : undefined,
    );
  }),
];
