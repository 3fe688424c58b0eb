import { z } from 'zod';
import { int } from '../core/fields';
import { APPROVED_DOCUMENTS, approvalDecisions, approvalRules } from '../erp/approvals';
import { attachments } from '../erp/attachments';
import { inCompany } from '../erp/fields';
import { moneyText } from '../erp/money';
import { erp } from '../services';

/** Who has to agree to what, and the papers that belong to the documents. */

export default [
  erp.get('/wfl/rules', { query: inCompany }, ({ books, query }) =>
    books(query.company_id)
      .get(approvalRules)
      .map((rule) => ({ ...rule, amount_threshold: moneyText(rule.amount_threshold) })),
  ),

  erp.get(
    '/wfl/decisions',
    { query: { ...inCompany, doc_type: z.enum(APPROVED_DOCUMENTS).optional(), doc_id: int.optional() } },
    ({ books, query }) =>
      books(query.company_id)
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
];
