import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { containsValues } from '../../../common/values/containsValues';
import { del, get, patch, post } from '../request';
import { ANALYTICS, allAnalyticsKey } from './analytics';
import type { ReportFormat } from './classicReports';

/** Reports that go out by mail, every day or week. */

export const REPORT_FREQUENCIES = ['daily', 'weekly'] as const;

interface ReportSubscription {
  report: string;
  format: ReportFormat;
  frequency: (typeof REPORT_FREQUENCIES)[number];
  recipients: string[];
  active: boolean;
}
export interface ScheduledReport extends ReportSubscription {
  id: number;
  next_run_at?: string | null;
  last_run_at?: string | null;
  /** `ok`, or what went wrong. */
  last_run_status?: string | null;
}

const SCHEDULED = `${ANALYTICS}scheduled-reports/`;

export const listScheduledReports = () => get<{ subscriptions: ScheduledReport[] }>(SCHEDULED);

const SCHEDULED_KEY = [...allAnalyticsKey, 'scheduled-reports'];
export const scheduledReportsQuery = () =>
  queryOptions({ queryKey: SCHEDULED_KEY, queryFn: listScheduledReports });

export const scheduledReportChanges = {
  create: defineChange({
    send: (subscription: ReportSubscription) => post<ScheduledReport>(SCHEDULED, subscription),
    invalidates: () => [SCHEDULED_KEY],
    retry: newIn(async () => (await listScheduledReports()).subscriptions, containsValues),
  }),
  update: defineChange({
    send: ({ id, ...changes }: Partial<ReportSubscription> & { id: number }) =>
      patch<ScheduledReport>(`${SCHEDULED}${id}/`, changes),
    invalidates: () => [SCHEDULED_KEY],
    retry: 'idempotent',
  }),
  remove: defineChange({
    send: (id: number) => del(`${SCHEDULED}${id}/`),
    invalidates: () => [SCHEDULED_KEY],
    retry: 'idempotent',
  }),
  sendNow: defineChange({
    send: (id: number) => post(`${SCHEDULED}${id}/send-now/`),
    invalidates: () => [SCHEDULED_KEY],
    retry: 'byHand',
  }),
};
