import { queryOptions } from '@tanstack/react-query';
import { newestOf } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { latinDigits } from '../../../common/values/latinDigits';
import { get, post } from '../request';

/** Lists of people to call, and numbers that are not to be called. */

export interface OutboundListMember {
  id: number;
  phone: string;
  full_name: string | null;
  order_id: number | null;
  /** Only `ok` may be called. */
  validation_status: string;
}

export interface OutboundList {
  id: number;
  name: string;
  status: string;
  row_count: number;
  bad_row_count: number;
  members?: OutboundListMember[];
}

/** A number that is not to be called. */
export interface BlockedNumber {
  phone: string;
  reason: string;
}

const LISTS = '/api/v1/odm/';

export const listOdmLists = () => get<OutboundList[]>(`${LISTS}lists/`);
export const getOdmList = (id: number) => get<OutboundList>(`${LISTS}lists/${id}/`);
export const listSuppressions = () => get<BlockedNumber[]>(`${LISTS}suppressions/`);
/** Customers who asked never to be called. */
export const listDnc = ({ limit }: { limit?: number } = {}) =>
  get<(BlockedNumber & { added_at: string | null })[]>(
    `/api/v1/dnc/${buildQuery({ limit: whenNotNull(limit) })}`,
  );

/** The maximum number of entries shown. */
const DNC_ENTRIES = 500;
export const outboundQueries = {
  lists: () => queryOptions({ queryKey: ['dialer', 'odm', 'lists'], queryFn: listOdmLists }),
  list: (id: number) =>
    queryOptions({ queryKey: ['dialer', 'odm', 'list', id], queryFn: () => getOdmList(id) }),
  suppressions: () =>
    queryOptions({ queryKey: ['dialer', 'odm', 'suppressions'], queryFn: listSuppressions }),
  dnc: () => queryOptions({ queryKey: ['dialer', 'dnc'], queryFn: () => listDnc({ limit: DNC_ENTRIES }) }),
};

const digitsOf = (text = '') => latinDigits(text).replace(/\D/g, '').slice(-10);
/** Most lists have the same name, so they are compared by their phone numbers. */
function hasSamePhones(members: readonly OutboundListMember[], csv: string): boolean {
  const [, ...rows] = csv.trim().split('\n');
  return (
    rows.length === members.length &&
    members.every(({ phone }, index) => digitsOf(phone) === digitsOf(rows[index]?.split(',')[0]))
  );
}

export const outboundChanges = {
  /** The CSV is sent as entered: a header `phone,name`, then one line per contact. */
  importList: defineChange({
    send: (list: { name: string; csv: string }) => post<Pick<OutboundList, 'id'>>(`${LISTS}import/`, list),
    invalidates: () => [['dialer', 'odm', 'lists']],
    retry: {
      list: listOdmLists,
      before: async () => newestOf(await listOdmLists()),
      async find({ name, csv }, before) {
        const newer = (await listOdmLists()).filter((list) => list.id > before && list.name === name);
        const lists = await Promise.all(newer.map(({ id }) => getOdmList(id)));
        return lists.find(({ members = [] }) => hasSamePhones(members, csv));
      },
    },
  }),
  /** Adding a number that is already listed changes nothing. */
  suppress: defineChange({
    send: (number: BlockedNumber) => post(`${LISTS}suppressions/`, number),
    invalidates: () => [['dialer', 'odm', 'suppressions']],
    retry: 'idempotent',
  }),
  addDnc: defineChange({
    send: (number: BlockedNumber) => post('/api/v1/dnc/', number),
    invalidates: () => [['dialer', 'dnc']],
    retry: 'idempotent',
  }),
};

export const odmResultColor = colorsOf({ ok: 'teal', dnc: 'red', suppressed: 'red', duplicate: 'orange' });
