import { queryOptions } from '@tanstack/react-query';
import { goneFrom, newIn } from '../../../common/calls/retry';
import { ApiError } from '../../../common/office/calls/ApiError';
import { defineChange } from '../../../common/office/calls/defineChange';
import { limitConcurrency } from '../../../common/office/calls/limitConcurrency';
import { changesOf, type Edit, mergeEdit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { always, buildQuery, searchTerm, whenSet } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { latinDigits, plainNumber } from '../../../common/values/latinDigits';
import { createOrEdit } from '../createOrEdit';
import type { AddressValue } from '../orders/addresses';
import { type Order, orderKeys } from '../orders/orders';
import { type ContactArea, contactAddress, toContactArea } from '../orders/storedAddress';
import { del, get, patch, post } from '../request';

/** Contacts: the merchant's customers and partners, and the stage (sub-status) of each. */

export type CustomerType = 'regular' | 'vip' | 'blacklisted';

export interface Contact extends ContactArea {
  id: number;
  full_name: string;
  primary_phone?: string | null;
  primary_email?: string | null;
  photo_url?: string | null;
  area?: string | null;
  /** The rest of the address: road, house, village. */
  address?: string | null;
  customer_type: CustomerType;
  tags: string[];
  roles: { id: number; role: string }[];
  /** Identities on messaging channels. */
  channels?: { id: number; channel: string; channel_uid: string; verified: boolean }[];
  sub_status?: Pick<ContactSubStatus, 'code' | 'label_bn' | 'color'> | null;
  active?: boolean;
  /** The contact that absorbed this one. */
  merged_into?: number | null;
  delivered_order_count?: number | null;
  created_at: string;
  updated_at: string;
}

export interface ContactSubStatus {
  id: number;
  code: string;
  label_bn: string;
  color: string;
  active: boolean;
  /** Built in: can't be disabled or deleted. */
  is_system: boolean;
  display_order: number;
}

export interface SubStatusTransition {
  from_status: { id: number };
  to_status: { id: number };
  active: boolean;
}

/** Fields without a value are left out. */
export interface ContactFields extends ContactArea {
  full_name: string;
  primary_phone?: string;
  primary_email?: string;
  address?: string;
  customer_type?: string;
  tags?: string[];
}

export interface NewContact extends ContactFields {
  roles: string[];
}

/** The editable fields of a contact. The levels of an address are edited together. */
export interface ContactValues {
  full_name: string;
  primary_phone: string;
  primary_email: string;
  address: string;
  customer_type: string;
  tags: string[];
  area: AddressValue;
}

export interface ContactListParams {
  phone?: string;
  district?: string;
  customer_type?: string;
  tags_contains?: string;
  sub_status_code?: string;
  q?: string;
  created_at_gte?: string;
  created_at_lte?: string;
  updated_at_gte?: string;
  updated_at_lte?: string;
  ordering?: string;
  offset?: number;
  limit?: number;
}

export interface ContactListResult {
  total: number;
  results: Contact[];
}

export interface PhoneSearchResult {
  contact: Contact | null;
  orders?: Order[];
}

export interface ContactImportResult {
  created_count: number;
  error_count: number;
  /** `error` is a message, or `duplicate_contact` together with the id of the existing contact. */
  errors: { row: number; phone: string | null; error: string; existing_contact_id?: number | null }[];
}

export const contactKeys = {
  all: ['contacts'],
  lists: () => ['contacts', 'list'],
  list: (params: ContactListParams) => ['contacts', 'list', params],
  details: () => ['contacts', 'detail'],
  detail: (id: number) => ['contacts', 'detail', id],
  subStatuses: () => ['contacts', 'sub-statuses'],
  /** With the inactive ones. */
  allSubStatuses: () => ['contacts', 'sub-statuses', 'all'],
  subStatusTransitions: () => ['contacts', 'sub-statuses', 'transitions'],
  portalStatus: (id: number) => ['contact-portal-status', id],
};

export const listContacts = (params: ContactListParams = {}) =>
  get<ContactListResult>(
    `/api/v1/contacts/${buildQuery({
      phone: searchTerm(params.phone),
      district: whenSet(params.district),
      customer_type: whenSet(params.customer_type),
      tags_contains: whenSet(params.tags_contains),
      sub_status_code: whenSet(params.sub_status_code),
      q: searchTerm(params.q),
      created_at_gte: whenSet(params.created_at_gte),
      created_at_lte: whenSet(params.created_at_lte),
      updated_at_gte: whenSet(params.updated_at_gte),
      updated_at_lte: whenSet(params.updated_at_lte),
      ordering: whenSet(params.ordering),
      offset: whenSet(params.offset),
      limit: whenSet(params.limit),
    })}`,
  );

const runLimited = limitConcurrency(4);

export const contactQueries = {
  list: (params: ContactListParams) =>
    queryOptions({ queryKey: contactKeys.list(params), queryFn: () => listContacts(params) }),
  detail: (id: number) => queryOptions({ queryKey: contactKeys.detail(id), queryFn: () => getContact(id) }),
  /** For lists that only have the ids of contacts: loads a few contacts at a time. */
  detailInTurn: (id: number) =>
    queryOptions({
      queryKey: contactKeys.detail(id),
      queryFn: ({ signal }) => runLimited(() => getContact(id), signal),
      staleTime: 60_000,
    }),
  /** Active stages only. */
  subStatuses: () =>
    queryOptions({
      queryKey: contactKeys.subStatuses(),
      queryFn: listContactSubStatuses,
      staleTime: 60_000,
    }),
  /** Including inactive stages. */
  allSubStatuses: () =>
    queryOptions({ queryKey: contactKeys.allSubStatuses(), queryFn: listAllContactSubStatuses }),
  subStatusTransitions: () =>
    queryOptions({ queryKey: contactKeys.subStatusTransitions(), queryFn: listSubStatusTransitions }),
  byPhone: (phone: string) =>
    queryOptions({
      queryKey: [...contactKeys.all, 'search-by-phone', phone],
      queryFn: () => searchContactByPhone(phone),
    }),
  portalStatus: (id: number) =>
    queryOptions({
      queryKey: contactKeys.portalStatus(id),
      queryFn: () => getContactPortalStatus(id),
      staleTime: 60_000,
      retry: false,
    }),
};

const contactPath = (id: number) => `/api/v1/contacts/${id}/`;

export const getContact = (id: number) => get<Contact>(contactPath(id));
/** Refused if another contact has the same phone number: see `existingContactId`. */
export const createContact = (contact: NewContact) => post<Contact>('/api/v1/contacts/', contact);

/** Finds the phone number in any format, with or without spaces, dashes and country code. */
export const searchContactByPhone = (phone: string) =>
  get<PhoneSearchResult>(`/api/v1/contacts/search/${buildQuery({ phone: always(plainNumber(phone)) })}`);
/** Whether the contact has an account in the consumer portal too. */
export const getContactPortalStatus = (id: number) =>
  get<{ has_portal_account: boolean }>(`${contactPath(id)}portal-status/`);

export const contactValues = (contact: Contact): ContactValues => ({
  full_name: contact.full_name,
  primary_phone: contact.primary_phone ?? '',
  primary_email: contact.primary_email ?? '',
  address: contact.address ?? '',
  customer_type: contact.customer_type || 'regular',
  tags: contact.tags,
  area: contactAddress(contact),
});

/**
 * Converts the values to request fields. For an existing contact, pass `stored`, so that nothing of the old address
 * remains.
 */
export const toContactFields = (
  { primary_phone, primary_email, address, area, ...others }: ContactValues,
  stored?: ContactArea,
): ContactFields => ({
  ...others,
  ...(primary_phone && { primary_phone }),
  ...(primary_email && { primary_email }),
  ...(address && { address }),
  ...toContactArea(area, stored),
});

async function editContact({ id, opened, edited }: Edit<ContactValues>) {
  const contact = await getContact(id);
  const now = contactValues(contact);
  const merged = mergeEdit(opened, edited, now);
  return patch<Contact>(
    contactPath(id),
    changesOf(toContactFields(now, contact), toContactFields(merged, contact)),
  );
}

/** Lists of orders and contacts show the name and the stage. */
const touchedByContact = () => [contactKeys.all, orderKeys.all];

const newestFirst = (params: ContactListParams = {}) =>
  listContacts({ ...params, ordering: '-created_at', limit: 25 });

/** Compares the last 10 digits, as spreadsheets drop the leading zero, and users type spaces and the country code. */
const namesPhone = (text: string, phone: string | null | undefined) =>
  Boolean(phone) && latinDigits(text).replace(/[ -]/g, '').includes(String(phone).slice(-10));

const importCsv = (csvText: string) =>
  post<ContactImportResult>('/api/v1/contacts/import/', { csv_text: csvText });

export const contactChanges = {
  /** Creates a contact, or updates an existing one if the input has an id. */
  save: createOrEdit(
    defineChange({
      send: ({ edited }: { edited: NewContact }) => createContact(edited),
      invalidates: touchedByContact,
      retry: newIn(
        async ({ edited }) => (await newestFirst({ q: edited.full_name })).results,
        (contact, { edited }) => containsValues(contact, { ...edited, roles: undefined }),
      ),
    }),
    defineChange({ send: editContact, invalidates: touchedByContact, retry: 'idempotent' }),
  ),
  /** Merges the second contact into the first and returns the first. */
  merge: defineChange({
    send: ({ id, mergeId }: { id: number; mergeId: number }) =>
      post<Contact>(`${contactPath(id)}merge/`, { merge_id: mergeId }),
    invalidates: touchedByContact,
    // `merged_into` shows whether the merge was done.
    async retry({ id, mergeId }) {
      const mergedContact = await getContact(mergeId);
      return mergedContact.merged_into === id ? getContact(id) : undefined;
    },
  }),
  /** Rows with the phone number of an existing contact don't create another one. */
  importCsv: defineChange({
    send: importCsv,
    invalidates: () => [contactKeys.lists()],
    retry: {
      before: async () => (await newestFirst()).results[0]?.id ?? 0,
      // If some of these contacts exist by now, the import was processed, and repeating it tells which rows failed.
      // If none does, it wasn't, and the user may have corrected the list since.
      async find(csvText, newest) {
        const { results } = await newestFirst();
        if (!results.some(({ id, primary_phone }) => id > newest && namesPhone(csvText, primary_phone)))
          return undefined;
        const { created_count, errors } = await importCsv(csvText);
        const made = new Set<number>();
        const others = errors.filter(({ existing_contact_id: id }) => {
          // A phone number that is in the file twice has created one contact.
          const isNew = Number(id) > newest && !made.has(Number(id));
          if (isNew) made.add(Number(id));
          return !isNew;
        });
        return {
          created_count: created_count + made.size,
          error_count: others.length,
          errors: others,
        };
      },
    },
  }),
};

/** Moves a contact from the stage that the page shows to another one. Both are codes. */
export const stageMove = (id: number, from: string | undefined, to: ContactSubStatus) => ({
  id,
  statusId: to.id,
  opened: { stage: from },
  edited: { stage: to.code as string | undefined },
});

export const stageChanges = {
  move: defineChange({
    async send({ id, statusId, ...edit }: ReturnType<typeof stageMove>) {
      const { sub_status } = await getContact(id);
      const { stage } = mergeFields(edit, { stage: sub_status?.code });
      // Choosing the stage that was already shown is no change: a colleague's move is kept.
      return stage === edit.edited.stage && post(`${contactPath(id)}sub-status/`, { to_status_id: statusId });
    },
    invalidates: touchedByContact,
    retry: 'idempotent',
  }),
  setType: defineChange({
    send: async ({ id, ...edit }: Edit<{ customer_type: string }>) =>
      patch<Contact>(contactPath(id), mergeFields(edit, contactValues(await getContact(id)))),
    invalidates: touchedByContact,
    retry: 'idempotent',
  }),
};

const SUB_STATUSES = '/api/v1/contacts/sub-statuses/';

export const listContactSubStatuses = () => get<ContactSubStatus[]>(SUB_STATUSES);
export const listAllContactSubStatuses = () => get<ContactSubStatus[]>(`${SUB_STATUSES}?active_only=0`);
export const listSubStatusTransitions = () => get<SubStatusTransition[]>(`${SUB_STATUSES}transitions/`);

/** Contacts and menus show the stages. The key also covers the allowed transitions. */
const touchedByStages = () => [contactKeys.subStatuses(), contactKeys.lists(), contactKeys.details()];

/** The merchant's own stages, and the moves between them. */
export const subStatusChanges = {
  create: defineChange({
    send: (status: Pick<ContactSubStatus, 'code' | 'label_bn' | 'color'>) =>
      post<ContactSubStatus>(SUB_STATUSES, status),
    invalidates: touchedByStages,
    retry: newIn(listAllContactSubStatuses, containsValues),
  }),
  update: defineChange({
    async send({ id, ...edit }: Edit<Pick<ContactSubStatus, 'label_bn' | 'color'> & { active?: boolean }>) {
      const stored = (await listAllContactSubStatuses()).find((status) => status.id === id);
      return patch<ContactSubStatus>(`${SUB_STATUSES}${id}/`, mergeFields(edit, stored));
    },
    invalidates: touchedByStages,
    retry: 'idempotent',
  }),
  setActive: defineChange({
    send: ({ id, active }: { id: number; active: boolean }) =>
      patch<ContactSubStatus>(`${SUB_STATUSES}${id}/`, { active }),
    invalidates: touchedByStages,
    retry: 'idempotent',
  }),
  remove: defineChange({
    send: ({ id }: { id: number }) => del(`${SUB_STATUSES}${id}/`),
    invalidates: touchedByStages,
    retry: goneFrom(listAllContactSubStatuses, (status, { id }) => status.id === id),
  }),
  allowMove: defineChange({
    send: (move: { from_status_id: number; to_status_id: number; enabled: boolean }) =>
      post(`${SUB_STATUSES}transitions/toggle/`, move),
    invalidates: () => [contactKeys.subStatusTransitions()],
    retry: 'idempotent',
  }),
};

/** The id of the existing contact, if a contact was refused because of its phone number. */
export function existingContactId(error: unknown): number | null {
  if (!(error instanceof ApiError) || error.code !== 'duplicate_contact') return null;
  const id = Number((error.details as { existing_contact_id?: number | string } | null)?.existing_contact_id);
  return id > 0 ? id : null;
}

/** The contact that an order is for: the known one, else a new one, else the one that already has the phone. */
export async function ensureContactId(contact: NewContact, knownId?: number | null): Promise<number> {
  if (knownId != null) return knownId;
  try {
    return (await createContact(contact)).id;
  } catch (error) {
    const existing = existingContactId(error);
    if (existing === null) throw error;
    return existing;
  }
}
