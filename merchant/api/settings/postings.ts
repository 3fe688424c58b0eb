import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, whenNotNull, whenSet } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { get, post } from '../request';

/** Sales on their way to the books. */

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
  invalidates: () => [['accounting']],
  retry: 'idempotent',
});

export const postingDeliveryColor = colorsOf({
  delivered: 'teal',
  failed: 'red',
  dead: 'dark',
  pending: 'yellow',
});
