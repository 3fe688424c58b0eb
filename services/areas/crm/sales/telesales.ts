import { z } from 'zod';
import { boundaryTime, isoTime } from '../../../core/days';
import { day, int, offFlag, text } from '../../../core/fields';
import { groupBy } from '../../../core/groupBy';
import { outbox } from '../../../core/outbox';
import { paginate } from '../../../core/paging';
import { notFound } from '../../../core/refusal';
import type { Store } from '../../../core/store';
import { decimalText } from '../../../crm/amounts';
import { byId } from '../../../crm/byId';
import { ids, id as oneId, required } from '../../../crm/fields';
import { orders } from '../../../crm/orders/orders';
import { contacts } from '../../../crm/sales/contacts';
import { addLead, findLeads, LEAD_STATUSES, type Lead, leads, readLeads } from '../../../crm/sales/leads';
import { bucketsOf, contactAssignees } from '../../../crm/sales/salesBuckets';
import { boardQuery, findRows, salesBoard, salesDetail, salesRowJson } from '../../../crm/sales/salesRows';
import { colleague, directory } from '../../../crm/staff/staff';
import { crm } from '../../../services';

const targetType = z.enum(['contact', 'lead']);

function leadJson(company: Store, { assignee, updated_at: _, ...lead }: Lead) {
  const person = colleague(company, assignee);
  return {
    ...lead,
    target_type: 'lead' as const,
    created_at: isoTime(lead.created_at),
    assigned_user: person ? { id: person.id, full_name: person.full_name } : null,
  };
}

function assign(
  company: Store,
  type: 'contact' | 'lead',
  targets: readonly number[],
  user: number | null,
): void {
  for (const target of targets) {
    if (type === 'contact') company.get(contactAssignees).set(company.get(contacts).get(target).id, user);
    else byId(company.get(leads), target, 'Lead').assignee = user;
  }
}

/** Phone number of a lead or contact. */
function phoneOf(company: Store, { type, id }: Record<string, string>): string {
  if (type === 'lead') return byId(company.get(leads), Number(id), 'Lead').primary_phone;
  if (type === 'contact')
    return required(company.get(contacts).get(Number(id)).primary_phone ?? '', 'A phone');
  throw notFound('Target');
}

const VIEW = 'action.contact.view_tellysales_status';

/** The board on which staff call leads and customers. */
export default [
  crm.get(
    '/api/v1/contacts/tellysales-status/',
    {
      permission: VIEW,
      query: {
        ...boardQuery,
        sub_status: text.optional(),
        sort: z.literal('sub_status').optional(),
      },
    },
    ({ company, user, query: { bucket, page_size = 50, cursor, sub_status, sort, ...filters } }) => {
      if (bucket !== 'raw_data') {
        const rows = paginate(findRows(company, user, bucket, filters), { cursor, size: page_size });
        const results = rows.results.map((row) => {
          const { contact_id, ...known } = salesRowJson(company, row);
          const { id, invoice_no, status_code, placed_at } = known.order;
          const latest_order = { id, invoice_no, status_code, placed_at };
          return { id: contact_id, target_type: 'contact' as const, ...known, latest_order };
        });
        return { results, next_cursor: rows.next_cursor };
      }
      const found = findLeads(company, user, { ...filters, sub_status, sort });
      const { results, next_cursor } = paginate(found, { cursor, size: page_size });
      return { results: results.map((lead) => leadJson(company, lead)), next_cursor };
    },
  ),

  crm.get(
    '/api/v1/contacts/tellysales-status/definitions/',
    { permission: VIEW, query: { active_only: offFlag.optional() } },
    ({ company, query }) =>
      bucketsOf(company, 'tellysales').filter(({ active }) => active || query.active_only === false),
  ),

  crm.get('/api/v1/contacts/tellysales-status/counts/', { permission: VIEW }, ({ company }) => ({
    ...Object.fromEntries([...salesBoard(company)].map(([code, rows]) => [code, rows.length])),
    raw_data: company.get(leads).length,
    campaign_contacts: company.get(leads).filter((lead) => lead.source === 'campaign').length,
  })),

  crm.get('/api/v1/contacts/tellysales-status/employees/', { permission: VIEW }, ({ company }) =>
    directory(company),
  ),
  crm.get('/api/v1/contacts/tellysales-status/lead-statuses/', { permission: VIEW }, () => LEAD_STATUSES),

  crm.patch(
    '/api/v1/contacts/tellysales-status/leads/:id/status/',
    { permission: VIEW, body: { sub_status: z.enum(LEAD_STATUSES.map(({ code }) => code)) } },
    ({ company, id, body }) =>
      leadJson(
        company,
        Object.assign(byId(company.get(leads), id, 'Lead'), body, { updated_at: Date.now() }),
      ),
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/upload/',
    {
      permission: 'action.tellysales.upload_raw_leads',
      form: true,
      body: { file: z.instanceof(File), source: z.enum(['campaign', 'bulk_upload']).optional() },
    },
    async ({ company, body }) => {
      const rows = await readLeads(body.file);
      for (const row of rows) addLead(company, { ...row, source: body.source ?? 'bulk_upload' });
      return { created_count: rows.length };
    },
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/assign/',
    {
      permission: 'action.contact.assign_tellysales_status',
      body: { target_type: targetType, target_ids: ids, assigned_user_id: oneId },
    },
    ({ company, body }) => {
      assign(company, body.target_type, body.target_ids, body.assigned_user_id);
      return {};
    },
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/unassign/',
    {
      permission: 'action.contact.assign_tellysales_status',
      body: { target_type: targetType, target_ids: ids },
    },
    ({ company, body }) => {
      assign(company, body.target_type, body.target_ids, null);
      return {};
    },
  ),

  /** What each agent sold on top of the items that the customer first ordered. */
  crm.get(
    '/api/v1/contacts/tellysales-status/kpi/',
    {
      permission: VIEW,
      query: { from: day.optional(), to: day.optional(), employee_user_id: int.optional() },
    },
    ({ company, query: { from, to, employee_user_id } }) => {
      const added = company
        .get(orders)
        .all.filter(
          ({ placed_at, recycled }) =>
            !recycled &&
            (!from || placed_at >= boundaryTime(from, 'first')) &&
            (!to || placed_at <= boundaryTime(to, 'last')),
        )
        .flatMap(({ created_by, items }) =>
          items.slice(1).map((line) => ({ ...line, agent: line.added_by ?? created_by })),
        )
        .filter(
          ({ agent }) => agent !== null && (employee_user_id === undefined || agent === employee_user_id),
        );
      const rows = [...groupBy(added, ({ agent }) => agent ?? 0)].map(([user_id, extra]) => {
        const accepted = extra.filter(({ cross_sell_qty }) => cross_sell_qty > 0);
        const revenue = accepted.reduce((sum, line) => sum + line.cross_sell_qty * line.unit_price, 0);
        return {
          user_id,
          full_name: colleague(company, user_id)?.full_name ?? '',
          attempted: extra.length,
          accepted: accepted.length,
          attach_rate_pct: Math.round((accepted.length / extra.length) * 1000) / 10,
          extra_revenue: decimalText(revenue),
        };
      });
      return { rows: rows.sort((one, other) => other.accepted - one.accepted) };
    },
  ),

  crm.get(
    '/api/v1/contacts/tellysales-status/:type/:id/',
    { permission: VIEW },
    ({ company, params, id }) => {
      if (params.type === 'lead') return leadJson(company, byId(company.get(leads), id, 'Lead'));
      if (params.type !== 'contact') throw notFound('Target');
      const { follow_ups: _, ...detail } = salesDetail(company, id);
      return { target_type: 'contact' as const, ...detail };
    },
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/:type/:id/sms/',
    { permission: 'action.tellysales.send_to_lead', body: { body: z.string() } },
    ({ store, company, params, body }) => {
      const message = required(body.body, 'The message');
      store.get(outbox).send({ channel: 'sms', to: phoneOf(company, params), text: message });
      return {};
    },
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/:type/:id/call/',
    { permission: 'action.tellysales.send_to_lead' },
    ({ company, params }) => ({ phone: phoneOf(company, params) }),
  ),
];
