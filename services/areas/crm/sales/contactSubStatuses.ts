import { z } from 'zod';
import { offFlag } from '../../../core/fields';
import { id as oneId, required } from '../../../crm/fields';
import { createSubStatus, deleteSubStatus, subStatusOf } from '../../../crm/sales/contactChanges';
import { setMoveActive, subStatuses, subStatusMoves } from '../../../crm/sales/subStatuses';
import { crm } from '../../../services';

const MANAGE = 'feature.contact_sub_status';

/** Sub-statuses of contacts and the transitions between them. */
export default [
  crm.get(
    '/api/v1/contacts/sub-statuses/',
    { query: { active_only: offFlag.optional() } },
    ({ company, query }) =>
      company
        .get(subStatuses)
        .filter(({ active }) => active || query.active_only === false)
        .sort((one, other) => one.display_order - other.display_order),
  ),

  crm.post(
    '/api/v1/contacts/sub-statuses/',
    { permission: MANAGE, body: { code: z.string(), label_bn: z.string(), color: z.string() } },
    ({ company, body }) => {
      required(body.label_bn, 'The label');
      return createSubStatus(company, body);
    },
  ),

  crm.patch(
    '/api/v1/contacts/sub-statuses/:id/',
    {
      permission: MANAGE,
      body: {
        label_bn: z.string().min(1).optional(),
        color: z.string().min(1).optional(),
        active: z.boolean().optional(),
      },
    },
    ({ company, id, body }) => {
      const status = subStatusOf(company, id);
      if (body.label_bn) status.label_bn = body.label_bn;
      if (body.color) status.color = body.color;
      if (body.active !== undefined && !status.is_system) status.active = body.active;
      return status;
    },
  ),

  crm.delete('/api/v1/contacts/sub-statuses/:id/', { permission: MANAGE }, ({ company, id }) => {
    deleteSubStatus(company, subStatusOf(company, id));
  }),

  crm.get('/api/v1/contacts/sub-statuses/transitions/', {}, ({ company }) =>
    subStatusMoves(company).map(({ from, to, active }) => ({
      from_status: subStatusOf(company, from),
      to_status: subStatusOf(company, to),
      active,
    })),
  ),

  crm.post(
    '/api/v1/contacts/sub-statuses/transitions/toggle/',
    { permission: MANAGE, body: { from_status_id: oneId, to_status_id: oneId, enabled: z.boolean() } },
    ({ company, body }) => {
      const from = subStatusOf(company, body.from_status_id);
      const to = subStatusOf(company, body.to_status_id);
      setMoveActive(company, from.id, to.id, body.enabled);
      return { from_status: from, to_status: to, active: body.enabled };
    },
  ),
];
