import { z } from 'zod';
import { trueFalse } from '../../../core/fields';
import { typedId } from '../../../crm/fields';
import { createTaskManually, runWorkRules, workRuleOf, workRules } from '../../../crm/inbox/workRules';
import { crm } from '../../../services';

/** Rules that create tasks for orders in certain statuses. */
export default [
  crm.get('/api/v1/wfa/rules/', { query: { active: trueFalse.optional() } }, ({ company, query }) =>
    company.get(workRules).filter(({ active }) => query.active === undefined || active === query.active),
  ),

  crm.post(
    '/api/v1/wfa/rules/:code/activate/',
    {
      permission: 'feature.order_workflow_columns',
      body: { active: z.boolean(), assign_config: z.record(z.string(), z.unknown()).optional() },
    },
    ({ company, params, body }) => Object.assign(workRuleOf(company, params.code ?? ''), body),
  ),

  crm.post(
    '/api/v1/wfa/evaluate/',
    { permission: 'feature.order_workflow_columns', body: { limit: z.number().int().positive().optional() } },
    ({ company, body }) => runWorkRules(company, body.limit ?? 200),
  ),

  crm.post(
    '/api/v1/wfa/rules/:code/fire/',
    {
      permission: 'feature.order_workflow_columns',
      body: { order_id: typedId, force_active: z.literal(true).optional() },
    },
    ({ company, params, body }) =>
      createTaskManually(company, params.code ?? '', body.order_id, body.force_active),
  ),
];
