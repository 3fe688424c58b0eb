import type { Day } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import { type Store, table } from '../core/store';
import { accountFor } from './accounts';
import { type Asset, type AssetRegistration, registerAsset, requireSalvage } from './assets';
import { accountOfCategory, type Category, categoryByText, categoryOfAccount } from './categories';
import { type DocumentLine, type Due, dueDate, type LineInput, totalsOf, withTax } from './documents';
import { mappedAccount } from './fiscalPositions';
import { isInBooks, post, requireMoney, requirePostable } from './journal';
import { type Money, sum } from './money';
import { partyOf } from './parties';
import { taxCodes, taxPostings } from './taxCodes';

/** Purchases on account: vendor bills, and the payment runs that settle them. */

export interface Bill {
  id: number;
  doc_no: string | null;
  doc_type: 'standard' | 'credit_note' | 'debit_note';
  status: 'draft' | 'pending_approval' | 'approved' | 'posted' | 'void';
  party_id: number;
  bill_date: Day;
  due_date: Day | null;
  vendor_invoice_no: string | null;
  origin_bill_id: number | null;
  fiscal_position_id: number | null;
  payment_terms_days: number | null;
  payment_hold: boolean;
  payment_hold_reason: string | null;
  expense_category_code: string | null;
  memo: string;
  lines: DocumentLine[];
  journal_entry_id: number | null;
  /** Reimburses an employee's expenses, which aren't subject to withholding tax. */
  is_reimbursement: boolean;
}

export interface PaymentRun {
  id: number;
  status: 'draft' | 'pending_approval' | 'approved' | 'posted';
  payment_method: 'beftn' | 'rtgs' | 'bkash' | 'nagad' | 'rocket';
  run_date: Day;
  cash_account_id: number;
  memo: string;
  /** Overpaid amounts stay on account with the vendor. */
  applications: {
    bill_id: number;
    party_id: number;
    amount: Money;
    withholding: Money;
    on_account?: Money;
    /** The withholding tax code, and the certificate for the vendor. */
    withholding_tax_code_id: number | null;
    withholding_certificate_id: number | null;
  }[];
  payouts: Payout[];
  journal_entry_id: number | null;
}

export interface Payout {
  id: number;
  party_id: number;
  wallet: 'bkash' | 'nagad' | 'rocket';
  beneficiary_number: string;
  amount: Money;
  reference: string;
  status: 'pending' | 'confirmed';
}

export const bills = table((): Bill[] => []);
export const paymentRuns = table((): PaymentRun[] => []);

export function billOf(books: Store, id: number): Bill {
  const bill = books.get(bills).find((one) => one.id === id);
  if (!bill) throw notFound('Bill');
  return bill;
}

type NewBill = Pick<Bill, 'party_id' | 'bill_date'> & Partial<Omit<Bill, 'lines'>> & { lines: LineInput[] };

export function addBill(books: Store, fields: NewBill): Bill {
  const terms = fields.payment_terms_days ?? partyOf(books, fields.party_id).payment_terms_days;
  const bill: Bill = {
    id: books.next('bill'),
    doc_no: null,
    doc_type: 'standard',
    status: 'draft',
    due_date: dueDate(fields.bill_date, terms),
    vendor_invoice_no: null,
    origin_bill_id: null,
    fiscal_position_id: null,
    payment_terms_days: terms,
    payment_hold: false,
    payment_hold_reason: null,
    expense_category_code: null,
    memo: '',
    journal_entry_id: null,
    is_reimbursement: false,
    ...fields,
    lines: withTax(books, fields.lines),
  };
  books.get(bills).push(bill);
  return bill;
}

export function categoryOfBill(
  books: Store,
  { expense_category_code }: Pick<Bill, 'expense_category_code'>,
): Category {
  const category =
    categoryByText(books, expense_category_code ?? '') ??
    categoryOfAccount(books, accountFor(books, 'other_expense'));
  if (!category) throw new Refusal(400, 'This company has no category for other expenses yet.');
  return category;
}

/** Posts a bill, which makes it payable. A credit note lowers the payables. */
export function postBill(
  books: Store,
  bill: Bill,
  by: number | null = null,
  at?: number,
  registration?: AssetRegistration,
): Asset | null {
  if (bill.status === 'posted' || bill.status === 'void')
    throw new Refusal(409, 'This bill is posted already.');
  const { net, gross } = totalsOf(bill.lines);
  if (registration) requireSalvage(net, registration.salvage);
  const sign = bill.doc_type === 'credit_note' ? -1 : 1;
  const category = categoryOfBill(books, bill);
  const { party_id } = bill;
  const mapped = (accountId: number) => mappedAccount(books, bill.fiscal_position_id, accountId);
  const taxes = taxPostings(books, bill.lines, 'input', sign);
  const categoryAccount = accountOfCategory(books, category);
  const spentOn = mapped(categoryAccount);
  const sides = [
    registration
      ? { account_id: accountFor(books, 'fixed_assets').id, amount: net, party_id }
      : {
          account_id: spentOn,
          amount: sign * net,
          // Other accounts have a category of their own, so that profit and loss agrees with the ledger.
          category_id: spentOn === categoryAccount ? category.id : null,
          party_id,
        },
    ...taxes.map((one) => ({ ...one, account_id: mapped(one.account_id) })),
    { account_id: accountFor(books, 'payable').id, amount: -sign * gross, party_id },
  ];
  const { bill_date: date, memo } = bill;
  // Checked first, so that a refused bill doesn't use up a number.
  requirePostable(books, sides, date);
  const docNo = bill.doc_no ?? `BILL-${String(books.next('bill-no')).padStart(4, '0')}`;
  const entry = post(books, sides, { type: 'vendor_bill', id: bill.id, date, memo: memo || docNo, by, at });
  Object.assign(bill, { doc_no: docNo, status: 'posted', journal_entry_id: entry.id });
  return registration ? registerAsset(books, net, registration, { vendor_bill_id: bill.id }) : null;
}

/** Posts a payment run. Withheld amounts are owed to the tax office instead. */
export function postPaymentRun(books: Store, run: PaymentRun, by: number | null = null, at?: number): void {
  if (run.status === 'posted') throw new Refusal(409, 'This payment run is posted already.');
  const withheld = sum(run.applications.map(({ withholding }) => withholding));
  const paid = sum(run.applications.map(({ amount }) => amount)) - withheld;
  requireMoney(books, run.cash_account_id, paid);
  const payable = accountFor(books, 'payable').id;
  const entry = post(
    books,
    [
      ...run.applications.map(({ party_id, amount }) => ({ account_id: payable, amount, party_id })),
      ...run.applications.flatMap(({ withholding, withholding_tax_code_id }) => {
        const code = books.get(taxCodes).find(({ id }) => id === withholding_tax_code_id);
        const account_id = code?.output_account_id ?? accountFor(books, 'withheld_tax').id;
        return withholding === 0 ? [] : { account_id, amount: -withholding };
      }),
      { account_id: run.cash_account_id, amount: -paid },
    ],
    {
      type: 'payment_run',
      id: run.id,
      date: run.run_date,
      memo: run.memo || `Payment run #${run.id}`,
      by,
      at,
    },
  );
  Object.assign(run, { status: 'posted', journal_entry_id: entry.id });
}

/** Open amounts of vendors at the end of a day. */
export function payables(books: Store, day: Day): Due[] {
  const paid = new Map<number, Money>();
  const add = (id: number, amount: Money) => paid.set(id, (paid.get(id) ?? 0) + amount);
  for (const { status, run_date, applications } of books.get(paymentRuns)) {
    if (status === 'posted' && run_date <= day)
      for (const { bill_id, amount } of applications) add(bill_id, amount);
  }
  const isPosted = ({ journal_entry_id }: Bill) => isInBooks(books, journal_entry_id, day);
  for (const bill of books.get(bills)) {
    const { doc_type, origin_bill_id, id, lines } = bill;
    if (doc_type !== 'credit_note' || origin_bill_id === null || !isPosted(bill)) continue;
    const { gross } = totalsOf(lines);
    add(origin_bill_id, gross);
    add(id, gross);
  }
  return books.get(bills).flatMap((bill): Due[] => {
    // Payments before the date of the bill are a claim on the vendor until then.
    const owed = isPosted(bill) ? totalsOf(bill.lines).gross : 0;
    const open = owed - (paid.get(bill.id) ?? 0);
    if (open === 0) return [];
    return [
      {
        id: bill.id,
        doc_no: bill.doc_no ?? '',
        party_id: bill.party_id,
        due_date: bill.due_date ?? bill.bill_date,
        amount: bill.doc_type === 'credit_note' ? -open : open,
      },
    ];
  });
}
