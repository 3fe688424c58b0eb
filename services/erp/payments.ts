import { type Day, today } from '../../common/values/days';
import { notFound, Refusal } from '../core/refusal';
import type { Store } from '../core/store';
import { accountFor, moneyAccountOf } from './accounts';
import { needsApproval } from './approvals';
import { assets } from './assets';
import {
  type Bill,
  billOf,
  type PaymentRun,
  type Payout,
  payables,
  paymentRuns,
  postPaymentRun,
} from './bills';
import { post, reverse } from './journal';
import { type Money, roundToPaisa, sum } from './money';
import { bankAccountOf, partyName, partyOf } from './parties';
import { openDayFor, requireOpenDay } from './periods';
import { settingsOf } from './receivables';
import { taxCodes } from './taxCodes';
import { certifyWithholding, withheldFrom, withholdingCode } from './withholding';

/** Payments to vendors: creating payment runs, withholding tax, and voiding paid bills. */

export const dueOnBill = (books: Store, billId: number): Money =>
  payables(books, '9999-12-31').find(({ id }) => id === billId)?.amount ?? 0;

/** The party's number for this wallet, or an empty string if unknown. */
export const walletNumber = (books: Store, partyId: number, wallet: Payout['wallet']): string =>
  partyOf(books, partyId)[`${wallet}_number`] ?? '';

interface NewRun {
  run_date: Day;
  cash_account_id: number;
  payment_method: PaymentRun['payment_method'];
  apply_withholding: boolean;
  allow_on_account: boolean;
  memo: string;
  applications: readonly { bill_id: number; amount: Money }[];
}

export const paymentRunOf = (books: Store, id: number): PaymentRun => {
  const run = books.get(paymentRuns).find((one) => one.id === id);
  if (!run) throw notFound('Payment run');
  return run;
};

export const totalOfRun = ({ applications }: PaymentRun): Money =>
  sum(applications.map(({ amount, withholding }) => amount - withholding));

const withholdingCodeFor = (books: Store, partyId: number) =>
  withholdingCode(books, partyId, settingsOf(books).vendor_wht_tax_code);

export function createPaymentRun(books: Store, fields: NewRun, by: number): PaymentRun {
  const { apply_withholding, allow_on_account, applications, ...rest } = fields;
  if (applications.length === 0) throw new Refusal(400, 'Select at least one bill');
  requireOpenDay(books, fields.run_date);
  moneyAccountOf(books, fields.cash_account_id, 'cash_account_id');
  const isByBank = fields.payment_method === 'beftn' || fields.payment_method === 'rtgs';
  const paid = applications.map(({ bill_id, amount }) => {
    const { party_id, payment_hold, doc_no, is_reimbursement } = billOf(books, bill_id);
    const due = dueOnBill(books, bill_id);
    if (isByBank && !bankAccountOf(books, party_id)) {
      throw new Refusal(409, `${partyName(books, party_id)} has no bank account yet.`);
    }
    if (payment_hold) throw new Refusal(409, `${doc_no} is on hold.`);
    if (amount <= 0 || due <= 0) throw new Refusal(400, `Nothing is due on ${doc_no}.`);
    if (amount > due && !allow_on_account) throw new Refusal(400, `Less is due on ${doc_no}.`);
    if (amount !== roundToPaisa(amount)) throw new Refusal(400, 'Nobody can be paid less than a paisa.');
    const code = apply_withholding && !is_reimbursement ? withholdingCodeFor(books, party_id) : undefined;
    return {
      bill_id,
      party_id,
      amount,
      withholding: withheldFrom(Math.min(amount, due), code),
      on_account: Math.max(0, amount - due),
      withholding_tax_code_id: code?.id ?? null,
      withholding_certificate_id: null,
    };
  });
  const run: PaymentRun = {
    id: books.next('payment-run'),
    status: 'draft',
    ...rest,
    applications: paid,
    payouts: [],
    journal_entry_id: null,
  };
  const { payment_method: wallet } = run;
  if (wallet === 'bkash' || wallet === 'nagad' || wallet === 'rocket') {
    run.payouts = paid.map(({ party_id, amount, withholding, bill_id }) => ({
      id: books.next('payout'),
      party_id,
      wallet,
      beneficiary_number: walletNumber(books, party_id, wallet),
      amount: amount - withholding,
      reference: billOf(books, bill_id).doc_no ?? `#${bill_id}`,
      status: 'pending',
    }));
  }
  if (needsApproval(books, 'payment_run', totalOfRun(run))) run.status = 'pending_approval';
  else payRun(books, run, by);
  // Only stored if it wasn't refused, because a refused run would be of no use.
  books.get(paymentRuns).push(run);
  return run;
}

/** Posts a run, and issues certificates for the withheld tax. */
export function payRun(books: Store, run: PaymentRun, by: number): void {
  if (run.status === 'pending_approval') throw new Refusal(409, 'This payment run has to be approved first.');
  for (const { bill_id, amount, on_account = 0 } of run.applications) {
    // Another run may have paid the same bill before this one was approved.
    if (dueOnBill(books, bill_id) < amount - on_account)
      throw new Refusal(409, `${billOf(books, bill_id).doc_no} has been paid meanwhile.`);
  }
  // Its month may have been closed before the approval. Then it is paid today.
  if (run.status === 'approved') run.run_date = openDayFor(books, run.run_date);
  postPaymentRun(books, run, by);
  for (const payment of run.applications) {
    const { party_id, bill_id, withholding: tax, on_account = 0 } = payment;
    const code = books.get(taxCodes).find(({ id }) => id === payment.withholding_tax_code_id);
    if (!code || tax === 0) continue;
    const paid = { party_id, bill_id, amount: payment.amount - on_account, tax, day: run.run_date };
    payment.withholding_certificate_id = certifyWithholding(books, code, paid);
  }
}

export function voidBill(books: Store, bill: Bill, by: number): void {
  if (bill.status === 'void') throw new Refusal(409, 'This bill is void already.');
  if (bill.status === 'posted') {
    const isPaid = books
      .get(paymentRuns)
      .some(
        ({ status, applications }) =>
          status === 'posted' && applications.some((one) => one.bill_id === bill.id),
      );
    if (isPaid) throw new Refusal(409, 'This bill has been paid.');
    const asset = books.get(assets).find(({ vendor_bill_id }) => vendor_bill_id === bill.id);
    if (asset?.status === 'active') {
      throw new Refusal(409, 'An asset was registered with this bill. Dispose of it first.');
    }
    const { date, memo } = reverse(books, bill.journal_entry_id as number, { date: today(), by });
    if (asset) {
      // The disposal has already removed the cost from the assets, so the reversal lowers the loss instead.
      const sides = [
        { account_id: accountFor(books, 'fixed_assets').id, amount: asset.cost },
        { account_id: accountFor(books, 'disposal').id, amount: -asset.cost },
      ];
      post(books, sides, { type: 'disposal', id: asset.id, date, memo, by });
    }
  }
  bill.status = 'void';
}
