import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { isCopyOf, listAttachments } from '../administration/attachments';
import { companyFormData, companyQueryString, ifStatus, LEDGER_QUERY_KEYS, withCompanyId } from '../company';
import type { DocumentLine, NewDocumentLine } from '../documentLines';
import { get, post } from '../request';
import type { RegisterAsset } from '../treasury/assets';

/** Vendor bills. */

export const BILL_DOC_TYPES = ['standard', 'credit_note', 'debit_note'] as const;
export type BillDocType = (typeof BILL_DOC_TYPES)[number];
export type BillStatus = 'draft' | 'pending_approval' | 'approved' | 'posted' | 'void';

export interface Bill {
  id: number;
  doc_no: string | null;
  doc_type: BillDocType;
  status: BillStatus;
  party_id: number;
  bill_date: string;
  due_date: string | null;
  vendor_invoice_no: string | null;
  origin_bill_id: number | null;
  fiscal_position_id: number | null;
  payment_terms_days: number | null;
  payment_hold: boolean;
  payment_hold_reason: string | null;
  net_total: string;
  grand_total: string;
  amount_due: string;
  journal_entry_id: number | null;
  expense_category_code: string | null;
  memo: string;
  lines: DocumentLine[];
}
/** Possible duplicates of the bill. */
interface WithWarnings {
  duplicate_warnings?: BillDuplicateWarning[];
}
export interface BillDuplicateWarning {
  bill_id: number;
  doc_no: string | null;
  reason: string;
  bill_date: string;
  grand_total: string;
  vendor_invoice_no: string | null;
}
export const duplicateWarningsOf = ({ duplicate_warnings = [] }: WithWarnings) => duplicate_warnings;

export const listBills = () => get<Bill[]>(`/ap/bills${companyQueryString()}`);
export const getBill = (id: number) => get<Bill>(`/ap/bills/${id}${companyQueryString()}`);

export const billQueries = {
  list: () => queryOptions({ queryKey: ['vendor-bills'], queryFn: listBills }),
  detail: (id: number) => queryOptions({ queryKey: ['vendor-bill', id], queryFn: () => getBill(id) }),
};

export interface NewBill {
  party_id: number;
  bill_date: string;
  vendor_invoice_no: string | null;
  doc_type: BillDocType;
  /** The bill that a credit note corrects. */
  origin_bill_id: number | null;
  payment_terms_days: number | null;
  fiscal_position_id: number | null;
  memo?: string;
  lines: NewDocumentLine[];
}

export const touchedByBill = () => [
  ['vendor-bill'],
  ['vendor-bills'],
  ['pay-proposals'],
  ['ap-aging'],
  ['assets'],
  ['total-assets'],
  ['wfl-decisions'],
  ...LEDGER_QUERY_KEYS,
];

/** `states`: the status that the step sets, and those that may have followed since. */
const billStep = <Input extends { id: number }, Answer = unknown>(action: string, ...states: BillStatus[]) =>
  defineChange({
    send: ({ id, ...body }: Input) =>
      post<Answer>(`/ap/bills/${id}/${action}${companyQueryString()}`, withCompanyId(body)),
    invalidates: touchedByBill,
    retry: async ({ id }) => ifStatus(await getBill(id), ...states) as Answer | undefined,
  });

const scanRetry = newIn((_: File) => listAttachments({ entity_type: 'vendor_bill' }), isCopyOf);

export const billChanges = {
  createBill: defineChange({
    send: (bill: NewBill) =>
      post<Bill & WithWarnings>(
        '/ap/bills',
        withCompanyId({
          ...bill,
          origin_bill_id: bill.doc_type === 'credit_note' ? bill.origin_bill_id : null,
        }),
      ),
    invalidates: touchedByBill,
    // Tax codes are not compared, as a fiscal position may have replaced them.
    retry: newIn(listBills, (bill, { origin_bill_id: _, lines, ...sent }) =>
      containsValues(bill, { ...sent, lines: lines.map(({ tax_code_id: __, ...line }) => line) }),
    ),
  }),
  /** Creates a draft from a scanned bill. */
  uploadBillOcrDraft: defineChange({
    send: (file: File) =>
      post<{ bill: Bill & WithWarnings }>('/ap/bills/ocr-draft', companyFormData({ file })),
    invalidates: () => [...touchedByBill(), ['dms-attachments']],
    // Finds the draft of the first attempt by its scan: if there were two drafts, both might get paid.
    retry: {
      ...scanRetry,
      async find(...args) {
        const scan = await scanRetry.find(...args);
        return scan?.owner_id ? { bill: await getBill(scan.owner_id) } : undefined;
      },
    },
  }),
  submitBill: billStep<{ id: number }>('submit', 'pending_approval', 'approved', 'posted'),
  approveBill: billStep<{ id: number; comment?: string }>('approve', 'approved', 'posted'),
  rejectBill: billStep<{ id: number; comment: string }>('reject', 'draft'),
  postBill: billStep<
    { id: number; register_asset?: RegisterAsset },
    { asset_id?: number | null; suggest_register_asset?: boolean }
  >('post', 'posted'),
  voidBill: billStep<{ id: number }>('void', 'void'),
  setBillPaymentHold: defineChange({
    send: ({ id, ...hold }: { id: number; hold: boolean; reason: string | null }) =>
      post<{ payment_hold: boolean }>(`/ap/bills/${id}/hold${companyQueryString()}`, withCompanyId(hold)),
    invalidates: touchedByBill,
    retry: 'idempotent',
  }),
};
