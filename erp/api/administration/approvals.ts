import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { whenNotNull, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, getList, withCompanyId } from '../company';
import { patch, post } from '../request';

/** Approval rules (the amount from which on a document needs approval) and the decisions made. */

export const APPROVED_DOC_TYPES = ['vendor_bill', 'expense_report', 'payment_run'] as const;
export type ApprovedDocType = (typeof APPROVED_DOC_TYPES)[number];
/** Options of a filter; the empty string stands for all types. */
export const APPROVAL_DOC_TYPES = ['', ...APPROVED_DOC_TYPES] as const;

export interface ApprovalRule {
  id: number;
  doc_type: ApprovedDocType;
  amount_threshold: string;
  active: boolean;
}
export interface ApprovalDecision {
  id: number;
  doc_type: ApprovedDocType;
  doc_id: number;
  action: string;
  actor_user_id: number | null;
  amount_snapshot: string;
  comment: string | null;
  at: string;
}
interface DecisionFilter {
  doc_type?: string | undefined;
  doc_id?: number | null | undefined;
}

export const listApprovalRules = () => getList<ApprovalRule>(`/wfl/rules${companyQueryString()}`);
export const listApprovalDecisions = ({ doc_type, doc_id }: DecisionFilter = {}) =>
  getList<ApprovalDecision>(
    `/wfl/decisions${companyQueryString({ doc_type: whenSet(doc_type), doc_id: whenNotNull(doc_id) })}`,
  );

export const approvalQueries = {
  rules: () => queryOptions({ queryKey: ['wfl-rules'], queryFn: listApprovalRules }),
  decisions: (filter: DecisionFilter = {}) =>
    queryOptions({ queryKey: ['wfl-decisions', filter], queryFn: () => listApprovalDecisions(filter) }),
};

export const approvalChanges = {
  createApprovalRule: defineChange({
    send: (rule: Omit<ApprovalRule, 'id'>): Promise<unknown> => post('/wfl/rules', withCompanyId(rule)),
    invalidates: () => [['wfl-rules']],
    retry: newIn(listApprovalRules, containsValues),
  }),
  updateApprovalRule: defineChange({
    async send({ id, ...edit }: Edit<Pick<ApprovalRule, 'amount_threshold' | 'active'>>): Promise<unknown> {
      const rule = (await listApprovalRules()).find((one) => one.id === id);
      return patch(`/wfl/rules/${id}`, withCompanyId(mergeFields(edit, rule)));
    },
    invalidates: () => [['wfl-rules']],
    retry: 'idempotent',
  }),
};
