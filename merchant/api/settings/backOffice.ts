import { queryOptions } from '@tanstack/react-query';
import { holds } from '../../../common/holds';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { newIn } from '../../../common/sendOnce';
import { ownId } from '../../frame/session';
import { del, get, patch, post } from '../request';

/** The couriers' settlements, what goes to the books, problem reports, and the watch over the web sites. */

export interface SettlementLine {
  id: number;
  awb_no: string;
  cod_stated: string;
  charge_stated: string;
  match_status: string;
  shipment_id: number | null;
}

export interface SettlementBatch {
  id: number;
  courier_id: number;
  batch_ref: string;
  statement_date: string | null;
  status: string;
  /** How many lines found their parcel. */
  match?: {
    match_rate_pct: number | string;
    matched: number;
    amount_mismatch: number;
    not_found: number;
    duplicate: number;
  } | null;
  lines?: SettlementLine[];
}

export const listSettlements = () => get<SettlementBatch[]>('/api/v1/settlements/');
export const getSettlement = (id: number) => get<SettlementBatch>(`/api/v1/settlements/${id}/`);

const settlementsKey = ['settlements'];
export const settlementQueries = {
  list: () => queryOptions({ queryKey: ['settlements', 'list'], queryFn: listSettlements }),
  detail: (id: number) =>
    queryOptions({ queryKey: ['settlements', 'detail', id], queryFn: () => getSettlement(id) }),
};

export const settlementChanges = {
  /** The statement goes as it was pasted: `awb_no,cod_stated,charge_stated` and a line for each parcel. */
  create: defineChange({
    send: (batch: { courier_id: number; batch_ref: string; statement_date: string; csv_text: string }) =>
      post<SettlementBatch>('/api/v1/settlements/', batch),
    touches: () => [settlementsKey],
    again: newIn(listSettlements, holds),
  }),
  match: defineChange({
    send: (id: number) => post<SettlementBatch>(`/api/v1/settlements/${id}/match/`, {}),
    touches: () => [settlementsKey],
    again: 'harmless',
  }),
};

export const settlementStatusColor = colorsOf(
  { matched: 'teal', discrepancy: 'orange', closed: 'gray' },
  'blue',
);
export const settlementLineColor = colorsOf({
  matched: 'teal',
  amount_mismatch: 'orange',
  not_found: 'red',
  duplicate: 'violet',
});

export interface AccountingPosting {
  delivery_id: number;
  order_id: number;
  status: string;
  posting_mode: string;
  attempts: number;
  last_error?: string | null;
  journal_entry_id?: number | string | null;
  doc_no?: string | null;
}

export interface AccountingPostingList {
  items: AccountingPosting[];
  erp_sync_enabled?: boolean;
  /** Where postings go: into the ERP, or no further than here. */
  mode?: 'erp' | 'local';
}

export interface PostingDispatchResult {
  candidates: number;
  posted: number;
  skipped: number;
  failed: number;
}

export const listAccountingPostings = (filters: { status?: string | null; limit?: number } = {}) =>
  get<AccountingPostingList>(
    `/api/v1/accounting/postings/${buildQuery({
      status: whenSet(filters.status),
      limit: whenNotNull(filters.limit),
    })}`,
  );
export const getErpSyncFlag = () => get<{ enabled: boolean }>('/api/v1/feature-flags/erp_sync_enabled/');

/** As many as are shown, and as are sent at a time. */
const POSTINGS = 100;
export const accountingQueries = {
  outbox: (status: string | null) =>
    queryOptions({
      queryKey: ['accounting', 'outbox', status ?? 'all'],
      queryFn: () => listAccountingPostings({ status, limit: POSTINGS }),
    }),
  erpFlag: () => queryOptions({ queryKey: ['accounting', 'erp_sync_enabled'], queryFn: getErpSyncFlag }),
};
/** Posts what waits and tries again what failed; what is posted already stays as it is. */
export const postingDispatch = defineChange({
  send: () => post<PostingDispatchResult>('/api/v1/accounting/postings/dispatch/', { limit: POSTINGS }),
  touches: () => [['accounting']],
  again: 'harmless',
});

export const postingDeliveryColor = colorsOf({
  delivered: 'teal',
  failed: 'red',
  dead: 'dark',
  pending: 'yellow',
});

export const BUG_REPORT_STATUSES = ['open', 'in_progress', 'solved', 'wontfix'] as const;
export type BugReportStatus = (typeof BUG_REPORT_STATUSES)[number];

export interface BugReport {
  id: number;
  title: string;
  description: string;
  page_url: string;
  status: BugReportStatus;
  resolution_note?: string | null;
  reporter_user_id: number;
  reporter_name: string;
  created_at: string;
}

export const listBugReports = (status?: string | null) =>
  get<{ results: BugReport[] /** Whose reports these are. */; scope?: 'mine' | 'all' }>(
    `/api/v1/bug-reports/${buildQuery({ status: whenSet(status) })}`,
  );
export const bugReportsQuery = (status: string | null) =>
  queryOptions({ queryKey: ['bug-reports', status ?? 'all'], queryFn: () => listBugReports(status) });

const touchedByReport = () => [['bug-reports']];
export const bugReportChanges = {
  create: defineChange({
    send: (report: Pick<BugReport, 'title' | 'description' | 'page_url'>) =>
      post('/api/v1/bug-reports/', report),
    touches: touchedByReport,
    again: newIn(
      async () => (await listBugReports('open')).results,
      (report, sent) => holds(report, { ...sent, reporter_user_id: ownId() }),
    ),
  }),
  update: defineChange({
    send: ({ id, ...changes }: { id: number; status: BugReportStatus; resolution_note?: string }) =>
      patch(`/api/v1/bug-reports/${id}/`, changes),
    touches: touchedByReport,
    again: 'harmless',
  }),
};
export const bugReportStatusColor = colorsOf({ open: 'red', in_progress: 'yellow', solved: 'teal' });

export interface MonitoredWebsite {
  id: number;
  name: string;
  url: string;
  /** Null until it has been looked at. */
  is_live: boolean | null;
  last_checked_at: string | null;
  last_error?: string | null;
  /** Watched because its store is connected. */
  connected?: boolean;
}

export const listWebsites = () =>
  get<{ results: MonitoredWebsite[]; can_manage: boolean }>('/api/v1/websites/');
export const websitesQuery = () => queryOptions({ queryKey: ['websites'], queryFn: listWebsites });

const touchedByWebsite = () => [['websites']];
export const websiteChanges = {
  create: defineChange({
    send: (site: { name: string; url: string }) => post('/api/v1/websites/', site),
    touches: touchedByWebsite,
    again: newIn(async () => (await listWebsites()).results, holds),
  }),
  remove: defineChange({
    send: (id: number) => del(`/api/v1/websites/${id}/`),
    touches: touchedByWebsite,
    again: 'harmless',
  }),
};

export const WEBSITE_STATUS_COLORS = {
  live: 'var(--mantine-color-teal-6)',
  down: 'var(--mantine-color-red-6)',
  unknown: 'var(--mantine-color-gray-5)',
};

export function websiteStatus({ is_live }: MonitoredWebsite): keyof typeof WEBSITE_STATUS_COLORS {
  if (is_live === null) return 'unknown';
  return is_live ? 'live' : 'down';
}
