import { z } from 'zod';
import { day, int, text } from '../../../core/fields';
import { areaLevelFields, email, mergeArea, id as oneId, required } from '../../../crm/fields';
import { orderJson } from '../../../crm/orders/orderRecord';
import { orders } from '../../../crm/orders/orders';
import { importContacts, mergeContacts, setSubStatus } from '../../../crm/sales/contactChanges';
import { contactJson, hasPortalAccount } from '../../../crm/sales/contactRecord';
import { findContacts } from '../../../crm/sales/contactSearch';
import { contacts, EMPTY_AREA } from '../../../crm/sales/contacts';
import { personPicture } from '../../../crm/stock/pictures';
import { crm } from '../../../services';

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

const fields = {
  full_name: z.string().optional(),
  primary_phone: z.string().min(1).optional(),
  primary_email: email.optional(),
  ...areaLevelFields,
  address: z.string().optional(),
  customer_type: z.enum(TYPES).optional(),
  tags: z.array(z.string()).optional(),
};
type Fields = Partial<z.output<z.ZodObject<typeof fields>>>;

/** Converts the given fields to the stored form. Omitted fields stay omitted, so that a change keeps their values. */
function recordOf(
  { division, district, city_corporation, thana, union, ...known }: Fields,
  place = EMPTY_AREA,
) {
  if (known.full_name !== undefined) known.full_name = required(known.full_name, 'The name');
  const kept = Object.fromEntries(Object.entries(known).filter(([, value]) => value !== undefined));
  return { ...kept, place: mergeArea(place, { division, district, city_corporation, thana, union }) };
}

export default [
  crm.get(
    '/api/v1/contacts/',
    { query: { ...filters, offset: int.optional(), limit: int.optional() } },
    ({ company, query: { offset = 0, limit = 50, ...wanted } }) => {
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
      const full_name = required(body.full_name, 'The name');
      const contact = company.get(contacts).create({ ...recordOf(body), full_name, roles });
      return contactJson(company, contact);
    },
  ),

  crm.get('/api/v1/contacts/search/', { query: { phone: z.string() } }, ({ company, query: { phone } }) => {
    const contact = company.get(contacts).byPhone(phone);
    return {
      contact: contact ? contactJson(company, contact) : null,
      orders: company
        .get(orders)
        .byPhone(phone)
        .filter(({ recycled }) => !recycled)
        .map((order) => orderJson(company, order))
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
    return contactJson(company, book.change(contact, recordOf(body, contact.place)));
  }),

  crm.post(
    '/api/v1/contacts/:id/merge/',
    { permission: 'action.contact.manage', body: { merge_id: z.number().int() } },
    ({ company, id, body }) => {
      const book = company.get(contacts);
      return contactJson(company, mergeContacts(company, book.get(id), book.get(body.merge_id)));
    },
  ),

  crm.get('/api/v1/contacts/:id/portal-status/', {}, ({ store, company, id }) => ({
    has_portal_account: hasPortalAccount(store, company.get(contacts).get(id)),
  })),

  crm.post(
    '/api/v1/contacts/:id/sub-status/',
    { permission: 'action.contact.change_sub_status', body: { to_status_id: oneId } },
    ({ company, id, body }) => {
      const contact = company.get(contacts).get(id);
      setSubStatus(company, contact, body.to_status_id);
      return contactJson(company, contact);
    },
  ),

  crm.open.get('/media/people/:file', {}, ({ params }) => personPicture(params.file ?? '')),
];
