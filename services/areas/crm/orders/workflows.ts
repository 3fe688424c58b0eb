import { z } from 'zod';
import { flag } from '../../../core/fields';
import { notFound, Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { required } from '../../../crm/fields';
import { boardColumns, columnWithCounts, duplicatesJson } from '../../../crm/orders/board';
import {
  assignStatus,
  clearStatus,
  createColumn,
  deleteColumn,
  hideColumn,
  reorderColumns,
  setTransitionEnabled,
} from '../../../crm/orders/columnChanges';
import { columnOf, type Subbucket, subbuckets } from '../../../crm/orders/columns';
import { orders } from '../../../crm/orders/orders';
import { statuses, transitions } from '../../../crm/orders/statuses';
import { crm } from '../../../services';

const MANAGE = 'feature.order_workflow_columns';

function workflowOf({ workflow }: Record<string, string>) {
  if (workflow !== 'raw' && workflow !== 'approved') throw notFound('Workflow');
  return workflow;
}

const columnIn = (company: Store, params: Record<string, string>) =>
  columnOf(company, workflowOf(params), params.column ?? '');

function subbucketJson(company: Store, subbucket: Subbucket) {
  const count = company
    .get(orders)
    .all.filter(({ recycled, incomplete_subbucket }) => !recycled && incomplete_subbucket === subbucket.code);
  return { ...subbucket, count: count.length };
}

/** Statuses, the rules between them, and the columns of both boards. */
export default [
  crm.get('/api/v1/order-statuses/', {}, ({ company }) => company.get(statuses)),
  crm.get('/api/v1/order-statuses/transitions/', {}, ({ company }) => company.get(transitions)),

  crm.get('/api/v1/order-statuses/transitions/matrix/', {}, ({ company }) => ({
    statuses: company.get(statuses),
    edges: company.get(transitions),
  })),

  crm.put(
    '/api/v1/order-statuses/transitions/matrix/',
    {
      permission: 'feature.order_status_transitions',
      body: { from_code: z.string(), to_code: z.string(), enabled: z.boolean() },
    },
    ({ company, body }) => {
      setTransitionEnabled(company, body.from_code, body.to_code, body.enabled);
      return { edges: company.get(transitions) };
    },
  ),

  crm.get(
    '/api/v1/order-workflows/:workflow/columns/',
    { query: { recycled: flag.optional(), inactive_only: flag.optional() } },
    ({ company, user, params, query }) =>
      boardColumns(company, user, workflowOf(params), {
        recycled: query.recycled,
        inactive: query.inactive_only,
      }),
  ),

  crm.post(
    '/api/v1/order-workflows/:workflow/columns/',
    { permission: MANAGE, body: { label_bn: z.string() } },
    ({ company, user, params, body }) => {
      const label = required(body.label_bn, 'The label');
      return columnWithCounts(company, user, createColumn(company, workflowOf(params), label));
    },
  ),

  crm.put(
    '/api/v1/order-workflows/:workflow/columns/reorder/',
    { permission: MANAGE, body: { ordered_keys: z.array(z.string()) } },
    ({ company, params, body }) => {
      reorderColumns(company, workflowOf(params), body.ordered_keys);
      return {};
    },
  ),

  crm.get(
    '/api/v1/order-workflows/:workflow/columns/:column/duplicates/',
    { query: { scope: z.enum(['workflow', 'aggregate']).optional() } },
    ({ company, user, params, query }) => {
      const { workflow_code, column_key, is_virtual } = columnIn(company, params);
      if (is_virtual) throw new Refusal(400, 'Open one column to see its duplicates.', 'virtual_column');
      return duplicatesJson(company, user, workflow_code, column_key, query.scope ?? 'column');
    },
  ),

  crm.patch(
    '/api/v1/order-workflows/:workflow/columns/:column/',
    { permission: MANAGE, body: { label_bn: z.string(), label_en: z.string().min(1).optional() } },
    ({ company, user, params, body }) => {
      const label_bn = required(body.label_bn, 'The label');
      const column = Object.assign(columnIn(company, params), { label_bn, label_en: body.label_en ?? null });
      return columnWithCounts(company, user, column);
    },
  ),

  crm.post(
    '/api/v1/order-workflows/:workflow/columns/:column/manage/',
    {
      permission: MANAGE,
      body: z.discriminatedUnion('action', [
        z.strictObject({ action: z.literal('assign'), status_code: z.string() }),
        z.strictObject({ action: z.enum(['clear', 'hide', 'restore']) }),
      ]),
    },
    ({ company, user, params, body }) => {
      const column = columnIn(company, params);
      if (body.action === 'assign') assignStatus(company, user, column, body.status_code);
      else if (body.action === 'clear') clearStatus(company, column);
      else if (body.action === 'hide') hideColumn(company, column);
      else column.active = true;
      return columnWithCounts(company, user, column);
    },
  ),

  crm.delete(
    '/api/v1/order-workflows/:workflow/columns/:column/',
    { permission: MANAGE },
    ({ company, params }) => {
      deleteColumn(company, columnIn(company, params));
    },
  ),

  crm.get('/api/v1/incomplete-subbuckets/', {}, ({ company }) =>
    company.get(subbuckets).map((one) => subbucketJson(company, one)),
  ),

  /** `label_bn` creates a new one, `ordered_codes` reorders the existing ones. */
  crm.post(
    '/api/v1/incomplete-subbuckets/',
    {
      permission: MANAGE,
      body: { label_bn: z.string().optional(), ordered_codes: z.array(z.string()).optional() },
    },
    ({ company, body: { label_bn, ordered_codes } }) => {
      const all = company.get(subbuckets);
      if (ordered_codes === undefined) {
        const label = required(label_bn, 'The label');
        const code = `IC_custom_${company.next('subbucket')}`;
        const created = { code, label_bn: label, active: true, is_system: false };
        all.push(created);
        return subbucketJson(company, created);
      }
      if (label_bn !== undefined) throw new Refusal(400, 'Either a label or codes are expected, not both.');
      const wanted = ordered_codes.flatMap((code) => all.find((one) => one.code === code) ?? []);
      if (new Set(wanted).size !== all.length || ordered_codes.length !== all.length) {
        throw new Refusal(400, 'The new order has to name every sub-bucket once.', 'incomplete_order');
      }
      all.splice(0, all.length, ...wanted);
      return all.map((one) => subbucketJson(company, one));
    },
  ),

  crm.patch(
    '/api/v1/incomplete-subbuckets/:code/',
    { permission: MANAGE, body: { label_bn: z.string().optional(), active: z.boolean().optional() } },
    ({ company, params, body }) => {
      const subbucket = company.get(subbuckets).find(({ code }) => code === params.code);
      if (!subbucket) throw notFound('Sub-bucket');
      if (body.label_bn !== undefined) subbucket.label_bn = required(body.label_bn, 'The label');
      if (body.active !== undefined) subbucket.active = body.active;
      return subbucketJson(company, subbucket);
    },
  ),
];
