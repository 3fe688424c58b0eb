import { queryOptions } from '@tanstack/react-query';
import { UnsureError } from '../../../common/calls/sendOnce';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, flag, searchTerm, whenSet, zeroWhenOff } from '../../../common/office/calls/query';
import { latinDigits } from '../../../common/values/latinDigits';
import type { Order } from '../orders/orders';
import { get, patch, post } from '../request';
import { listDataQueueContacts } from './dataQueues';
import { type BucketDefinition, boardKeys } from './statusDefinitions';
import {
  type CustomerTier,
  orderFilterParams,
  type SalesEmployee,
  type SalesListFilter,
  type UpsellStatusRow,
} from './upsellStatus';

/** The telesales board: contacts whose orders fell through, and leads that never ordered. */

export type TellysalesTargetType = 'contact' | 'lead';

export interface TellysalesTarget {
  type: TellysalesTargetType;
  id: number;
}

type LatestOrder = Pick<Order, 'id' | 'invoice_no' | 'status_code' | 'placed_at'>;

export interface TellysalesRow {
  /** The id of a contact or a lead, depending on `target_type`. */
  id: number;
  target_type: TellysalesTargetType;
  full_name: string;
  primary_phone: string | null;
  assigned_user?: { id?: number; full_name: string } | null;
  /** Only for contacts. */
  order?: Order;
  latest_order?: LatestOrder | null;
  delivered_order_count?: number;
  customer_tier?: CustomerTier;
  /** Only for leads. */
  address?: string | null;
  source?: string | null;
  sub_status?: string | null;
  created_at?: string;
}

interface Assigned {
  assigned_user?: { id?: number; full_name: string } | null;
}

export type TellysalesTargetDetail =
  | (Assigned & {
      target_type: 'contact';
      customer_tier: CustomerTier;
      delivered_order_count: number;
      order_history: (LatestOrder & Pick<Order, 'grand_total'>)[];
    })
  | (Assigned & {
      target_type: 'lead';
      sub_status: string;
      source: string | null;
      address: string | null;
      created_at: string | null;
    });

export interface TellysalesLeadStatus {
  code: string;
  label_bn: string;
}

export interface TellysalesKpiRow {
  user_id: number;
  full_name: string;
  /** Items the agent added to orders, and those of them that became cross-sell. */
  attempted: number;
  accepted: number;
  attach_rate_pct: number | string;
  extra_revenue: string;
}

export interface TellysalesListParams extends SalesListFilter {
  bucket: string;
  sub_status?: string;
}

export interface TellysalesKpiParams {
  from?: string;
  to?: string;
  employee_user_id?: number | string;
}

export interface LeadStatus {
  sub_status: string;
}

export type LeadSource = 'campaign' | 'bulk_upload';

/** The buckets whose rows come from the board's own list; the others are data queues. */
export const BUILT_IN_TELLYSALES_BUCKETS: ReadonlySet<string> = new Set(['incomplete_cancelled', 'raw_data']);

const BOARD = '/api/v1/contacts/tellysales-status/';
const targetPath = ({ type, id }: TellysalesTarget) => `${BOARD}${type}/${id}/`;

export const listTellysalesRows = (params: TellysalesListParams) =>
  get<{ results: TellysalesRow[]; next_cursor?: string | null }>(
    BOARD +
      buildQuery({
        bucket: params.bucket,
        page_size: whenSet(params.page_size),
        cursor: whenSet(params.cursor),
        assigned_user: whenSet(params.assigned_user),
        unassigned: flag(params.unassigned),
        sub_status: whenSet(params.sub_status),
        source: whenSet(params.source),
        q: searchTerm(params.q),
        sort: params.sort === 'recent' ? undefined : whenSet(params.sort),
        ...orderFilterParams(params),
      }),
  );
export const getTellysalesTarget = (target: TellysalesTarget) =>
  get<TellysalesTargetDetail>(targetPath(target));
export const listTellysalesBuckets = (activeOnly = true) =>
  get<BucketDefinition[]>(`${BOARD}definitions/${buildQuery({ active_only: zeroWhenOff(activeOnly) })}`);
/** The number of rows by bucket and data queue, plus `campaign_contacts`. */
export const getTellysalesCounts = () => get<Record<string, number>>(`${BOARD}counts/`);
export const listTellysalesEmployees = () => get<SalesEmployee[]>(`${BOARD}employees/`);
export const listTellysalesLeadStatuses = () => get<TellysalesLeadStatus[]>(`${BOARD}lead-statuses/`);
export const getTellysalesKpi = ({ from, to, employee_user_id }: TellysalesKpiParams) =>
  get<{ rows: TellysalesKpiRow[] }>(
    `${BOARD}kpi/${buildQuery({
      from: whenSet(from),
      to: whenSet(to),
      employee_user_id: whenSet(employee_user_id),
    })}`,
  );

/** Converts a contact of a data queue to a row of the board. It may have no order. */
export function dataQueueContactToRow(
  contact: Omit<UpsellStatusRow, 'order'> & { order?: Order | null },
): TellysalesRow {
  const { contact_id, full_name, primary_phone, order, assigned_user } = contact;
  const { delivered_order_count, customer_tier } = contact;
  return {
    id: contact_id,
    target_type: 'contact',
    full_name,
    primary_phone,
    ...(order && { order }),
    latest_order: order
      ? {
          id: order.id,
          invoice_no: order.invoice_no,
          status_code: order.status_code,
          placed_at: order.placed_at,
        }
      : null,
    delivered_order_count,
    customer_tier,
    assigned_user: assigned_user ?? null,
  };
}

export const tellysalesQueries = {
  rows: (params: TellysalesListParams) =>
    queryOptions({
      queryKey: [...boardKeys.rows('tellysales'), params],
      queryFn: () => listTellysalesRows(params),
    }),
  /** The rows of a data queue. Both boards share the data queues. */
  queueRows: (code: string, page: { page_size: number; cursor: string | null }) =>
    queryOptions({
      queryKey: [...boardKeys.rows('dataQueues'), 'tellysales', code, page],
      async queryFn() {
        const answer = await listDataQueueContacts(code, page);
        return { ...answer, results: answer.results.map(dataQueueContactToRow) };
      },
    }),
  /** Cached, as users often open the same row again after a moment. */
  detail: ({ type, id }: TellysalesTarget) =>
    queryOptions({
      queryKey: [...boardKeys.rows('tellysales'), 'detail', type, id],
      queryFn: () => getTellysalesTarget({ type, id }),
      staleTime: 30_000,
    }),
  buckets: () =>
    queryOptions({
      queryKey: [...boardKeys.definitions('tellysales'), 'shown'],
      queryFn: () => listTellysalesBuckets(),
    }),
  counts: () =>
    queryOptions({ queryKey: [...boardKeys.counts(), 'tellysalesBoard'], queryFn: getTellysalesCounts }),
  employees: () =>
    queryOptions({ queryKey: ['salesBoards', 'tellysales', 'employees'], queryFn: listTellysalesEmployees }),
  leadStatuses: () =>
    queryOptions({
      queryKey: ['salesBoards', 'tellysales', 'leadStatuses'],
      queryFn: listTellysalesLeadStatuses,
    }),
  /** Refetched on every visit, as the latest orders count, too. */
  kpi: (params: TellysalesKpiParams) =>
    queryOptions({ queryKey: ['tellysales-kpi', params], queryFn: () => getTellysalesKpi(params) }),
};

interface Targets {
  type: TellysalesTargetType;
  ids: readonly number[];
}

const touchedByTargets = () => [...boardKeys.allRows(), boardKeys.counts()];

interface LeadFile {
  file: File;
  source: LeadSource;
}

const newestLead = async ({ source }: LeadFile) =>
  (await listTellysalesRows({ bucket: 'raw_data', source, page_size: 1 })).results[0];

export const tellysalesChanges = {
  assign: defineChange({
    send: ({ type, ids, userId }: Targets & { userId: number }) =>
      post(`${BOARD}assign/`, { target_type: type, target_ids: ids, assigned_user_id: userId }),
    invalidates: touchedByTargets,
    retry: 'idempotent',
  }),
  unassign: defineChange({
    send: ({ type, ids }: Targets) => post(`${BOARD}unassign/`, { target_type: type, target_ids: ids }),
    invalidates: touchedByTargets,
    retry: 'idempotent',
  }),
  upload: defineChange({
    send({ file, source }: LeadFile) {
      const form = new FormData();
      form.append('file', file);
      form.append('source', source);
      return post(`${BOARD}upload/`, form);
    },
    invalidates: touchedByTargets,
    retry: {
      before: async (upload) => (await newestLead(upload))?.id ?? 0,
      async find(upload, before) {
        const lead = await newestLead(upload);
        if (!lead?.primary_phone || lead.id <= before) return undefined;
        // Only CSV files can be compared here, and the new leads may be from a colleague's upload.
        if (!/\.csv$/i.test(upload.file.name)) throw new UnsureError();
        const digits = latinDigits(await upload.file.text()).replace(/[\s-]/g, '');
        // Spreadsheets drop the leading zero.
        return digits.includes(lead.primary_phone.slice(1)) ? {} : undefined;
      },
    },
  }),
  leadStatus: defineChange({
    async send({ id, ...edit }: Edit<LeadStatus>) {
      const lead = (await getTellysalesTarget({ type: 'lead', id })) as LeadStatus;
      return patch(`${BOARD}leads/${id}/status/`, mergeFields(edit, lead));
    },
    invalidates: () => [boardKeys.rows('tellysales')],
    retry: 'idempotent',
  }),
  sms: defineChange({
    send: ({ text, ...target }: TellysalesTarget & { text: string }) =>
      post(`${targetPath(target)}sms/`, { body: text }),
    invalidates: () => [],
    retry: 'unsure',
  }),
  call: defineChange({
    send: (target: TellysalesTarget) => post(`${targetPath(target)}call/`),
    invalidates: () => [],
    retry: 'unsure',
  }),
};
