import { queryOptions } from '@tanstack/react-query';
import { ApiError } from '../../common/office/calls/ApiError';
import { defineChange } from '../../common/office/calls/defineChange';
import { always, buildQuery, whenSet } from '../../common/office/calls/query';
import { type Order, orderKeys } from './orders';
import { del, get, patch, post } from './request';
import type { ContactArea } from './storedAddress';

/** A customer or partner of the merchant, found above all by phone, and the stage each has reached. */

export type CustomerType = 'regular' | 'vip' | 'blacklisted';

export interface Contact extends ContactArea {
  id: number;
  full_name: string;
  primary_phone?: string | null;
  primary_email?: string | null;
  photo_url?: string | null;
  area?: string | null;
  /** What the levels do not cover: road, house, village. */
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
  /** Built in: neither switched off nor deleted. */
  is_system: boolean;
  display_order: number;
}

export interface SubStatusTransition {
  from_status: { id: number };
  to_status: { id: number };
  active: boolean;
}

/** What has no text stays out. */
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
  /** The error is a text, or `duplicate_contact` with the id of the contact that is there. */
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
      phone: whenSet(params.phone),
      district: whenSet(params.district),
      customer_type: whenSet(params.customer_type),
      tags_contains: whenSet(params.tags_contains),
      sub_status_code: whenSet(params.sub_status_code),
      q: whenSet(params.q),
      created_at_gte: whenSet(params.created_at_gte),
      created_at_lte: whenSet(params.created_at_lte),
      updated_at_gte: whenSet(params.updated_at_gte),
      updated_at_lte: whenSet(params.updated_at_lte),
      ordering: whenSet(params.ordering),
      offset: whenSet(params.offset),
      limit: whenSet(params.limit),
    })}`,
  );

export const contactQueries = {
  list: (params: ContactListParams) =>
    queryOptions({ queryKey: contactKeys.list(params), queryFn: () => listContacts(params) }),
};

const contactPath = (id: number) => `/api/v1/contacts/${id}/`;

export const getContact = (id: number) => get<Contact>(contactPath(id));
/** A phone that another contact has is refused: see `existingContactId`. */
export const createContact = (contact: NewContact) => post<Contact>('/api/v1/contacts/', contact);
export const updateContact = (id: number, changes: Partial<ContactFields>) =>
  patch<Contact>(contactPath(id), changes);
/** The first contact survives and is the answer. */
export const mergeContacts = (id: number, mergeId: number) =>
  post<Contact>(`${contactPath(id)}merge/`, { merge_id: mergeId });

/** A contact's stage stands in every list of orders and contacts. */
const touchedByStage = () => [contactKeys.all, orderKeys.all];

export const stageChanges = {
  move: defineChange({
    send: ({ id, statusId }: { id: number; statusId: number }) => setContactSubStatus(id, statusId),
    touches: touchedByStage,
    again: 'harmless',
  }),
  setType: defineChange({
    send: ({ id, customer_type }: { id: number; customer_type: CustomerType }) =>
      updateContact(id, { customer_type }),
    touches: touchedByStage,
    again: 'harmless',
  }),
};

/** The phone goes out as typed; the service reads through blanks, signs and the country code. */
export const searchContactByPhone = (phone: string) =>
  get<PhoneSearchResult>(`/api/v1/contacts/search/${buildQuery({ phone: always(phone) })}`);
export const importContactsCsv = (csvText: string) =>
  post<ContactImportResult>('/api/v1/contacts/import/', { csv_text: csvText });
/** Whether the contact has an account in the consumer portal too. */
export const getContactPortalStatus = (id: number) =>
  get<{ has_portal_account: boolean }>(`${contactPath(id)}portal-status/`);

const SUB_STATUSES = '/api/v1/contacts/sub-statuses/';

export const listContactSubStatuses = () => get<ContactSubStatus[]>(SUB_STATUSES);
export const listAllContactSubStatuses = () => get<ContactSubStatus[]>(`${SUB_STATUSES}?active_only=0`);
export const createContactSubStatus = (status: { code: string; label_bn: string; color: string }) =>
  post<ContactSubStatus>(SUB_STATUSES, status);
export const updateContactSubStatus = (
  id: number,
  changes: { label_bn?: string; color?: string; active?: boolean },
) => patch<ContactSubStatus>(`${SUB_STATUSES}${id}/`, changes);
export const deleteContactSubStatus = (id: number) => del(`${SUB_STATUSES}${id}/`);

export const listSubStatusTransitions = () => get<SubStatusTransition[]>(`${SUB_STATUSES}transitions/`);
export const toggleSubStatusTransition = (move: {
  from_status_id: number;
  to_status_id: number;
  enabled: boolean;
}) => post(`${SUB_STATUSES}transitions/toggle/`, move);
export const setContactSubStatus = (id: number, toStatusId: number) =>
  post(`${contactPath(id)}sub-status/`, { to_status_id: toStatusId });

/** The contact that already has the phone, when that is why a contact was refused and the service names it. */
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
