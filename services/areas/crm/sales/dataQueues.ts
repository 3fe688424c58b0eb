import { z } from 'zod';
import { int, text } from '../../../core/fields';
import { paginate } from '../../../core/paging';
import { Refusal } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { id, ids, required } from '../../../crm/fields';
import {
  createDataQueue,
  dataQueueOf,
  dataQueues,
  placements,
  queueAssignees,
  transferContacts,
} from '../../../crm/sales/salesBuckets';
import { salesBoard, salesRowJson } from '../../../crm/sales/salesRows';
import { colleague } from '../../../crm/staff/staff';
import { crm } from '../../../services';

/** Data queues belong to two boards, and the permission for either is enough. */
const MANAGE = ['feature.upsell_session', 'feature.tellysales_session'] as const;
const VIEW = ['action.contact.view_upsell_status', 'action.contact.view_tellysales_status'] as const;
const ASSIGN = ['action.contact.assign_upsell_status', 'action.contact.assign_tellysales_status'] as const;

const assignmentsOf = (company: Store) =>
  [...company.get(queueAssignees)].map(([data_queue_code, user_id], index) => ({
    id: index + 1,
    data_queue_code,
    user_id,
    active: true,
  }));

/** Lists of contacts that are assigned to one member of staff, on the upselling and the telesales board. */
export default [
  crm.get('/api/v1/contacts/data-queues/', { permission: VIEW }, ({ company }) => company.get(dataQueues)),

  crm.post('/api/v1/contacts/data-queues/', { permission: MANAGE }, ({ company }) =>
    createDataQueue(company),
  ),

  crm.patch(
    '/api/v1/contacts/data-queues/:code/',
    { permission: MANAGE, body: { label: z.string(), sub_label: z.string().min(1).nullable() } },
    ({ company, params, body }) =>
      Object.assign(dataQueueOf(company, params.code ?? ''), {
        label: required(body.label, 'The label'),
        sub_label: body.sub_label,
      }),
  ),

  crm.get('/api/v1/contacts/data-queue-assignments/', { permission: VIEW }, ({ company }) =>
    assignmentsOf(company),
  ),

  crm.post(
    '/api/v1/contacts/data-queue-assignments/',
    { permission: [...MANAGE, ...ASSIGN], body: { data_queue_code: z.string(), user_id: id } },
    ({ company, body }) => {
      if (!colleague(company, body.user_id)?.active) {
        throw new Refusal(400, `No active colleague has the id ${body.user_id}.`, 'unknown_user');
      }
      const { code } = dataQueueOf(company, body.data_queue_code);
      company.get(queueAssignees).set(code, body.user_id);
      return assignmentsOf(company).find(({ data_queue_code }) => data_queue_code === code);
    },
  ),

  crm.delete(
    '/api/v1/contacts/data-queue-assignments/:code/',
    { permission: [...MANAGE, ...ASSIGN] },
    ({ company, params }) => {
      company.get(queueAssignees).delete(dataQueueOf(company, params.code ?? '').code);
    },
  ),

  crm.get(
    '/api/v1/contacts/data-queue-contacts/',
    {
      permission: VIEW,
      query: { data_queue_code: text, page_size: int.optional(), cursor: text.optional() },
    },
    ({ company, query: { data_queue_code, page_size = 50, cursor } }) => {
      const rows = salesBoard(company).get(dataQueueOf(company, data_queue_code).code) ?? [];
      const { results, next_cursor } = paginate(rows, { cursor, size: page_size });
      return { results: results.map((row) => salesRowJson(company, row)), next_cursor };
    },
  ),

  crm.post(
    '/api/v1/contacts/data-queue-contact-assignments/',
    { permission: ASSIGN, body: { contact_ids: ids, data_queue_code: z.string() } },
    ({ company, body }) => {
      const { code } = dataQueueOf(company, body.data_queue_code);
      for (const contactId of body.contact_ids) company.get(placements).set(contactId, code);
      return { assigned: body.contact_ids.length };
    },
  ),

  crm.delete(
    '/api/v1/contacts/data-queue-contact-assignments/',
    { permission: ASSIGN, body: { contact_ids: ids, data_queue_code: z.string().min(1).optional() } },
    ({ company, body }) => {
      const placed = company.get(placements);
      for (const contactId of body.contact_ids) {
        const queue = placed.get(contactId);
        if (queue && (!body.data_queue_code || queue === body.data_queue_code)) placed.delete(contactId);
      }
    },
  ),

  crm.post(
    '/api/v1/contacts/data-queue-transfers/',
    { permission: ASSIGN, body: { contact_ids: ids, target_bucket: z.string(), source_bucket: z.string() } },
    ({ company, body }) => {
      transferContacts(company, body.contact_ids, body.source_bucket, body.target_bucket);
      return { moved: body.contact_ids.length };
    },
  ),
];
