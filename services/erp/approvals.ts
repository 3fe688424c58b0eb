import { isoTime } from '../core/days';
import { type Store, sampleTable, table } from '../core/store';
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

export const approvalRules = sampleTable((): ApprovalRule[] => [
  { id: 1, doc_type: 'vendor_bill', amount_threshold: taka(25_000), active: true },
  { id: 2, doc_type: 'payment_run', amount_threshold: taka(100_000), active: true },
  { id: 3, doc_type: 'expense_report', amount_threshold: taka(0), active: false },
]);

export const approvalDecisions = table((): ApprovalDecision[] => []);

/** Payment runs are looked at above this, also where no rule says so. */
const USUAL_LIMIT: Partial<Record<DocType, Money>> = { payment_run: taka(50_000) };

export function needsApproval(books: Store, docType: DocType, amount: Money): boolean {
  const rule = books.get(approvalRules).find(({ doc_type, active }) => doc_type === docType && active);
  return amount > (rule?.amount_threshold ?? USUAL_LIMIT[docType] ?? Number.POSITIVE_INFINITY);
}

export function recordDecision(
  books: Store,
  decision: Pick<ApprovalDecision, 'doc_type' | 'doc_id' | 'action' | 'amount_snapshot'> & {
    comment?: string | undefined;
    by: number;
  },
): void {
  const { by, comment, ...rest } = decision;
  books.get(approvalDecisions).unshift({
    id: books.next('approval-decision'),
    ...rest,
    comment: comment || null,
    actor_user_id: by,
    at: isoTime(Date.now()),
  });
}
