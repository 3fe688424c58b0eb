import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { get, post } from '../request';

/** Accounting postings of sales. */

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
  /** Whether postings are sent to the ERP or stay in the CRM. */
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

/** The maximum number of postings that are listed, and that are sent at once. */
const POSTINGS = 100;
export const accountingQueries = {
  outbox: (status: string | null) =>
    queryOptions({
      queryKey: ['accounting', 'outbox', status ?? 'all'],
      queryFn: () => listAccountingPostings({ status, limit: POSTINGS }),
    }),
  erpFlag: () => queryOptions({ queryKey: ['accounting', 'erp_sync_enabled'], queryFn: getErpSyncFlag }),
};
/** Sends waiting postings and retries failed ones. Those that are already posted aren't affected. */
export const postingDispatch = defineChange({
  send: () => post<PostingDispatchResult>('/api/v1/accounting/postings/dispatch/', { limit: POSTINGS }),
  invalidates: () => [['accounting']],
  retry: 'idempotent',
});

export const postingDeliveryColor = colorsOf({
  delivered: 'teal',
  failed: 'red',
  dead: 'dark',
  pending: 'yellow',
});
