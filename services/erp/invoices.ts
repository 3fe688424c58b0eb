import type { Day } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { type DocumentLine, type Due, dueDate, type LineInput, totalsOf, withTax } from './documents';
import { isInBooks, type Posting, post, requirePostable } from './journal';
import { type Money, sum } from './money';
import { partyOf } from './parties';
import { taxPostings } from './taxCodes';

/** Sales on account: invoices and credit notes, and the receipts that settle them. */

export interface Invoice {
  id: number;
  doc_no: string | null;
  doc_type: 'standard' | 'credit_note' | 'pro_forma';
  status: 'draft' | 'issued' | 'posted' | 'void';
  party_id: number;
  project_id: number | null;
  invoice_date: Day;
  due_date: Day | null;
  memo: string;
  lines: DocumentLine[];
  origin_invoice_id: number | null;
  recognition_method: 'point_in_time' | 'straight_line';
  recognition_start: Day | null;
  recognition_end: Day | null;
  payment_links: PaymentLink[];
  journal_entry_id: number | null;
}

export interface PaymentLink {
  id: number;
  wallet: 'bkash' | 'nagad' | 'manual';
  merchant_number: string | null;
  amount: Money;
  reference: string | null;
  deep_link: string;
}

export interface Receipt {
  id: number;
  doc_no: string;
  party_id: number;
  receipt_date: Day;
  total: Money;
  write_off: Money;
  applications: { invoice_id: number; amount: Money }[];
  reference: string | null;
  memo: string;
  status: 'posted' | 'void';
  journal_entry_id: number;
}

export const invoices = table((): Invoice[] => []);
export const receipts = table((): Receipt[] => []);

export function invoiceOf(books: Store, id: number): Invoice {
  const invoice = books.get(invoices).find((one) => one.id === id);
  if (!invoice) throw notFound('Invoice');
  return invoice;
}

type NewInvoice = Pick<Invoice, 'party_id' | 'invoice_date'> &
  Partial<Omit<Invoice, 'lines'>> & { lines: LineInput[] };

export function addInvoice(books: Store, fields: NewInvoice): Invoice {
  const { payment_terms_days } = partyOf(books, fields.party_id);
  const invoice: Invoice = {
    id: (books.platform ?? books).next('invoice'),
    doc_no: null,
    doc_type: 'standard',
    status: 'draft',
    project_id: null,
    due_date: dueDate(fields.invoice_date, payment_terms_days),
    memo: '',
    origin_invoice_id: null,
    recognition_method: 'point_in_time',
    recognition_start: null,
    recognition_end: null,
    payment_links: [],
    journal_entry_id: null,
    ...fields,
    lines: withTax(books, fields.lines),
  };
  books.get(invoices).push(invoice);
  return invoice;
}

const documentNumber = (prefix: string, value: number) => `${prefix}-${String(value).padStart(4, '0')}`;

/** Posts a draft, which makes it receivable. */
export function postInvoice(books: Store, invoice: Invoice, by: number | null = null, at?: number): void {
  if (invoice.status !== 'draft' || invoice.doc_type === 'pro_forma') {
    throw new Refusal(409, 'Only a draft can be posted.');
  }
  const { net, gross } = totalsOf(invoice.lines);
  const sign = invoice.doc_type === 'credit_note' ? -1 : 1;
  const { party_id, project_id } = invoice;
  const deferred = invoice.recognition_method === 'straight_line';
  const sales = accountFor(books, 'sales');
  const sold: Posting = deferred
    ? { account_id: accountFor(books, 'deferred_revenue').id, amount: -sign * net }
    : {
        account_id: sales.id,
        amount: -sign * net,
        project_id,
      };
  const sides = [
    { account_id: accountFor(books, 'receivable').id, amount: sign * gross, party_id },
    sold,
    ...taxPostings(books, invoice.lines, 'output', -sign),
  ];
  const { invoice_date: date, memo } = invoice;
  // Checked first, so that a refused invoice doesn't use up a number.
  requirePostable(books, sides, date);
  const docNo = documentNumber(
    sign < 0 ? 'CN' : 'INV',
    books.next(sign < 0 ? 'credit-note-no' : 'invoice-no'),
  );
  const entry = post(books, sides, { type: 'invoice', id: invoice.id, date, memo: memo || docNo, by, at });
  Object.assign(invoice, { doc_no: docNo, status: 'posted', journal_entry_id: entry.id });
}

type NewReceipt = Pick<Receipt, 'party_id' | 'receipt_date' | 'total' | 'applications'> &
  Partial<Receipt> & { account_id: number };

/** Records a receipt from a customer. `applications` assigns it to invoices, the rest stays on account. */
export function postReceipt(
  books: Store,
  { account_id, ...fields }: NewReceipt,
  by: number | null = null,
  at?: number,
): Receipt {
  const { party_id, total, write_off = 0, receipt_date: date } = fields;
  const sides = [
    { account_id, amount: total },
    ...(write_off ? [{ account_id: accountFor(books, 'bad_debts').id, amount: write_off }] : []),
    { account_id: accountFor(books, 'receivable').id, amount: -(total + write_off), party_id },
  ];
  requirePostable(books, sides, date);
  const id = books.next('receipt');
  const doc_no = documentNumber('RC', id);
  const memo = fields.memo || [`Receipt #${id}`, fields.reference].filter(Boolean).join(' ');
  const entry = post(books, sides, { type: 'receipt', id, date, memo, by, at });
  const receipt: Receipt = {
    id,
    doc_no,
    write_off,
    reference: null,
    status: 'posted',
    journal_entry_id: entry.id,
    ...fields,
    memo,
  };
  books.get(receipts).push(receipt);
  return receipt;
}

/** Settled amount of each invoice up to a day, by receipts and credit notes. */
export function settledAmounts(books: Store, day?: Day): Map<number, Money> {
  const settled = new Map<number, Money>();
  const add = (id: number, amount: Money) => settled.set(id, (settled.get(id) ?? 0) + amount);
  for (const receipt of books.get(receipts)) {
    if (!isInBooks(books, receipt.journal_entry_id, day)) continue;
    for (const { invoice_id, amount } of receipt.applications) add(invoice_id, amount);
  }
  for (const note of books.get(invoices)) {
    if (note.doc_type !== 'credit_note' || note.origin_invoice_id === null) continue;
    if (!isInBooks(books, note.journal_entry_id, day)) continue;
    const { gross } = totalsOf(note.lines);
    add(note.origin_invoice_id, gross);
    add(note.id, gross);
  }
  return settled;
}

/**
 * Open amounts of customers at the end of a day. Includes unapplied credit notes and receipts as negative amounts, so
 * that the sum equals the balance of the ledger.
 */
export function receivables(books: Store, day: Day): Due[] {
  const settled = settledAmounts(books, day);
  const billed = books.get(invoices).map((invoice): Due => {
    // Payments before the date of the invoice are the customer's credit until then.
    const owed = isInBooks(books, invoice.journal_entry_id, day) ? totalsOf(invoice.lines).gross : 0;
    const open = owed - (settled.get(invoice.id) ?? 0);
    return {
      id: invoice.id,
      doc_no: invoice.doc_no ?? '',
      party_id: invoice.party_id,
      due_date: invoice.due_date ?? invoice.invoice_date,
      amount: invoice.doc_type === 'credit_note' ? -open : open,
    };
  });
  const paid = books
    .get(receipts)
    .filter(({ journal_entry_id }) => isInBooks(books, journal_entry_id, day))
    .map(
      (receipt): Due => ({
        id: receipt.id,
        doc_no: receipt.doc_no,
        party_id: receipt.party_id,
        due_date: day,
        amount: -unappliedAmount(receipt),
      }),
    );
  return [...billed, ...paid].filter(({ amount }) => amount !== 0);
}

/** Posted documents of a customer. A voided invoice is included together with its credit note. */
export const postedInvoicesOf = (books: Store, partyId: number): Invoice[] =>
  books.get(invoices).filter((one) => one.party_id === partyId && isInBooks(books, one.journal_entry_id));

export const unappliedAmount = ({ total, write_off, applications }: Receipt): Money =>
  total + write_off - sum(applications.map(({ amount }) => amount));
