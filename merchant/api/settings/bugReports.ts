import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet } from '../../../common/office/calls/query';
import { colorsOf } from '../../../common/office/values/colors';
import { containsValues } from '../../../common/values/containsValues';
import { getOwnUserId } from '../../frame/session';
import { get, patch, post } from '../request';

/** Problems with the CRM itself, as staff report them. */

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

/** What staff enter when they work on a report. */
interface Resolution {
  status: BugReportStatus;
  resolution_note: string;
}
export const resolutionOf = ({ status, resolution_note }: BugReport): Resolution => ({
  status,
  resolution_note: resolution_note ?? '',
});

export const listBugReports = (status?: string | null) =>
  get<{ results: BugReport[]; scope?: 'mine' | 'all' }>(
    `/api/v1/bug-reports/${buildQuery({ status: whenSet(status) })}`,
  );
export const bugReportsQuery = (status: string | null) =>
  queryOptions({ queryKey: ['bug-reports', status ?? 'all'], queryFn: () => listBugReports(status) });

const touchedByReport = () => [['bug-reports']];
export const bugReportChanges = {
  create: defineChange({
    send: (report: Pick<BugReport, 'title' | 'description' | 'page_url'>) =>
      post('/api/v1/bug-reports/', report),
    invalidates: touchedByReport,
    retry: newIn(
      async () => (await listBugReports('open')).results,
      (report, sent) => containsValues(report, { ...sent, reporter_user_id: getOwnUserId() }),
    ),
  }),
  update: defineChange({
    async send({ id, ...edit }: Edit<Resolution>) {
      const stored = (await listBugReports()).results.find((report) => report.id === id);
      const { status, resolution_note: note } = mergeFields(edit, stored && resolutionOf(stored));
      return patch(`/api/v1/bug-reports/${id}/`, { status, ...(note && { resolution_note: note }) });
    },
    invalidates: touchedByReport,
    retry: 'idempotent',
  }),
};
export const bugReportStatusColor = colorsOf({ open: 'red', in_progress: 'yellow', solved: 'teal' });
