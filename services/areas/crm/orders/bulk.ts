import { z } from 'zod';
import { ids as idList } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { id, ids } from '../../../crm/fields';
import { keepNewest } from '../../../crm/orders/board';
import { courierJobs, queueBooking } from '../../../crm/orders/booking';
import { forEachOrder, moveJob, startMove } from '../../../crm/orders/bulk';
import { overrideStatus, recycleOrder, transitionOrder } from '../../../crm/orders/changes';
import { bulkActions, orderSettings } from '../../../crm/settings/settings';
import { colleague } from '../../../crm/staff/staff';
import { requirePermission } from '../../../crm/userPermissions';
import { crm } from '../../../services';

const reason = z.strictObject({ reason: z.string().min(1).optional() });

/** Bulk actions on orders, each with its own parameters. */
const action = z.discriminatedUnion('action', [
  z.strictObject({
    order_ids: ids,
    action: z.literal('assign'),
    params: z.strictObject({ user_id: id, method: z.string().min(1) }),
  }),
  z.strictObject({ order_ids: ids, action: z.literal('book'), params: z.strictObject({ courier_id: id }) }),
  z.strictObject({ order_ids: ids, action: z.literal('cancel'), params: reason }),
  z.strictObject({ order_ids: ids, action: z.literal('hold'), params: reason }),
  z.strictObject({
    order_ids: ids,
    action: z.literal('override_status'),
    params: z.strictObject({ to_status_code: z.string(), reason: z.string() }),
  }),
  z.strictObject({ order_ids: ids, action: z.literal('recycle') }),
  z.strictObject({
    action: z.literal('recycle_duplicates_keep_one'),
    params: z.strictObject({
      workflow_code: z.enum(['raw', 'approved']),
      workflow_column_key: z.string(),
      duplicates_scope: z.enum(['column', 'workflow']),
      keep: z.literal('newest'),
      dry_run: z.boolean(),
    }),
  }),
]);

const REQUIRED_PERMISSIONS = {
  assign: 'action.order.edit',
  book: 'action.order.edit',
  cancel: 'action.order.edit',
  hold: 'action.order.hold',
  override_status: 'action.order.override_status',
  recycle: 'action.order.recycle',
  recycle_duplicates_keep_one: 'action.order.recycle',
} as const;

const flags = z
  .strictObject({
    update_status: z.boolean(),
    confirm: z.boolean(),
    cancel: z.boolean(),
    hold: z.boolean(),
    book: z.boolean(),
  })
  .partial();

export default [
  crm.post('/api/v1/orders/bulk/', { body: action }, ({ company, user, body }) => {
    // A dry run changes nothing, so it needs no permission.
    const onlyLooks = body.action === 'recycle_duplicates_keep_one' && body.params.dry_run;
    if (!onlyLooks) requirePermission(user, REQUIRED_PERMISSIONS[body.action]);
    switch (body.action) {
      case 'assign': {
        const { user_id } = body.params;
        const agent = colleague(company, user_id);
        if (!agent?.active)
          throw new Refusal(400, `No active colleague has the id ${user_id}.`, 'unknown_user');
        return forEachOrder(company, body.order_ids, (order) => {
          order.assigned_user = user_id;
        });
      }
      case 'book':
        return forEachOrder(company, body.order_ids, (order) => {
          const job = queueBooking(company, user, order, body.params.courier_id);
          return { job_id: job.id, job_status: job.status };
        });
      case 'cancel':
      case 'hold': {
        const to = body.action === 'cancel' ? 'cancelled' : 'hold';
        return forEachOrder(company, body.order_ids, (order) => {
          transitionOrder(company, user, order, to, { via: 'bulk', reason: body.params.reason });
        });
      }
      case 'override_status':
        return forEachOrder(company, body.order_ids, (order) => {
          overrideStatus(company, user, order, body.params.to_status_code, body.params.reason);
        });
      case 'recycle':
        return forEachOrder(company, body.order_ids, (order) => {
          recycleOrder(company, order);
        });
      case 'recycle_duplicates_keep_one': {
        const { extras, kept, truncated } = keepNewest(company, user, body.params);
        const rest_ids = extras.map((order) => order.id);
        if (body.params.dry_run) return { rest_ids, kept, truncated };
        const result = forEachOrder(company, rest_ids, (order) => {
          recycleOrder(company, order);
        });
        return { ...result, recycle_ids: rest_ids, kept, truncated };
      }
    }
  }),

  crm.post(
    '/api/v1/orders/bulk-move-async/',
    {
      permission: 'action.order.edit',
      body: {
        order_ids: ids,
        params: z.strictObject({
          to_workflow_code: z.enum(['raw', 'approved']),
          to_column_key: z.string(),
          incomplete_subbucket: z.string().min(1).optional(),
          hold_until: z
            .string()
            .regex(/^\d{4}-\d{2}-\d{2}T00:00:00$/)
            .optional(),
          reason: z.string().min(1).optional(),
        }),
      },
    },
    ({ company, user, body }) => startMove(company, user, body.order_ids, body.params),
  ),

  crm.get('/api/v1/orders/bulk-jobs/:job/', {}, ({ company, params }) => moveJob(company, params.job ?? '')),

  crm.get('/api/v1/courier-jobs/', { query: { ids: idList } }, ({ company, query }) => ({
    jobs: company.get(courierJobs).filter((job) => query.ids.includes(job.id)),
  })),

  crm.get('/api/v1/orders/bulk-actions-config/', {}, ({ company }) => company.get(bulkActions)),

  crm.put(
    '/api/v1/orders/bulk-actions-config/',
    {
      permission: 'feature.order_workflow_columns',
      body: {
        dropdown_enabled: z.boolean().optional(),
        intermediate_menu_enabled: z.boolean().optional(),
        raw: flags.optional(),
        approved: flags.optional(),
      },
    },
    ({ company, body: { raw, approved, ...switches } }) => {
      const config = company.get(bulkActions);
      Object.assign(config.raw, raw);
      Object.assign(config.approved, approved);
      return Object.assign(config, switches);
    },
  ),

  crm.get('/api/v1/orders/queue-settings/', {}, ({ company }) => company.get(orderSettings)),

  crm.patch(
    '/api/v1/orders/queue-settings/',
    { permission: 'feature.order_workflow_columns', body: { assigned_mode: z.boolean() } },
    ({ company, body }) => Object.assign(company.get(orderSettings), body),
  ),
];
