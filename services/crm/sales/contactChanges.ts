import { Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { byId } from '../byId';
import { conversations } from '../inbox/conversations';
import { followUps } from '../inbox/followUps';
import { orders } from '../orders/orders';
import { isMobile, readPhone } from '../phones';
import { type Contact, contacts, EMPTY_AREA } from './contacts';
import { csvRows, isFilled } from './csv';
import { contactAssignees, placements } from './salesBuckets';
import { checkMove, type SubStatus, subStatuses } from './subStatuses';

/** Merges two contacts. The survivor gets the other's orders, phone number, calls, conversations and assignee. */
export function mergeContacts(company: Store, survivor: Contact, absorbed: Contact): Contact {
  const merged = company.get(contacts).merge(survivor, absorbed);
  const records = [company.get(orders).all, company.get(followUps), company.get(conversations)];
  for (const one of records.flat()) if (one.contact_id === absorbed.id) one.contact_id = survivor.id;
  moveUnlessSet(company.get(placements), survivor, absorbed);
  moveUnlessSet(company.get(contactAssignees), survivor, absorbed);
  return merged;
}

function moveUnlessSet<Value>(given: Map<number, Value>, survivor: Contact, absorbed: Contact): void {
  const value = given.get(absorbed.id);
  if (value !== undefined && !given.has(survivor.id)) given.set(survivor.id, value);
}

export function setSubStatus(company: Store, contact: Contact, to: number): void {
  checkMove(company, contact.sub_status_id, to);
  company.get(contacts).change(contact, { sub_status_id: to });
}

export function createSubStatus(
  company: Store,
  fields: Pick<SubStatus, 'code' | 'label_bn' | 'color'>,
): SubStatus {
  const all = company.get(subStatuses);
  if (!/^[a-z][a-z0-9_]{0,47}$/.test(fields.code)) {
    throw new Refusal(400, 'A code is made of small letters, digits and underscores.', 'invalid_code');
  }
  if (all.some(({ code }) => code === fields.code)) {
    throw new Refusal(409, `The code ${fields.code} is taken.`, 'duplicate_code');
  }
  const id = company.next('subStatus', Math.max(...all.map((one) => one.id)));
  const display_order = Math.max(...all.map((one) => one.display_order)) + 1;
  const created = { id, ...fields, active: true, is_system: false, display_order };
  all.push(created);
  return created;
}

export const subStatusOf = (company: Store, id: number): SubStatus =>
  byId(company.get(subStatuses), id, 'Sub-status');

export function deleteSubStatus(company: Store, status: SubStatus): void {
  if (status.is_system) throw new Refusal(409, `${status.label_bn} is built in.`, 'system_status');
  const count = company.get(contacts).all.filter(({ sub_status_id }) => sub_status_id === status.id).length;
  if (count > 0) throw new Refusal(409, `${count} contacts still have this sub-status.`, 'status_in_use');
  const all = company.get(subStatuses);
  all.splice(all.indexOf(status), 1);
}

const COLUMNS = ['full_name', 'primary_phone', 'district', 'area', 'address', 'customer_type', 'tags'];
const TYPES = ['regular', 'vip', 'blacklisted'] as const;

/** Creates contacts from the valid rows, and returns the errors of the others. */
export function importContacts(company: Store, csv: string) {
  const rows = csvRows(csv);
  const head = rows.findIndex(isFilled);
  const names = (rows[head] ?? []).map((name) => name.trim().toLowerCase());
  const unknownColumn = names.find((name) => !COLUMNS.includes(name));
  if (unknownColumn) throw new Refusal(400, `There is no column "${unknownColumn}".`, 'unknown_column');
  for (const name of ['full_name', 'primary_phone']) {
    if (!names.includes(name)) throw new Refusal(400, `The column ${name} is missing.`, 'missing_column');
  }

  const book = company.get(contacts);
  const errors: { row: number; phone: string; error: string; existing_contact_id?: number }[] = [];
  let created_count = 0;
  rows.forEach((cells, index) => {
    if (index <= head || !isFilled(cells)) return;
    const cell = (name: string) => cells[names.indexOf(name)]?.trim() ?? '';
    const phone = readPhone(cell('primary_phone'));
    // Row numbers count from the first line of the file, including the headings.
    const fail = (error: string, existing?: Contact) =>
      errors.push({
        row: index + 1,
        phone: cell('primary_phone'),
        error,
        ...(existing && { existing_contact_id: existing.id }),
      });
    const type = cell('customer_type').toLowerCase() || 'regular';
    const customer_type = TYPES.find((one) => one === type);
    const existing = phone ? book.byPhone(phone) : undefined;
    if (!cell('full_name')) fail('full_name is missing');
    else if (!isMobile(phone)) fail('primary_phone is not a Bangladesh mobile number');
    else if (!customer_type) fail(`customer_type cannot be ${type}`);
    else if (existing) fail('duplicate_contact', existing);
    else {
      book.create({
        full_name: cell('full_name'),
        primary_phone: phone,
        place: { ...EMPTY_AREA, district: cell('district') },
        area: cell('area') || null,
        address: cell('address'),
        customer_type,
        tags: cell('tags').split('|').filter(Boolean),
        roles: ['customer'],
      });
      created_count += 1;
    }
  });
  return { created_count, error_count: errors.length, errors };
}
