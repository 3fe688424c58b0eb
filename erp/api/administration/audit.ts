import { queryOptions } from '@tanstack/react-query';
import { whenNotNull, whenSet } from '../../../common/office/calls/query';
import { companyQueryString, type DateRange, getList, rangeParameters } from '../company';
import { get } from '../request';

/** The audit log, and the list of voided and reversed documents. */

export interface AuditLogEvent {
  id: number;
  at: string;
  table_name: string;
  row_pk: number;
  action: string;
  actor_user_id: number | null;
}
export const AUDIT_TABLE_OPTIONS = [
  { value: '', label: 'All tables' },
  { value: 'journal_entries', label: 'Journal entries' },
  { value: 'entries', label: 'Entries' },
  { value: 'invoices', label: 'Invoices' },
  { value: 'vendor_bills', label: 'Vendor bills' },
  { value: 'parties', label: 'Parties' },
] as const;

/** `source` and `id` together identify the document, which has one row for each reversed posting. */
export interface VoidedReversedDoc {
  id: number;
  source: string;
  kind: 'void' | 'reversed';
  doc_no: string | null;
  entry_date: string;
  memo: string | null;
  status: string;
}

export interface AuditFilter extends DateRange {
  table_name?: string | undefined;
  row_pk?: number | null | undefined;
  limit?: number | undefined;
}

export const listAuditLog = ({ table_name, row_pk, limit, ...range }: AuditFilter = {}) =>
  getList<AuditLogEvent>(
    `/audit/log${companyQueryString({
      table_name: whenSet(table_name),
      row_pk: whenNotNull(row_pk),
      ...rangeParameters(range),
      limit: whenNotNull(limit),
    })}`,
  );
export const listVoidedReversed = (range: DateRange = {}) =>
  get<{ count: number; rows: VoidedReversedDoc[] }>(
    `/audit/voided-reversed${companyQueryString(rangeParameters(range))}`,
  );

export const auditQueries = {
  log: (filter: AuditFilter = {}) =>
    queryOptions({ queryKey: ['audit-log', filter], queryFn: () => listAuditLog(filter) }),
  voidedReversed: (range: DateRange = {}) =>
    queryOptions({ queryKey: ['voided-reversed', range], queryFn: () => listVoidedReversed(range) }),
};
