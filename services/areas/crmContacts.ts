/*
 * Serves the routes of the company's contact book: searching, creating, importing, editing and
 * merging contacts, and managing their sub-statuses with the moves between them. Submitted fields
 * pass through recordOf, which checks the name and folds the area levels into one place, before
 * the book creates or changes a contact; contactJson then shapes the answer. Sub-statuses and
 * their moves are kept per company, apart from the contacts. Handlers that call need do so before
 * they look up or change anything.
 */
import { z } from 'zod';
import { day, int, off, text } from '../core/fields';
import {
  createSubStatus,
  deleteSubStatus,
  importContacts,
  mergeContacts,
  setSubStatus,
  subStatusOf,
} from '../crm/contactChanges';
import { contactJson, hasPortalAccount } from '../crm/contactRecord';
import { findContacts } from '../crm/contactSearch';
import { contacts, NOWHERE } from '../crm/contacts';
import { changedArea, levels, id as oneId, required } from '../crm/fields';
import { orderSummary } from '../crm/orderRecord';
import { orders } from '../crm/orders';
import { need } from '../crm/rights';
import { subStatuses, subStatusMoves, switchMove } from '../crm/subStatuses';
import { crm } from '../services';

/**
 * The const assertion keeps the exact words as types. The search filter and the contact fields
 * share this list, so a new type is accepted by both.
 */
const TYPES = ['regular', 'vip', 'blacklisted'] as const;

const filters = {
  phone: text.optional(),
  district: text.optional(),
  customer_type: z.enum(TYPES).optional(),
  tags_contains: text.optional(),
  sub_status_code: text.optional(),
  q: text.optional(),
  created_at_gte: day.optional(),
  created_at_lte: day.optional(),
  updated_at_gte: day.optional(),
  updated_at_lte: day.optional(),
  ordering: z.enum(['-created_at', 'created_at', 'full_name', '-full_name', '-updated_at']).optional(),
};

/**
 * Every field is optional so that a PATCH can send just what changes; the create route adds its
 * own demand for a name.
 */
const fields = {
  full_name: z.string().optional(),
  primary_phone: z.string().min(1).optional(),
  primary_email: z.email().optional(),
  ...levels,
  address: z.string().optional(),
  customer_type: z.enum(TYPES).optional(),
  tags: z.array(z.string()).optional(),
};
type Fields = Partial<z.output<z.ZodObject<typeof fields>>>;

/** The given fields as they are kept; what was left out stays out. */
function recordOf({ division, district, city_corporation, thana, union, ...known }: Fields, place = NOWHERE) {
  // The name is checked only when it was sent, so an edit that does not mention it passes.
  if (known.full_name !== undefined) known.full_name = required(known.full_name, 'The name');
  // Drops keys whose value is undefined, so they are not handed on as if they were changes. Empty
  // strings and empty lists stay, since they are values the caller chose.
  const kept = Object.fromEntries(Object.entries(known).filter(([, value]) => value !== undefined));
  // The place is always part of the result. It starts from the place passed in, or from NOWHERE
  // for a new contact, so an edit must pass the contact's current place.
  return { ...kept, place: changedArea(place, { division, district, city_corporation, thana, union }) };
}

const MANAGE = 'feature.contact_sub_status';

export default [
  crm.get(
    '/api/v1/contacts/',
    { query: { ...filters, offset: int.optional(), limit: int.optional() } },
    ({ company, query: { offset = 0, limit = 50, ...wanted } }) => {
      // The total is counted before the slice: with 120 matches, offset 100 and limit 50, the
      // answer holds 20 contacts and a total of 120.
      const found = findContacts(company, wanted);
      return {
        total: found.length,
        results: found.slice(offset, offset + limit).map((contact) => contactJson(company, contact)),
      };
    },
  ),

  crm.post(
    '/api/v1/contacts/',
    { body: { ...fields, roles: z.array(z.string().min(1)).optional() } },
    ({ company, body: { roles = ['customer'], ...body } }) => {
      // recordOf lets a missing name through, so creating demands one here. The checked name is
      // written after the spread and therefore wins.
      const full_name = required(body.full_name, 'The name');
      const contact = company.get(contacts).create({ ...recordOf(body), full_name, roles });
      return Response.json(contactJson(company, contact), { status: 201 });
    },
  ),

  crm.get('/api/v1/contacts/search/', { query: { phone: z.string() } }, ({ company, query: { phone } }) => {
    // Contact and orders are looked up by phone separately, so orders can come back even when the
    // contact is null. Recycled orders are left out, and the rest are turned round from the order
    // in which the lookup gives them.
    const contact = company.get(contacts).byPhone(phone);
    return {
      contact: contact ? contactJson(company, contact) : null,
      orders: company
        .get(orders)
        .byPhone(phone)
        .filter(({ recycled }) => !recycled)
        .map((order) => orderSummary(company, order))
        .reverse(),
    };
  }),

  crm.post('/api/v1/contacts/import/', { body: { csv_text: z.string() } }, ({ company, body }) =>
    importContacts(company, body.csv_text),
  ),

  crm.get('/api/v1/contacts/:id/', {}, ({ company, id }) =>
    contactJson(company, company.get(contacts).get(id)),
  ),

  crm.patch('/api/v1/contacts/:id/', { body: fields }, ({ company, id, body }) => {
    const book = company.get(contacts);
    const contact = book.get(id);
    // Passing the current place lets changedArea work from the stored area instead of from
    // NOWHERE.
    return contactJson(company, book.change(contact, recordOf(body, contact.place)));
  }),

  crm.post('/api/v1/contacts/:id/merge/', { body: { merge_id: oneId } }, ({ company, user, id, body }) => {
    need(user, 'action.contact.manage');
    const book = company.get(contacts);
    // The contact from the path goes first and the one from merge_id second; the two arguments are
    // not interchangeable.
    return contactJson(company, mergeContacts(company, book.get(id), book.get(body.merge_id)));
  }),

  crm.get('/api/v1/contacts/:id/portal-status/', {}, ({ store, company, id }) => ({
    has_portal_account: hasPortalAccount(store, company.get(contacts).get(id)),
  })),

  crm.post(
    '/api/v1/contacts/:id/sub-status/',
    { body: { to_status_id: oneId } },
    ({ company, user, id, body }) => {
      need(user, 'action.contact.change_sub_status');
      const contact = company.get(contacts).get(id);
      setSubStatus(company, contact, body.to_status_id);
      return contactJson(company, contact);
    },
  ),

  crm.get(
    '/api/v1/contacts/sub-statuses/',
    { query: { active_only: off.optional() } },
    ({ company, query }) =>
      company
        .get(subStatuses)
        .filter(({ active }) => active || query.active_only === false)
        .sort((one, other) => one.display_order - other.display_order),
  ),

  crm.post(
    '/api/v1/contacts/sub-statuses/',
    { body: { code: z.string(), label_bn: z.string(), color: z.string() } },
    ({ company, user, body }) => {
      need(user, MANAGE);
      // Used only as a check: the result is dropped and the label goes on as it was sent.
      required(body.label_bn, 'The label');
      return Response.json(createSubStatus(company, body), { status: 201 });
    },
  ),

  crm.patch(
    '/api/v1/contacts/sub-statuses/:id/',
    {
      body: {
        label_bn: z.string().min(1).optional(),
        color: z.string().min(1).optional(),
        active: z.boolean().optional(),
      },
    },
    ({ company, user, id, body }) => {
      need(user, MANAGE);
      const status = subStatusOf(company, id);
      // A missing label or colour leaves the stored one alone.
      if (body.label_bn) status.label_bn = body.label_bn;
      if (body.color) status.color = body.color;
      // Compared with undefined because false is a meaningful value here. For a system status the
      // switch is ignored without an error, while a new label or colour in the same request still
      // applies.
      if (body.active !== undefined && !status.is_system) status.active = body.active;
      return status;
    },
  ),

  crm.delete('/api/v1/contacts/sub-statuses/:id/', {}, ({ company, user, id }) => {
    need(user, MANAGE);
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
    { body: { from_status_id: oneId, to_status_id: oneId, enabled: z.boolean() } },
    ({ company, user, body }) => {
      need(user, MANAGE);
      const from = subStatusOf(company, body.from_status_id);
      const to = subStatusOf(company, body.to_status_id);
      // Sets the move to the state the caller asks for and does not flip it, so the request must
      // say which state it wants.
      switchMove(company, from.id, to.id, body.enabled);
      return { from_status: from, to_status: to, active: body.enabled };
    },
  ),
];
