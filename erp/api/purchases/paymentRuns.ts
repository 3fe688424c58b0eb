import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { ApiError } from '../../../common/office/calls/ApiError';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always, whenNotNull } from '../../../common/office/calls/query';
import { t } from '../../frame/useTranslation';
import { companyQueryString, dayParameter, ifStatus, withCompanyId } from '../company';
import { saveFile } from '../files';
import { get, post } from '../request';
import { touchedByBill } from './bills';
import { billsPaidElsewhere, type ChangedBill, type Due, findChangedBills } from './paidMeanwhile';

/** Vendor payments: bills due, payment runs, and payouts to mobile wallets. */

export interface ProposalBill {
  bill_id: number;
  doc_no: string;
  party_id: number;
  party_name: string;
  due_date: string | null;
  amount_due: string;
  wht_tax_code: string | null;
  bkash_number: string | null;
  nagad_number: string | null;
  rocket_number: string | null;
}

export const PAYMENT_METHODS = ['beftn', 'rtgs', 'bkash', 'nagad', 'rocket'] as const;
export type PaymentMethod = (typeof PAYMENT_METHODS)[number];
/** These methods need the vendor's wallet number. */
export const isMobileWalletMethod = (method: string) => ['bkash', 'nagad', 'rocket'].includes(method);

export interface PayoutInstruction {
  id: number;
  party_id: number;
  wallet: string;
  beneficiary_number: string;
  amount: string;
  reference: string;
  status: string;
  qr_payload: string;
  deep_link: string;
}
export interface PaymentApplication {
  bill_id: number;
  party_id: number;
  amount: string;
  on_account_amount?: string;
  withholding_amount?: string;
  withholding_tax_code_id: number | null;
  withholding_certificate_id: number | null;
}
export interface PaymentRun {
  id: number;
  status: 'draft' | 'pending_approval' | 'approved' | 'posted';
  payment_method: PaymentMethod;
  run_date: string;
  cash_account_id: number;
  /** The amount that is actually paid out. */
  total_amount: string;
  on_account_amount?: string;
  withholding_amount?: string;
  withholding_status: { state: string; message: string };
  applications: PaymentApplication[];
  payout_instructions: PayoutInstruction[];
}

interface ProposalFilter {
  due_before?: string | undefined;
  party_id?: number | null | undefined;
  include_held?: boolean | undefined;
}

export const listPaymentProposals = ({ due_before, party_id, include_held }: ProposalFilter = {}) =>
  get<{ bills: ProposalBill[]; total_due: string; count: number }>(
    `/pay/proposals${companyQueryString({
      due_before: dayParameter(due_before),
      party_id: whenNotNull(party_id),
      include_held: include_held ? always(true) : undefined,
    })}`,
  );
export const listPaymentRuns = () => get<PaymentRun[]>(`/pay/runs${companyQueryString()}`);
export const downloadPaymentRunBankFile = (id: number, format?: 'beftn' | 'rtgs') =>
  saveFile(`/pay/runs/${id}/bank-file${companyQueryString({ format })}`, { fallbackName: 'bank_file.csv' });

export const paymentRunQueries = {
  proposals: (filter: ProposalFilter = {}) =>
    queryOptions({ queryKey: ['pay-proposals', filter], queryFn: () => listPaymentProposals(filter) }),
  list: () => queryOptions({ queryKey: ['pay-runs'], queryFn: listPaymentRuns }),
};

export interface NewPaymentRun {
  run_date: string;
  cash_account_id: number;
  payment_method: PaymentMethod;
  apply_withholding: boolean;
  allow_on_account?: boolean;
  memo?: string;
  applications: { bill_id: number; amount: string }[];
}
/** `seen` holds the amounts due when the bills were selected. It is not sent. */
type PaymentOrder = NewPaymentRun & { seen?: Due[] };

const touchedByRun = () => [['pay-runs'], ['wht-certs'], ...touchedByBill()];

const refusal = (message: string, code: string, details?: unknown) =>
  new ApiError(409, { error: { message, code, details } }, message);

/** The selected bills that have changed since, or that another run is about to pay. */
async function changedSince({ seen = [] }: PaymentOrder): Promise<ChangedBill[]> {
  if (seen.length === 0) return [];
  const [payable, owed, runs] = await Promise.all([
    listPaymentProposals(),
    listPaymentProposals({ include_held: true }),
    listPaymentRuns(),
  ]);
  return findChangedBills(seen, { payable: payable.bills, owed: owed.bills, runs });
}
const BILLS_CHANGED = 'bills_changed';
/** The changed bills because of which a payment was rejected, if that is the error. */
export const changedBillsOf = (error: unknown): ChangedBill[] =>
  error instanceof ApiError && error.code === BILLS_CHANGED ? (error.details as ChangedBill[]) : [];

const findRun = async (id: number) => (await listPaymentRuns()).find((run) => run.id === id);

/**
 * Returns the run if another user has already posted it: then less is due on its bills because of its own payment.
 * Throws if the bills were paid otherwise.
 */
async function postedMeanwhile(id: number): Promise<PaymentRun | undefined> {
  const [{ bills }, run] = await Promise.all([listPaymentProposals({ include_held: true }), findRun(id)]);
  if (run?.status === 'posted') return run;
  const paid = run ? billsPaidElsewhere(run, bills) : [];
  if (paid.length === 0) return undefined;
  throw refusal(t('ap.payments.paidElsewhere', { bills: paid.map((bill) => `#${bill}`).join(', ') }), 'paid');
}

const runStep = (action: string, ...states: PaymentRun['status'][]) =>
  defineChange({
    async send({ id, ...body }: { id: number; comment?: string }) {
      const posted = action === 'post' ? await postedMeanwhile(id) : undefined;
      return (
        posted ?? post<PaymentRun>(`/pay/runs/${id}/${action}${companyQueryString()}`, withCompanyId(body))
      );
    },
    invalidates: touchedByRun,
    async retry({ id }) {
      const run = await findRun(id);
      return run && ifStatus(run, ...states);
    },
  });

const isPaidBy = (
  run: PaymentRun,
  { run_date, cash_account_id, payment_method, applications }: NewPaymentRun,
) =>
  run.run_date === run_date &&
  run.cash_account_id === cash_account_id &&
  run.payment_method === payment_method &&
  run.applications.length === applications.length &&
  applications.every(({ bill_id, amount }) =>
    run.applications.some(
      (paid) =>
        paid.bill_id === bill_id &&
        Math.abs(Number(paid.amount) + Number(paid.on_account_amount ?? 0) - Number(amount)) < 0.00005,
    ),
  );

export const paymentRunChanges = {
  /** Pays immediately, unless the run needs approval. */
  createPaymentRun: defineChange({
    async send({ seen, ...run }: PaymentOrder) {
      const changed = await changedSince({ ...run, seen });
      if (changed.length > 0) throw refusal(t('ap.payments.billsChanged'), BILLS_CHANGED, changed);
      return post<PaymentRun>('/pay/runs', withCompanyId({ allow_on_account: true, ...run, post: true }));
    },
    invalidates: touchedByRun,
    retry: newIn(listPaymentRuns, isPaidBy),
  }),
  approvePaymentRun: runStep('approve', 'approved', 'posted'),
  rejectPaymentRun: runStep('reject', 'draft'),
  postPaymentRun: runStep('post', 'posted'),
  confirmPayout: defineChange({
    send: (id: number): Promise<unknown> =>
      post(`/pay/payouts/${id}/confirm${companyQueryString()}`, withCompanyId()),
    invalidates: () => [['pay-runs']],
    retry: 'idempotent',
  }),
};

/** Payment runs above this have to be approved, unless a rule says otherwise. */
export const DEFAULT_PAYMENT_RUN_THRESHOLD = '50000.00';
export const paymentRunApprovalThreshold = (
  rules: readonly { doc_type: string; amount_threshold: string; active?: boolean }[],
): string =>
  rules.find(({ doc_type, active }) => doc_type === 'payment_run' && active !== false)?.amount_threshold ??
  DEFAULT_PAYMENT_RUN_THRESHOLD;
/** False if either isn't a number. */
export const exceedsThreshold = (amount: string, threshold: string): boolean =>
  Number.isFinite(Number(threshold)) && Number(amount) > Number(threshold);
