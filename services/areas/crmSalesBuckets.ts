import { z } from 'zod';
import { flag, int, off, text } from '../core/fields';
import { page } from '../core/paging';
import { Refusal } from '../core/refusal';
import type { Store } from '../core/store';
import { id, ids, required } from '../crm/fields';
import { need } from '../crm/rights';
import {
  bucketsOf,
  changeBucket,
  createBucket,
  createDataQueue,
  dataQueueOf,
  dataQueues,
  type Module,
  placements,
  queueAssignees,
  removeBucket,
  reorderBuckets,
  switchRule,
  transferBucket,
  transferContacts,
  transferRules,
} from '../crm/salesBuckets';
import { salesBoard, salesRowJson } from '../crm/salesRows';
import { colleague } from '../crm/staff';
import { crm } from '../services';

const module = z.enum(['upselling', 'tellysales']);

const MANAGE: Record<Module, string> = {
  upselling: 'feature.upsell_session',
  tellysales: 'feature.tellysales_session',
};
const ASSIGN = 'action.contact.assign_upsell_status';

/** Everybody's number by bucket and data queue. */
const countsOf = (company: Store) =>
  Object.fromEntries([...salesBoard(company)].map(([code, rows]) => [code, rows.length]));

const assignmentsOf = (company: Store) =>
  [...company.get(queueAssignees)].map(([data_queue_code, user_id], index) => ({
    id: index + 1,
    data_queue_code,
    user_id,
    active: true,
  }));

/** The buckets of the upselling and telesales boards, and the data queues that both share. */
export default [
  crm.get(
    '/api/v1/contacts/status-definitions/',
    { query: { module, active_only: off.optional() } },
    ({ company, query }) =>
      bucketsOf(company, query.module).filter(({ active }) => active || query.active_only === false),
  ),

  crm.get('/api/v1/contacts/status-definitions/counts/', { query: { module } }, ({ company }) =>
    countsOf(company),
  ),

  crm.post(
    '/api/v1/contacts/status-definitions/',
    { body: { module, label_bn: z.string() } },
    ({ company, user, body }) => {
      need(user, MANAGE[body.module]);
      return Response.json(createBucket(company, body.module, body.label_bn), { status: 201 });
    },
  ),

  crm.post(
    '/api/v1/contacts/status-definitions/reorder/',
    { query: { module }, body: { ordered_codes: z.array(z.string()).min(1) } },
    ({ company, user, query, body }) => {
      need(user, MANAGE[query.module]);
      return reorderBuckets(company, query.module, body.ordered_codes);
    },
  ),

  crm.post(
    '/api/v1/contacts/status-definitions/transfer/',
    { query: { module }, body: { from_code: z.string(), to_code: z.string() } },
    ({ company, user, query, body }) => {
      need(user, MANAGE[query.module]);
      return { moved: transferBucket(company, query.module, body.from_code, body.to_code) };
    },
  ),

  crm.patch(
    '/api/v1/contacts/status-definitions/:code/',
    {
      query: { module },
      body: {
        label_bn: z.string().optional(),
        code: z.string().optional(),
        active: z.literal(true).optional(),
      },
    },
    ({ company, user, params, query, body }) => {
      need(user, MANAGE[query.module]);
      return changeBucket(company, query.module, params.code ?? '', body);
    },
  ),

  crm.delete(
    '/api/v1/contacts/status-definitions/:code/',
    { query: { module, transfer_to_code: text.optional(), permanent: flag.optional() } },
    ({ company, user, params, query }) => {
      need(user, MANAGE[query.module]);
      removeBucket(company, query.module, params.code ?? '', {
        transferTo: query.transfer_to_code,
        permanent: query.permanent,
      });
    },
  ),

  crm.get(
    '/api/v1/contacts/upsell-status-transitions/',
    { query: { from_code: text.optional() } },
    ({ company, query }) =>
      company
        .get(transferRules)
        .filter(({ from }) => !query.from_code || from === query.from_code)
        .map(({ from, to, active }) => ({ from_code: from, to_status_code: to, active })),
  ),

  crm.post(
    '/api/v1/contacts/upsell-status-transitions/toggle/',
    { body: { from_code: z.string(), to_code: z.string(), enabled: z.boolean() } },
    ({ company, user, body }) => {
      need(user, MANAGE.upselling);
      const { from, to, active } = switchRule(company, body.from_code, body.to_code, body.enabled);
      return { from_code: from, to_status_code: to, active };
    },
  ),

  crm.get('/api/v1/contacts/data-queues/', {}, ({ company }) => company.get(dataQueues)),

  crm.post('/api/v1/contacts/data-queues/', {}, ({ company }) =>
    Response.json(createDataQueue(company), { status: 201 }),
  ),

  crm.patch(
    '/api/v1/contacts/data-queues/:code/',
    { body: { label: z.string(), sub_label: z.string().min(1).nullable() } },
    ({ company, params, body }) =>
      Object.assign(dataQueueOf(company, params.code ?? ''), {
        label: required(body.label, 'The label'),
        sub_label: body.sub_label,
      }),
  ),

  crm.get('/api/v1/contacts/data-queue-assignments/', {}, ({ company }) => assignmentsOf(company)),

  crm.post(
    '/api/v1/contacts/data-queue-assignments/',
    { body: { data_queue_code: z.string(), user_id: id } },
    ({ company, body }) => {
      if (!colleague(company, body.user_id)?.active) {
        throw new Refusal(400, `No active colleague has the id ${body.user_id}.`, 'unknown_user');
      }
      const { code } = dataQueueOf(company, body.data_queue_code);
      company.get(queueAssignees).set(code, body.user_id);
      return assignmentsOf(company).find(({ data_queue_code }) => data_queue_code === code);
    },
  ),

  crm.delete('/api/v1/contacts/data-queue-assignments/:code/', {}, ({ company, params }) => {
    company.get(queueAssignees).delete(dataQueueOf(company, params.code ?? '').code);
  }),

  crm.get(
    '/api/v1/contacts/data-queue-contacts/',
    { query: { data_queue_code: text, page_size: int.optional(), cursor: text.optional() } },
    ({ company, query: { data_queue_code, page_size = 50, cursor } }) => {
      const rows = salesBoard(company).get(dataQueueOf(company, data_queue_code).code) ?? [];
      const { results, next_cursor } = page(rows, { cursor, size: page_size });
      return { results: results.map((row) => salesRowJson(company, row)), next_cursor };
    },
  ),

  crm.post(
    '/api/v1/contacts/data-queue-contact-assignments/',
    { body: { contact_ids: ids, data_queue_code: z.string() } },
    ({ company, user, body }) => {
      need(user, ASSIGN);
      const { code } = dataQueueOf(company, body.data_queue_code);
      for (const contactId of body.contact_ids) company.get(placements).set(contactId, code);
      return { assigned: body.contact_ids.length };
    },
  ),

  crm.delete(
    '/api/v1/contacts/data-queue-contact-assignments/',
    { body: { contact_ids: ids, data_queue_code: z.string().min(1).optional() } },
    ({ company, user, body }) => {
      need(user, ASSIGN);
      const placed = company.get(placements);
      for (const contactId of body.contact_ids) {
        const queue = placed.get(contactId);
        if (queue && (!body.data_queue_code || queue === body.data_queue_code)) placed.delete(contactId);
      }
    },
  ),

  crm.post(
    '/api/v1/contacts/data-queue-transfers/',
    { body: { contact_ids: ids, target_bucket: z.string(), source_bucket: z.string() } },
    ({ company, user, body }) => {
      need(user, ASSIGN);
      transferContacts(company, body.contact_ids, body.source_bucket, body.target_bucket);
      return { moved: body.contact_ids.length };
    },
  ),
];
