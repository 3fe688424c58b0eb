import type { TFunction } from 'i18next';
import { buildQuery, whenNotNull, whenSet } from '../../common/office/calls/query';
import { colorsOf } from '../../common/office/values/colors';
import { del, get, patch, post } from './request';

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
/** The statement goes as it was pasted: `awb_no,cod_stated,charge_stated` and a line for each parcel. */
export const createSettlement = (batch: {
  courier_id: number;
  batch_ref: string;
  statement_date: string;
  csv_text: string;
}) => post<SettlementBatch>('/api/v1/settlements/', batch);
export const matchSettlement = (id: number) => post<SettlementBatch>(`/api/v1/settlements/${id}/match/`, {});

export const settlementKeys = {
  all: ['settlements'],
  list: () => ['settlements', 'list'],
  detail: (id: number) => ['settlements', 'detail', id],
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

interface PostingDispatchResult {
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
export const dispatchAccountingPostings = (limit = 100) =>
  post<PostingDispatchResult>('/api/v1/accounting/postings/dispatch/', { limit });
export const getErpSyncFlag = () => get<{ enabled: boolean }>('/api/v1/feature-flags/erp_sync_enabled/');

export const accountingKeys = {
  all: ['accounting'],
  outbox: (status?: string | null) => ['accounting', 'outbox', status || 'all'],
  erpFlag: () => ['accounting', 'erp_sync_enabled'],
};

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
    `/api/v1/bug-reports/${status ? `?status=${encodeURIComponent(status)}` : ''}`,
  );
export const createBugReport = (report: Pick<BugReport, 'title' | 'description' | 'page_url'>) =>
  post('/api/v1/bug-reports/', report);
export const updateBugReport = (id: number, changes: { status: BugReportStatus; resolution_note?: string }) =>
  patch(`/api/v1/bug-reports/${id}/`, changes);

export const bugReportKeys = {
  all: ['bug-reports'],
  list: (status?: string | null) => ['bug-reports', status || 'all'],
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
export const createWebsite = (site: { name: string; url: string }) => post('/api/v1/websites/', site);
export const deleteWebsite = (id: number) => del(`/api/v1/websites/${id}/`);

export const WEBSITES_KEY = ['websites'];
export const WEBSITE_STATUS_COLORS = {
  live: 'var(--mantine-color-teal-6)',
  down: 'var(--mantine-color-red-6)',
  unknown: 'var(--mantine-color-gray-5)',
};

export function websiteStatus({ is_live }: MonitoredWebsite): keyof typeof WEBSITE_STATUS_COLORS {
  if (is_live === null) return 'unknown';
  return is_live ? 'live' : 'down';
}
export const formatLastChecked = ({ last_checked_at }: MonitoredWebsite, t: TFunction): string =>
  last_checked_at ? new Date(last_checked_at).toLocaleString() : t('websites.never');
