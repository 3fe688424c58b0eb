import { z } from 'zod';
import { boundaryTime, localTime, readTime } from '../../../core/days';
import { day, int } from '../../../core/fields';
import { Refusal } from '../../../core/refusal';
import { id as oneId, typedId } from '../../../crm/fields';
import {
  bookingRate,
  CALL_OUTCOMES,
  followUpDashboard,
  followUpJson,
  followUpOf,
  followUps,
  isDue,
  scheduleFollowUp,
} from '../../../crm/inbox/followUps';
import { orders } from '../../../crm/orders/orders';
import { contacts } from '../../../crm/sales/contacts';
import { crm } from '../../../services';

/** A typed date and time. Invalid ones are rejected with a readable message. */
const time = z.string().transform((text) => {
  if (!Number.isNaN(readTime(text))) return text;
  const example = localTime(Date.now()).slice(0, '2026-08-08T10:00'.length);
  throw new Refusal(400, `“${text}” is not a time. Write it as ${example}.`, 'invalid_time');
});

/** Follow-up calls to customers. */
export default [
  crm.get('/api/v1/follow-ups/dashboard/', {}, ({ company }) => followUpDashboard(company)),

  crm.get(
    '/api/v1/follow-ups/',
    {
      query: {
        due: z.enum(['today', 'tomorrow', 'this_week', 'overdue']).optional(),
        status: z.enum(['open', 'done']).optional(),
        assignee_user: int.optional(),
        due_gte: day.optional(),
        due_lte: day.optional(),
      },
    },
    ({ company, query }) =>
      company
        .get(followUps)
        .filter(
          (one) =>
            (!query.due || isDue(one.due_at, query.due)) &&
            (!query.status || one.status === query.status) &&
            (query.assignee_user === undefined || one.assignee_user === query.assignee_user) &&
            (!query.due_gte || one.due_at >= boundaryTime(query.due_gte, 'first')) &&
            (!query.due_lte || one.due_at <= boundaryTime(query.due_lte, 'last')),
        )
        .sort((one, other) => one.due_at - other.due_at)
        .map(followUpJson),
  ),

  crm.post(
    '/api/v1/follow-ups/',
    { body: { due_at: time, contact_id: oneId, reason: z.string().min(1) } },
    ({ company, user, body: { contact_id, due_at, reason } }) => {
      company.get(contacts).get(contact_id);
      const assignee_user = user.user_id;
      const created = scheduleFollowUp(company, {
        contact_id,
        reason,
        due_at: readTime(due_at),
        assignee_user,
      });
      return followUpJson(created);
    },
  ),

  crm.post(
    '/api/v1/follow-ups/:id/complete/',
    { body: { outcome: z.enum(CALL_OUTCOMES), result_order_id: typedId.optional() } },
    ({ company, id, body: { outcome, result_order_id = null } }) => {
      const followUp = followUpOf(company, id);
      if (followUp.status !== 'open') throw new Refusal(409, 'This follow-up is done.', 'already_completed');
      if (result_order_id !== null) company.get(orders).get(result_order_id);
      Object.assign(followUp, { status: 'done', outcome, result_order_id, completed_at: Date.now() });
      return followUpJson(followUp);
    },
  ),

  crm.post('/api/v1/follow-ups/:id/reschedule/', { body: { due_at: time } }, ({ company, id, body }) => {
    const followUp = followUpOf(company, id);
    if (followUp.status !== 'open') throw new Refusal(409, 'This follow-up is done.', 'already_completed');
    return followUpJson(Object.assign(followUp, { due_at: readTime(body.due_at) }));
  }),

  crm.get(
    '/api/v1/reports/follow-up-booking-rate/',
    { permission: 'feature.report', query: { from: time.optional(), to: time.optional() } },
    ({ company, query }) => bookingRate(company, query.from, query.to),
  ),
];
