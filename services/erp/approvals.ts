import { table } from '../core/store';
import { type Money, taka } from './money';

export const APPROVED_DOCUMENTS = ['vendor_bill', 'expense_report', 'payment_run'] as const;
type DocType = (typeof APPROVED_DOCUMENTS)[number];

/** From which amount on somebody else has to agree. */
export interface ApprovalRule {
  id: number;
  doc_type: DocType;
  amount_threshold: Money;
  active: boolean;
}

export interface ApprovalDecision {
  id: number;
  doc_type: DocType;
  doc_id: number;
  action: 'approve' | 'reject';
  actor_user_id: number | null;
  amount_snapshot: Money;
  comment: string | null;
  at: string;
}

export const approvalRules = table((): ApprovalRule[] => [
  { id: 1, doc_type: 'vendor_bill', amount_threshold: taka(25_000), active: true },
  { id: 2, doc_type: 'payment_run', amount_threshold: taka(100_000), active: true },
  { id: 3, doc_type: 'expense_report', amount_threshold: taka(0), active: false },
]);

export const approvalDecisions = table((): ApprovalDecision[] => []);
