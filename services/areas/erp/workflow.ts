import { z } from 'zod';
import { int } from '../../core/fields';
import { notFound } from '../../core/refusal';
import { APPROVED_DOCUMENTS, type ApprovalRule, approvalDecisions, approvalRules } from '../../erp/approvals';
import { attachments } from '../../erp/attachments';
import { billOf } from '../../erp/bills';
import { reportOf } from '../../erp/expenses';
import { forCompany, inCompany } from '../../erp/fields';
import { journalEntryOf } from '../../erp/journal';
import { moneyField, moneyText } from '../../erp/money';
import { saveAttachment } from '../../erp/scans';
import { erp } from '../../services';

/** Approval rules and requests, and attachments of documents. */

const ruleRecord = (rule: ApprovalRule) => ({
  ...rule,
  amount_threshold: moneyText(rule.amount_threshold),
});

const permission = 'workflow.manage';

/** Finds the document that a file is attached to, so that a wrong id is refused. */
const FIND_OWNER = {
  vendor_bill: billOf,
  expense_report: reportOf,
  journal_entry: journalEntryOf,
  manual: () => undefined,
};

export default [
  erp.get('/wfl/rules', { query: inCompany }, ({ booksOf, query }) =>
    booksOf(query.company_id).get(approvalRules).map(ruleRecord),
  ),

  erp.get(
    '/wfl/decisions',
    { query: { ...inCompany, doc_type: z.enum(APPROVED_DOCUMENTS).optional(), doc_id: int.optional() } },
    ({ booksOf, query }) =>
      booksOf(query.company_id)
        .get(approvalDecisions)
        .filter(({ doc_type }) => !query.doc_type || doc_type === query.doc_type)
        .filter(({ doc_id }) => query.doc_id === undefined || doc_id === query.doc_id)
        .map((decision) => ({ ...decision, amount_snapshot: moneyText(decision.amount_snapshot) })),
  ),

  erp.get(
    '/dms/attachments',
    { query: { entity_type: z.string().optional(), entity_id: int.optional(), company_id: int.optional() } },
    ({ tenant, query }) =>
      tenant.store
        .get(attachments)
        .filter(
          (one) =>
            (!query.entity_type || one.owner_type === query.entity_type) &&
            (query.entity_id === undefined || one.owner_id === query.entity_id) &&
            (query.company_id === undefined || one.company_id === query.company_id),
        )
        .map(({ company_id: _, ...attachment }) => attachment),
  ),

  erp.post(
    '/dms/attachments',
    {
      permission: ['document.manage', 'ap.manage', 'expense.manage'],
      form: true,
      body: {
        company_id: int,
        entity_type: z.enum(['vendor_bill', 'expense_report', 'journal_entry', 'manual']),
        entity_id: int,
        file: z.instanceof(File),
      },
    },
    ({ tenant, booksOf, body: { company_id, entity_type: owner_type, entity_id: owner_id, file } }) => {
      FIND_OWNER[owner_type](booksOf(company_id), owner_id);
      const { company_id: _, ...attachment } = saveAttachment(tenant.store, file, {
        company_id,
        owner_type,
        owner_id,
      });
      return attachment;
    },
  ),

  erp.post(
    '/dms/attachments/:id/deactivate',
    { permission: ['document.manage', 'ap.manage', 'expense.manage'] },
    ({ tenant, id: attachmentId }) => {
      const attachment = tenant.store.get(attachments).find((one) => one.id === attachmentId);
      if (!attachment) throw notFound('Attachment');
      attachment.active = false;
    },
  ),

  erp.post(
    '/wfl/rules',
    {
      permission,
      body: {
        ...forCompany,
        doc_type: z.enum(APPROVED_DOCUMENTS),
        amount_threshold: moneyField,
        active: z.boolean(),
      },
    },
    ({ booksOf, body: { company_id, ...fields } }) => {
      const books = booksOf(company_id);
      const rule = { id: books.next('approval-rule', 3), ...fields };
      // First, because the newest rule for a kind of document applies.
      books.get(approvalRules).unshift(rule);
      return ruleRecord(rule);
    },
  ),

  erp.patch(
    '/wfl/rules/:id',
    { permission, body: { ...forCompany, amount_threshold: moneyField.optional(), active: z.boolean() } },
    ({ booksOf, id: ruleId, body: { company_id, ...change } }) => {
      const rule = booksOf(company_id)
        .get(approvalRules)
        .find((one) => one.id === ruleId);
      if (!rule) throw notFound('Approval rule');
      return ruleRecord(Object.assign(rule, change));
    },
  ),
];
