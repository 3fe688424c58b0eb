import { isoTime } from '../core/days';
import { hasSamples, type Store, table } from '../core/store';
import { type Money, taka } from './money';

export const APPROVED_DOCUMENTS = ['vendor_bill', 'expense_report', 'payment_run'] as const;
type DocType = (typeof APPROVED_DOCUMENTS)[number];

/** Amount from which a document needs an approval. */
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

/** Payment runs above this always need an approval, even if their rule is disabled. */
const DEFAULT_LIMIT = taka(50_000);

/** New companies start with the built-in limit as a rule, so that users see it. */
export const approvalRules = table((books): ApprovalRule[] =>
  hasSamples(books)
    ? [
        { id: 1, doc_type: 'vendor_bill', amount_threshold: taka(25_000), active: true },
        { id: 2, doc_type: 'payment_run', amount_threshold: taka(100_000), active: true },
        { id: 3, doc_type: 'expense_report', amount_threshold: taka(0), active: false },
      ]
    : [{ id: 1, doc_type: 'payment_run', amount_threshold: DEFAULT_LIMIT, active: true }],
);

export const approvalDecisions = table((): ApprovalDecision[] => []);

export function needsApproval(books: Store, docType: DocType, amount: Money): boolean {
  const rule = books.get(approvalRules).find(({ doc_type, active }) => doc_type === docType && active);
  const defaultThreshold = docType === 'payment_run' ? DEFAULT_LIMIT : Number.POSITIVE_INFINITY;
  return amount > (rule?.amount_threshold ?? defaultThreshold);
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
