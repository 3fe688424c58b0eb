import { buildQuery, flag, unlessOn, whenSet } from '../../common/office/calls/query';
import type { Order } from './orders';
import { get, patch, post } from './request';
import type { BucketDefinition } from './statusDefinitions';
import { type CustomerTier, ordersQuery, type SalesEmployee, type SalesListFilter } from './upsellStatus';

/** The telesales board: contacts whose orders fell through, and leads that never ordered. */

export type TellysalesTargetType = 'contact' | 'lead';

type LatestOrder = Pick<Order, 'id' | 'invoice_no' | 'status_code' | 'placed_at'>;

export interface TellysalesRow {
  /** Of a contact or of a lead. */
  id: number;
  target_type: TellysalesTargetType;
  full_name: string;
  primary_phone: string | null;
  assigned_user?: { id?: number; full_name: string } | null;
  /** Of contacts. */
  order?: Order;
  latest_order?: LatestOrder | null;
  delivered_order_count?: number;
  customer_tier?: CustomerTier;
  /** Of leads. */
  address?: string | null;
  source?: string | null;
  sub_status?: string | null;
  created_at?: string;
}

interface Assigned {
  assigned_user?: { full_name: string } | null;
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

/** The buckets whose rows come from the board's own list; the others are data queues. */
export const BUILT_IN_TELLYSALES_BUCKETS: ReadonlySet<string> = new Set(['incomplete_cancelled', 'raw_data']);

export const tellysalesKeys = {
  all: ['tellysales'],
  lists: () => ['tellysales', 'list'],
  list: (bucket: string, params: object) => ['tellysales', 'list', bucket, params],
  employees: () => ['tellysales', 'employees'],
  leadStatuses: () => ['tellysales', 'lead-statuses'],
  definitions: (activeOnly = true) => ['tellysales', 'definitions', activeOnly],
  /** As the settings drawer lists them. */
  manageDefinitions: (activeOnly = true) => ['tellysales', 'manage-definitions', activeOnly],
  counts: () => ['tellysales', 'counts'],
  detail: (type: TellysalesTargetType, id: number) => ['tellysales', 'detail', type, id],
};

export const tellysalesKpiKeys = {
  all: ['tellysales-kpi'],
  kpi: (params: TellysalesKpiParams) => ['tellysales-kpi', params],
};

const BOARD = '/api/v1/contacts/tellysales-status/';
const targetPath = (type: TellysalesTargetType, id: number) => `${BOARD}${type}/${id}/`;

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
        q: whenSet(params.q),
        sort: params.sort === 'recent' ? undefined : whenSet(params.sort),
        ...ordersQuery(params),
      }),
  );
export const getTellysalesTarget = (type: TellysalesTargetType, id: number) =>
  get<TellysalesTargetDetail>(targetPath(type, id));
export const listTellysalesBuckets = (activeOnly = true) =>
  get<BucketDefinition[]>(`${BOARD}definitions/${buildQuery({ active_only: unlessOn(activeOnly) })}`);
/** By bucket and data queue, with `campaign_contacts` beside them. */
export const getTellysalesCounts = () => get<Record<string, number>>(`${BOARD}counts/`);
export const listTellysalesEmployees = () => get<SalesEmployee[]>(`${BOARD}employees/`);
export const listTellysalesLeadStatuses = () => get<TellysalesLeadStatus[]>(`${BOARD}lead-statuses/`);
export const updateTellysalesLeadStatus = (leadId: number, subStatus: string) =>
  patch(`${BOARD}leads/${leadId}/status/`, { sub_status: subStatus });

export function uploadTellysalesLeads(file: File, source?: string) {
  const form = new FormData();
  form.append('file', file);
  if (source) form.append('source', source);
  return post(`${BOARD}upload/`, form);
}

interface Targets {
  target_type: TellysalesTargetType;
  target_ids: readonly number[];
}

export const assignTellysalesTargets = (assignment: Targets & { assigned_user_id: number }) =>
  post(`${BOARD}assign/`, assignment);
export const unassignTellysalesTargets = (targets: Targets) => post(`${BOARD}unassign/`, targets);
export const sendTellysalesSms = (type: TellysalesTargetType, id: number, text: string) =>
  post(`${targetPath(type, id)}sms/`, { body: text });
export const callTellysalesTarget = (type: TellysalesTargetType, id: number) =>
  post(`${targetPath(type, id)}call/`);

export const getTellysalesKpi = ({ from, to, employee_user_id }: TellysalesKpiParams) =>
  get<{ rows: TellysalesKpiRow[] }>(
    `${BOARD}kpi/${buildQuery({
      from: whenSet(from),
      to: whenSet(to),
      employee_user_id: whenSet(employee_user_id),
    })}`,
  );
