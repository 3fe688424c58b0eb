/*
 * Serves the upsell and tellysales boards, along with the raw leads that are uploaded, assigned,
 * called and written to. Both boards take their rows from findRows and page them, except that the
 * tellysales bucket raw_data is answered from the leads table. A target is either a contact or a
 * lead, named by type and id, and assign and phoneOf hide that the two keep their data in
 * different places. Approving upsells moves orders on through transition, and the KPI figures are
 * computed from the orders at each request.
 */
import { z } from 'zod';
import { day, flag, int, off, text } from '../core/fields';
import { outbox } from '../core/outbox';
import { page } from '../core/paging';
import { notFound } from '../core/refusal';
import type { Store } from '../core/store';
import { decimalText } from '../crm/amounts';
import { forEachOrder } from '../crm/bulk';
import { byId } from '../crm/byId';
import { transition } from '../crm/changes';
import { contacts } from '../crm/contacts';
import { isoTime, moment } from '../crm/days';
import { ids, id as oneId, required } from '../crm/fields';
import { groupBy } from '../crm/groupBy';
import { LEAD_STATUSES, type Lead, leads, readLeads } from '../crm/leads';
import { orderFilters } from '../crm/orderSearch';
import { orders } from '../crm/orders';
import { need } from '../crm/rights';
import { bucketsOf, contactAssignees } from '../crm/salesBuckets';
import { findRows, salesBoard, salesDetail, salesRowJson } from '../crm/salesRows';
import { colleague, directory } from '../crm/staff';
import { crm } from '../services';

/**
 * Reusing the order search's field definitions means that both boards parse these filters just as
 * that search does.
 */
const { source, placed_at_gte, placed_at_lte, status_updated_at_gte, status_updated_at_lte, q } =
  orderFilters;
const { ordering, show_duplicates, duplicates_scope } = orderFilters;

/** What both boards send with a bucket. */
const rowQuery = {
  bucket: text,
  page_size: int.optional(),
  cursor: text.optional(),
  assigned_user: z.union([z.literal('me'), int]).optional(),
  unassigned: flag.optional(),
  q,
  source,
  placed_at_gte,
  placed_at_lte,
  status_updated_at_gte,
  status_updated_at_lte,
  ordering,
  show_duplicates,
  duplicates_scope,
};

const targetType = z.enum(['contact', 'lead']);

/**
 * Takes the assignee's bare id out and sends a small object in its place. The result is null both
 * for an unassigned lead and for an assignee who is not found.
 */
function leadJson(company: Store, { assignee, ...lead }: Lead) {
  const person = colleague(company, assignee);
  return {
    ...lead,
    target_type: 'lead',
    created_at: isoTime(lead.created_at),
    assigned_user: person ? { id: person.id, full_name: person.full_name } : null,
  };
}

/**
 * A null user clears the assignment, which is how the unassign route uses it. A contact's assignee
 * lives in a separate map keyed by contact id, a lead's on the lead itself.
 */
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

/** The phone of whoever is called or written to. */
function phoneOf(company: Store, { type, id }: Record<string, string>): string {
  // The id arrives as text from the path and has to become a number before the lookup.
  if (type === 'lead') return byId(company.get(leads), Number(id), 'Lead').primary_phone;
  if (type === 'contact')
    return required(company.get(contacts).get(Number(id)).primary_phone ?? '', 'A phone');
  throw notFound('Target');
}

const VIEW = 'action.contact.view_tellysales_status';

export default [
  crm.get(
    '/api/v1/contacts/upsell-status/',
    {
      query: {
        ...rowQuery,
        date_range: z.enum(['today', 'yesterday', 'last_week', 'last_14_days', 'last_month']).optional(),
        reorder_at_gte: day.optional(),
        reorder_at_lte: day.optional(),
        sort: z.literal('top').optional(),
      },
    },
    ({ company, user, query: { bucket, page_size = 50, cursor, ...filters } }) => {
      // Paging happens before the rows are turned into JSON, so salesRowJson runs for one page and
      // not for the whole bucket.
      const { results, next_cursor } = page(findRows(company, user, bucket, filters), {
        cursor,
        size: page_size,
      });
      return { results: results.map((row) => salesRowJson(company, row)), next_cursor };
    },
  ),

  crm.get('/api/v1/contacts/upsell-status/employees/', {}, ({ company }) => directory(company)),

  crm.post(
    '/api/v1/contacts/upsell-status/approve/',
    { body: { order_ids: ids } },
    ({ company, user, body }) =>
      forEachOrder(company, body.order_ids, (order) => {
        // Each order goes through transition with 'upsell' passed along, instead of having its
        // status set directly.
        transition(company, user, order, 'confirmed', { via: 'upsell' });
      }),
  ),

  crm.get('/api/v1/contacts/upsell-status/:id/', {}, ({ company, id }) => salesDetail(company, id)),

  crm.get(
    '/api/v1/contacts/tellysales-status/',
    {
      query: {
        ...rowQuery,
        sub_status: text.optional(),
        sort: z.literal('sub_status').optional(),
      },
    },
    ({ company, user, query: { bucket, page_size = 50, cursor, sub_status, sort, ...filters } }) => {
      need(user, VIEW);
      // sub_status and sort were split off from the filters above, as they apply to leads only;
      // findRows does not receive them.
      if (bucket !== 'raw_data') {
        const rows = page(findRows(company, user, bucket, filters), { cursor, size: page_size });
        const results = rows.results.map((row) => {
          // Contacts and leads share one list in the client's eyes, so contact_id is sent as id
          // with a target_type. latest_order is a short extract of the order, which itself stays
          // in the row too.
          const { contact_id, ...known } = salesRowJson(company, row);
          const { id, invoice_no, status_code, placed_at } = known.order;
          const latest_order = { id, invoice_no, status_code, placed_at };
          return { id: contact_id, target_type: 'contact', ...known, latest_order };
        });
        return { results, next_cursor: rows.next_cursor };
      }
      // 'me' becomes the caller's own id, and undefined means no filter on the assignee. Asking
      // for an assignee and for unassigned leads together matches nothing.
      const wanted = filters.assigned_user === 'me' ? user.user_id : filters.assigned_user;
      const word = filters.q?.toLowerCase() ?? '';
      // filter makes a new array, so neither the reversal nor the sort below changes the stored
      // order. Without a sort, the leads added last come first.
      const found = company
        .get(leads)
        .filter(
          (lead) =>
            (!sub_status || lead.sub_status === sub_status) &&
            (!filters.source || lead.source === filters.source) &&
            (wanted === undefined || lead.assignee === wanted) &&
            (!filters.unassigned || lead.assignee === null) &&
            (!filters.placed_at_gte || lead.created_at >= moment(filters.placed_at_gte, 'first')) &&
            (!filters.placed_at_lte || lead.created_at <= moment(filters.placed_at_lte, 'last')) &&
            `${lead.full_name} ${lead.primary_phone} ${lead.address}`.toLowerCase().includes(word),
        )
        .reverse();
      // The sort is stable, so leads with the same sub_status keep their latest-first order.
      if (sort) found.sort((one, other) => one.sub_status.localeCompare(other.sub_status));
      const { results, next_cursor } = page(found, { cursor, size: page_size });
      return { results: results.map((lead) => leadJson(company, lead)), next_cursor };
    },
  ),

  crm.get(
    '/api/v1/contacts/tellysales-status/definitions/',
    { query: { active_only: off.optional() } },
    ({ company, query }) =>
      bucketsOf(company, 'tellysales').filter(({ active }) => active || query.active_only === false),
  ),

  crm.get('/api/v1/contacts/tellysales-status/counts/', {}, ({ company }) => ({
    ...Object.fromEntries([...salesBoard(company)].map(([code, rows]) => [code, rows.length])),
    raw_data: company.get(leads).length,
    campaign_contacts: company.get(leads).filter((lead) => lead.source === 'campaign').length,
  })),

  crm.get('/api/v1/contacts/tellysales-status/employees/', {}, ({ company }) => directory(company)),
  crm.get('/api/v1/contacts/tellysales-status/lead-statuses/', {}, () => LEAD_STATUSES),

  crm.patch(
    '/api/v1/contacts/tellysales-status/leads/:id/status/',
    { body: { sub_status: z.enum(LEAD_STATUSES.map(({ code }) => code)) } },
    ({ company, id, body }) => leadJson(company, Object.assign(byId(company.get(leads), id, 'Lead'), body)),
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/upload/',
    {
      form: true,
      body: { file: z.instanceof(File), source: z.enum(['campaign', 'bulk_upload']).optional() },
    },
    async ({ company, user, body }) => {
      // The right is checked before the file is read, so a refused upload costs no parsing.
      need(user, 'action.tellysales.upload_raw_leads');
      // All rows are read before the first one is stored, so a file that readLeads rejects adds no
      // leads.
      const rows = await readLeads(body.file);
      const all = company.get(leads);
      // The list is read anew in each round, so all.at(-1) is the lead just added and not the last
      // one from before the upload.
      for (const row of rows) {
        all.push({
          id: company.next('lead', all.at(-1)?.id),
          ...row,
          source: body.source ?? 'bulk_upload',
          sub_status: 'new',
          assignee: null,
          created_at: Date.now(),
        });
      }
      return { created_count: rows.length };
    },
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/assign/',
    { body: { target_type: targetType, target_ids: ids, assigned_user_id: oneId } },
    ({ company, user, body }) => {
      need(user, 'action.contact.assign_tellysales_status');
      assign(company, body.target_type, body.target_ids, body.assigned_user_id);
      return {};
    },
  ),

  crm.post(
    '/api/v1/contacts/tellysales-status/unassign/',
    { body: { target_type: targetType, target_ids: ids } },
    ({ company, user, body }) => {
      need(user, 'action.contact.assign_tellysales_status');
      assign(company, body.target_type, body.target_ids, null);
      return {};
    },
  ),

  /** What each agent added to orders beyond the items that the customer first asked for. */
  crm.get(
    '/api/v1/contacts/tellysales-status/kpi/',
    { query: { from: day.optional(), to: day.optional(), employee_user_id: int.optional() } },
    ({ company, query: { from, to, employee_user_id } }) => {
      // An order counts when it has a known creator and more than one line. The first line is
      // taken as the customer's own request and the later ones as the agent's offers.
      const added = company
        .get(orders)
        .all.filter(
          ({ placed_at, created_by, items }) =>
            created_by !== null &&
            items.length > 1 &&
            (!from || placed_at >= moment(from, 'first')) &&
            (!to || placed_at <= moment(to, 'last')) &&
            (employee_user_id === undefined || created_by === employee_user_id),
        );
      const rows = [...groupBy(added, ({ created_by }) => created_by)].map(([user_id, list]) => {
        // The filter above guarantees at least one extra line per order, so the attach rate never
        // divides by zero. An agent with 3 offers, 2 of them accepted, gets round(666.67) / 10 =
        // 66.7 percent.
        const extra = list.flatMap(({ items }) => items.slice(1));
        const accepted = extra.filter(({ cross_sell_qty }) => cross_sell_qty > 0);
        // Revenue counts the cross-sold quantity only: 2 cross-sold units at 150 add 300, whatever
        // else the line holds.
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
      // The agents with the most accepted offers come first, by count and not by rate or revenue.
      return { rows: rows.sort((one, other) => other.accepted - one.accepted) };
    },
  ),

  crm.get('/api/v1/contacts/tellysales-status/:type/:id/', {}, ({ company, params, id }) => {
    // The type is free text in the path, so anything other than lead or contact has to be refused
    // here.
    if (params.type === 'lead') return leadJson(company, byId(company.get(leads), id, 'Lead'));
    if (params.type !== 'contact') throw notFound('Target');
    // follow_ups is part of the shared detail but is taken out of this answer.
    const { follow_ups: _, ...detail } = salesDetail(company, id);
    return { target_type: 'contact', ...detail };
  }),

  crm.post(
    '/api/v1/contacts/tellysales-status/:type/:id/sms/',
    { body: { body: z.string() } },
    ({ store, company, user, params, body }) => {
      need(user, 'action.tellysales.send_to_lead');
      // The schema lets any string through, so the check on the message itself is left to
      // required.
      const message = required(body.body, 'The message');
      // phoneOf runs before send is called, so an unknown target or a contact without a phone
      // raises an error and nothing is queued. The outbox is taken from store, not from the
      // company's tables.
      store.get(outbox).send({ channel: 'sms', to: phoneOf(company, params), text: message });
      return {};
    },
  ),

  crm.post('/api/v1/contacts/tellysales-status/:type/:id/call/', {}, ({ company, user, params }) => {
    need(user, 'action.tellysales.send_to_lead');
    // Only hands back the number; no call is placed and nothing is recorded here.
    return { phone: phoneOf(company, params) };
  }),
];
