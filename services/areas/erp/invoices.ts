import { z } from 'zod';
import { today } from '../../../common/values/days';
import { download } from '../../core/downloads';
import { day } from '../../core/fields';
import { outbox } from '../../core/outbox';
import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { ownCompanyName } from '../../erp/companies';
import { dueDate, lineFields, lineRecord, totalsOf, withTax } from '../../erp/documents';
import { forCompany, id, inCompany } from '../../erp/fields';
import { type Invoice, invoiceOf, invoices, settledAmounts } from '../../erp/invoices';
import { type Money, moneyField, moneyText, quantityText } from '../../erp/money';
import { partyName, partyOf } from '../../erp/parties';
import { pdf } from '../../erp/pdf';
import { type Quote, quotes } from '../../erp/quotes';
import {
  convertProforma,
  createInvoice,
  finalSettledAmount,
  postWithCreditCheck,
  settingsOf,
  voidInvoice,
} from '../../erp/receivables';
import { badFields, requireEmail } from '../../erp/refusals';
import { erp } from '../../services';

/** Sales invoices and quotes. */

const record = (books: Store, document: Invoice, settled: Money, notes: readonly Invoice[]) => {
  const { lines, journal_entry_id: _, ...invoice } = document;
  const { net, tax, gross } = totalsOf(lines);
  const owed = invoice.status === 'posted' ? gross - settled : 0;
  return {
    ...invoice,
    lines: lines.map(lineRecord),
    net_total: moneyText(net),
    tax_total: moneyText(tax),
    grand_total: moneyText(gross),
    amount_paid: moneyText(finalSettledAmount(books, document, settled)),
    amount_due: moneyText(owed),
    payment_links: invoice.payment_links.map((link) => ({ ...link, amount: moneyText(link.amount) })),
    reversal_invoices: notes
      .filter(({ origin_invoice_id }) => origin_invoice_id === invoice.id)
      .map(({ id, doc_no, journal_entry_id }) => ({ id, doc_no, journal_entry_id })),
  };
};

/** Two decimals, or four if there are fractions of a paisa. */
const printedAmount = (amount: Money) => moneyText(amount).replace(/00$/, '');

const creditNotes = (all: readonly Invoice[]) =>
  all.filter(({ doc_type, status }) => doc_type === 'credit_note' && status === 'posted');

/** Response for a single invoice. */
const invoiceResponse = (books: Store, invoice: Invoice) =>
  record(books, invoice, settledAmounts(books).get(invoice.id) ?? 0, creditNotes(books.get(invoices)));

const quoteRecord = ({ lines, ...quote }: Quote) => ({
  ...quote,
  grand_total: moneyText(totalsOf(lines).gross),
});

const permission = 'ar.manage';

export default [
  erp.get('/invoices/', { query: inCompany }, ({ booksOf, query }) => {
    const books = booksOf(query.company_id);
    const [all, settled] = [books.get(invoices), settledAmounts(books)];
    const notes = creditNotes(all);
    return all.map((invoice) => record(books, invoice, settled.get(invoice.id) ?? 0, notes)).reverse();
  }),

  erp.get('/invoices/quotes', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(quotes).map(quoteRecord).reverse(),
  ),

  erp.get('/invoices/:id', { query: inCompany }, ({ booksOf, id: invoiceId, query }) => {
    const books = booksOf(query.company_id);
    return invoiceResponse(books, invoiceOf(books, invoiceId));
  }),

  erp.get('/invoices/:id/pdf', { query: inCompany }, ({ booksOf, id: invoiceId, query }) => {
    const books = booksOf(query.company_id);
    const invoice = invoiceOf(books, invoiceId);
    const { net, tax, gross } = totalsOf(invoice.lines);
    const number = invoice.doc_no ?? `Draft ${invoiceId}`;
    const text = [
      '',
      `${invoice.doc_type.replace('_', ' ').toUpperCase()} ${number}`,
      `Date ${invoice.invoice_date}   Due ${invoice.due_date ?? '-'}`,
      `To ${partyName(books, invoice.party_id)}`,
      '',
      ...invoice.lines.flatMap((line) => [
        line.description,
        `    ${quantityText(line.qty)} x ${printedAmount(line.unit_price)} = ${printedAmount(line.net)}`,
      ]),
      '',
      `Net ${printedAmount(net)}   Tax ${printedAmount(tax)}   Total ${printedAmount(gross)} BDT`,
    ];
    // A draft has no number yet, so its file has no name.
    return download(
      pdf(ownCompanyName(books), text),
      'application/pdf',
      invoice.doc_no ? `${number}.pdf` : undefined,
    );
  }),

  erp.post(
    '/invoices/',
    {
      permission,
      body: {
        ...forCompany,
        party_id: id,
        invoice_date: day,
        due_date: day.nullable().optional(),
        doc_type: z.enum(['standard', 'credit_note', 'pro_forma']),
        payment_terms_days: z.number().int().nullable().optional(),
        memo: z.string(),
        origin_invoice_id: id.nullable().optional(),
        project_id: id.nullable().optional(),
        recognition_method: z.enum(['point_in_time', 'straight_line']).optional(),
        recognition_start: day.optional(),
        recognition_end: day.optional(),
        currency_code: z.literal('BDT').optional(),
        post: z.boolean().optional(),
        lines: z.array(lineFields).min(1),
      },
    },
    ({
      booksOf,
      user,
      // `post` defaults to true: credit notes from a customer's ledger omit it and are posted at once.
      body: { company_id, post = true, payment_terms_days, due_date, currency_code: _, ...fields },
    }) => {
      const books = booksOf(company_id);
      if (fields.origin_invoice_id) {
        const origin = invoiceOf(books, fields.origin_invoice_id);
        const isInvoice = origin.status === 'posted' && origin.doc_type === 'standard';
        if (origin.party_id !== fields.party_id || !isInvoice) {
          throw badFields({ origin_invoice_id: 'Choose a posted invoice of this customer.' });
        }
      }
      const terms = payment_terms_days ?? partyOf(books, fields.party_id).payment_terms_days;
      const invoice = { ...fields, due_date: due_date ?? dueDate(fields.invoice_date, terms) };
      const isPosted = post && fields.doc_type !== 'pro_forma';
      return invoiceResponse(books, createInvoice(books, invoice, isPosted ? user.person.id : undefined));
    },
  ),

  erp.post(
    '/invoices/:id/post',
    { permission, query: inCompany },
    ({ booksOf, user, id: invoiceId, query }) => {
      const books = booksOf(query.company_id);
      const invoice = invoiceOf(books, invoiceId);
      const credit_warning = postWithCreditCheck(books, invoice, user.person.id);
      return { ...invoiceResponse(books, invoice), credit_warning };
    },
  ),

  erp.post(
    '/invoices/:id/void',
    { permission, query: inCompany },
    ({ booksOf, user, id: invoiceId, query }) => {
      const books = booksOf(query.company_id);
      const invoice = invoiceOf(books, invoiceId);
      voidInvoice(books, invoice, user.person.id);
      return invoiceResponse(books, invoice);
    },
  ),

  erp.post('/invoices/:id/issue', { permission, query: inCompany }, ({ booksOf, id: invoiceId, query }) => {
    const books = booksOf(query.company_id);
    const invoice = invoiceOf(books, invoiceId);
    if (invoice.doc_type !== 'pro_forma' || invoice.status !== 'draft') {
      throw new Refusal(409, 'Only the draft of a pro-forma can be issued.');
    }
    const number = String(books.next('proforma-no')).padStart(4, '0');
    return invoiceResponse(books, Object.assign(invoice, { status: 'issued', doc_no: `PF-${number}` }));
  }),

  erp.post(
    '/invoices/:id/convert-proforma',
    { permission, query: inCompany, body: { ...forCompany, post: z.boolean() } },
    ({ booksOf, user, id: invoiceId, query, body }) => {
      const books = booksOf(query.company_id);
      const by = body.post ? user.person.id : undefined;
      return invoiceResponse(books, convertProforma(books, invoiceOf(books, invoiceId), by));
    },
  ),

  erp.post(
    '/invoices/:id/send',
    {
      permission,
      query: inCompany,
      body: {
        channel: z.enum(['email', 'whatsapp']),
        to_email: z.string().nullable(),
        phone: z.string().nullable(),
        attach_pdf: z.boolean(),
      },
    },
    ({ store, booksOf, id: invoiceId, query, body }) => {
      const books = booksOf(query.company_id);
      const invoice = invoiceOf(books, invoiceId);
      if (invoice.status === 'void') throw new Refusal(409, 'This invoice has been voided.');
      const { email, phone } = partyOf(books, invoice.party_id);
      const { grand_total } = invoiceResponse(books, invoice);
      const message = `${ownCompanyName(books)}: ${invoice.doc_no ?? 'draft'} of ${grand_total} BDT`;
      if (body.channel === 'whatsapp') {
        const number = (body.phone ?? phone ?? '').replace(/\D/g, '').replace(/^0/, '880');
        if (!number) throw badFields({ phone: 'This customer has no phone number.' });
        const share_url = `https://wa.me/${number}?text=${encodeURIComponent(message)}`;
        return { share_url, note: 'Open the address and press Send.' };
      }
      requireEmail(body.to_email, 'to_email');
      const recipient = body.to_email ?? email;
      if (!recipient)
        return { status: 'failed', recipient, error_message: 'This customer has no e-mail address.' };
      store.get(outbox).send({ channel: 'mail', to: recipient, text: message });
      return { status: 'sent', recipient, error_message: null };
    },
  ),

  erp.post(
    '/invoices/:id/payment-links',
    {
      permission,
      query: inCompany,
      body: {
        wallet: z.enum(['bkash', 'nagad', 'manual']),
        merchant_number: z.string().nullable(),
        amount: moneyField.nullable(),
      },
    },
    ({ booksOf, id: invoiceId, query, body: { wallet, ...body } }) => {
      const books = booksOf(query.company_id);
      const invoice = invoiceOf(books, invoiceId);
      const due = totalsOf(invoice.lines).gross - (settledAmounts(books).get(invoiceId) ?? 0);
      const companyNumber = settingsOf(books)[`${wallet}_number`];
      const merchant_number =
        body.merchant_number ?? (typeof companyNumber === 'string' && companyNumber ? companyNumber : null);
      if (!merchant_number && wallet !== 'manual') {
        throw badFields({ merchant_number: 'The company has no number of this wallet yet.' });
      }
      const reference = invoice.doc_no ?? `#${invoiceId}`;
      const amount = body.amount ?? due;
      const search = new URLSearchParams({ to: merchant_number ?? '', amount: moneyText(amount), reference });
      const link = {
        id: books.next('payment-link'),
        wallet,
        merchant_number,
        amount,
        reference,
        deep_link: `https://pay.brimvale.example/${wallet}?${search}`,
      };
      invoice.payment_links.push(link);
      return { ...link, amount: moneyText(amount) };
    },
  ),

  erp.post(
    '/invoices/quotes',
    {
      permission,
      body: {
        ...forCompany,
        party_id: id,
        quote_date: day,
        memo: z.string(),
        issue: z.literal(true),
        lines: z.array(lineFields).min(1),
      },
    },
    ({ booksOf, body: { company_id, issue: _, lines, ...fields } }) => {
      const books = booksOf(company_id);
      partyOf(books, fields.party_id);
      const number = books.next('quote');
      const quote: Quote = {
        id: number,
        doc_no: `QT-${String(number).padStart(4, '0')}`,
        status: 'issued',
        converted_invoice_id: null,
        ...fields,
        lines: withTax(books, lines),
      };
      books.get(quotes).push(quote);
      return quoteRecord(quote);
    },
  ),

  erp.post(
    '/invoices/quotes/:id/convert',
    { permission, query: inCompany, body: { ...forCompany, post: z.boolean() } },
    ({ booksOf, user, id: quoteId, query, body }) => {
      const books = booksOf(query.company_id);
      const quote = books.get(quotes).find((one) => one.id === quoteId);
      if (!quote) throw notFound('Quote');
      if (quote.converted_invoice_id) throw new Refusal(409, 'This quote has its invoice already.');
      const { party_id, memo, lines } = quote;
      const by = body.post ? user.person.id : undefined;
      const invoice = createInvoice(books, { party_id, memo, lines, invoice_date: today() }, by);
      Object.assign(quote, { status: 'converted', converted_invoice_id: invoice.id });
      return invoiceResponse(books, invoice);
    },
  ),
];
