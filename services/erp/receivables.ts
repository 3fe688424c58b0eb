/*
 * Takes sales documents and customer payments through their life: creating, credit check, posting,
 * converting and voiding. Creation runs through `createInvoice`, which posts through
 * `postWithCreditCheck`, and voiding a posted invoice goes down the same path with a credit note.
 * What a customer owes is derived from `receivables` each time it is needed. Status changes come
 * after the steps that can refuse, so a refusal leaves the old status in place. `applyPayment`
 * only works out how a payment is divided; storing the receipt is up to its caller.
 */
import { today } from '../../common/values/days';
import { Refusal } from '../core/refusal';
import type { Store } from '../core/store';
import { companyOf } from './companies';
import { type Due, totalsOf } from './documents';
import {
  addInvoice,
  type Invoice,
  invoiceOf,
  invoices,
  postInvoice,
  type Receipt,
  receipts,
  receivables,
  settledAmounts,
} from './invoices';
import { laterDay, reverse } from './journal';
import { type Money, moneyText, readMoney, sum } from './money';
import { partyName, partyOf } from './parties';
import { badFields } from './refusals';
import { cancelRevenueSchedule, recognitionPeriods, scheduleRevenue } from './revenue';

/** Posting, voiding and converting sales documents, and applying payments to invoices. */

export const settingsOf = (books: Store) => companyOf(books.platform as Store, books.tenantId).settings;

/** The customer's balance including this invoice, if it exceeds the credit limit. */
function exceededLimit(books: Store, { party_id, doc_type, lines }: Invoice) {
  // The document type is tested before the hold, so credit notes still go through for a customer
  // on credit hold, which voiding relies on. A limit of null means unlimited, and a total exactly
  // at the limit is accepted. With a limit of 2000 and 1500 owed, an invoice of 600 gives 2100 and
  // is reported.
  const { credit_limit, credit_hold, name } = partyOf(books, party_id);
  if (doc_type !== 'standard') return null;
  if (credit_hold) throw new Refusal(409, `${name} is on credit hold.`);
  if (credit_limit === null) return null;
  // The far end date takes in documents dated in the future too. Amounts can be negative, so money
  // on account lowers the exposure.
  const owed = receivables(books, '9999-12-31').filter((due) => due.party_id === party_id);
  const current = sum(owed.map(({ amount }) => amount));
  const proposed = current + totalsOf(lines).gross;
  return proposed > credit_limit ? { credit_limit, current, proposed } : null;
}

/** Posts a draft. Above the credit limit it is refused or only causes a warning, as set by the company. */
export function postWithCreditCheck(books: Store, invoice: Invoice, by: number) {
  const over = invoice.status === 'draft' ? exceededLimit(books, invoice) : null;
  // Only the setting 'warn' lets the posting go on; with another value it is refused.
  if (over && settingsOf(books).ar_credit_check !== 'warn') {
    throw new Refusal(
      409,
      `${partyName(books, invoice.party_id)} would owe ${moneyText(over.proposed)}, more than the limit of ${moneyText(over.credit_limit)}.`,
    );
  }
  const isSpread = invoice.doc_type === 'standard' && invoice.recognition_method === 'straight_line';
  // The result isn't used. Calling this before the posting means that an error it throws stops the
  // invoice before anything reaches the journal.
  if (isSpread) recognitionPeriods(books, invoice);
  postInvoice(books, invoice, by);
  if (isSpread) scheduleRevenue(books, invoice);
  return (
    over && {
      credit_limit: moneyText(over.credit_limit),
      current_exposure: moneyText(over.current),
      proposed_exposure: moneyText(over.proposed),
    }
  );
}

/**
 * Settled amount of a document, not counting what can be undone by voiding it: credit notes can be voided, unless
 * they were created by voiding an invoice.
 */
export function finalSettledAmount(
  books: Store,
  { doc_type, origin_invoice_id }: Invoice,
  settled = 0,
): Money {
  // A credit note for an invoice that still stands counts as unsettled, so it can be voided. Once
  // its invoice is void, the note is what cancels that invoice, and its settled amount blocks
  // voiding.
  const isCorrection = doc_type === 'credit_note' && origin_invoice_id !== null;
  return isCorrection && invoiceOf(books, origin_invoice_id).status !== 'void' ? 0 : settled;
}

/** Voids an invoice, with a credit note if it is posted. */
export function voidInvoice(books: Store, invoice: Invoice, by: number): void {
  if (invoice.status === 'void') throw new Refusal(409, 'This document is void already.');
  if (
    invoice.status === 'posted' &&
    finalSettledAmount(books, invoice, settledAmounts(books).get(invoice.id))
  ) {
    throw new Refusal(409, 'Something has been settled of this document. Void its receipts first.');
  }
  // A credit note is undone by reversing its journal entry, an invoice by a new credit note over
  // the same lines. A draft skips both branches and only changes its status.
  if (invoice.status === 'posted' && invoice.doc_type === 'credit_note') {
    reverse(books, invoice.journal_entry_id as number, { date: today(), by });
  } else if (invoice.status === 'posted') {
    const note = {
      party_id: invoice.party_id,
      project_id: invoice.project_id,
      invoice_date: laterDay(today(), invoice.invoice_date),
      doc_type: 'credit_note' as const,
      origin_invoice_id: invoice.id,
      recognition_method: invoice.recognition_method,
      memo: `Takes back ${invoice.doc_no}`,
      lines: invoice.lines,
    };
    createInvoice(books, note, by);
    cancelRevenueSchedule(books, invoice.id, by);
  }
  // Set last, so the invoice stays posted if the credit note is refused.
  invoice.status = 'void';
}

/** Creates a document, and posts it if `by` is given. If that is refused, the document isn't kept. */
export function createInvoice(books: Store, fields: Parameters<typeof addInvoice>[1], by?: number): Invoice {
  const invoice = addInvoice(books, fields);
  try {
    if (by !== undefined) postWithCreditCheck(books, invoice, by);
  } catch (error) {
    // Relies on `addInvoice` having appended the document as the last one, with nothing else added
    // since.
    books.get(invoices).pop();
    throw error;
  }
  return invoice;
}

/** Creates the invoice for a pro-forma, which is void afterwards. */
export function convertProforma(books: Store, proforma: Invoice, by?: number): Invoice {
  if (proforma.doc_type !== 'pro_forma' || proforma.status === 'void') {
    throw new Refusal(409, 'Only a valid pro-forma can be converted.');
  }
  const { party_id, project_id, memo, lines } = proforma;
  const invoice = createInvoice(books, { party_id, project_id, memo, lines, invoice_date: today() }, by);
  // Reached only if the invoice was created, so a pro-forma whose invoice is refused can be
  // converted later.
  proforma.status = 'void';
  return invoice;
}

/** Open invoices of a customer, by due date. */
export const openInvoices = (books: Store, partyId: number): Due[] =>
  receivables(books, '9999-12-31')
    .filter(({ party_id, amount }) => party_id === partyId && amount > 0)
    .sort((one, other) => one.due_date.localeCompare(other.due_date));

interface Payment {
  party_id: number;
  total: Money;
  /**
   * Undefined leaves the matching to `auto_match`. A list, even an empty one, turns matching off.
   */
  applications: Receipt['applications'] | undefined;
  auto_match: boolean;
  allow_on_account: boolean;
  /**
   * Null allows a small difference to be written off automatically. A number, including 0, is used
   * as given.
   */
  write_off: Money | null;
}

/** Applies a payment to open invoices, and writes off small differences. */
export function applyPayment(
  books: Store,
  { party_id, total, applications, auto_match, allow_on_account, write_off }: Payment,
) {
  const open = openInvoices(books, party_id);
  // An invoice that isn't open, or belongs to another customer, counts as 0 due, so applying an
  // amount to it is refused below.
  const dueOn = (id: number) => open.find((due) => due.id === id)?.amount ?? 0;
  let rest = total + (write_off ?? 0);
  const applied = applications ?? [];
  for (const { invoice_id, amount } of applied) {
    if (amount <= 0 || amount > dueOn(invoice_id)) {
      throw new Refusal(400, 'That is more than the customer owes on this invoice.');
    }
    rest -= amount;
  }
  if (rest < 0) throw new Refusal(400, 'That is more than was received.');
  if (!applications && auto_match) {
    // Invoices are filled in order of due date. A payment of 1300 against 700 and 500 applies both
    // in full and leaves a rest of 100.
    for (const due of open) {
      const amount = Math.min(rest, due.amount);
      if (amount > 0) applied.push({ invoice_id: due.id, amount });
      rest -= amount;
    }
  }
  // With automatic matching only the last invoice can be left partly paid, so that is where a
  // small difference shows up. If 499.50 is paid on 500 and the threshold is 1.00, `missing` is
  // 0.50: the invoice is settled with 500 and 0.50 is returned as the write-off.
  const last = applied.at(-1);
  const missing = last ? dueOn(last.invoice_id) - last.amount : 0;
  const threshold = readMoney(String(settingsOf(books).ar_writeoff_threshold || '1.00'));
  if (last && write_off === null && rest === 0 && missing > 0 && missing <= threshold) {
    const settled = applied.map((one) => (one === last ? { ...one, amount: one.amount + missing } : one));
    return { applications: settled, write_off: missing };
  }
  // Also reached when listed applications use up less than the payment.
  if (rest > 0 && !allow_on_account) {
    throw badFields({
      total_amount: 'That is more than the customer owes. Allow the rest to stay on account.',
    });
  }
  return { applications: applied, write_off: write_off ?? 0 };
}

export function voidReceipt(books: Store, id: number, by: number): void {
  const receipt = books.get(receipts).find((one) => one.id === id);
  if (!receipt) throw new Refusal(404, 'Receipt not found');
  if (receipt.status === 'void') throw new Refusal(409, 'This receipt is void already.');
  // The status check above keeps a receipt from being reversed twice. Once it is void, the
  // invoices it had settled are open again.
  reverse(books, receipt.journal_entry_id, { date: today(), by });
  receipt.status = 'void';
}
