import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { saveFile } from '../files';
import { get } from '../request';
import { type AnalyticsRange, allAnalyticsKey, analyticsRangeQuery } from './analytics';

/** Tabular reports, shown on a page or downloaded. */

export const CLASSIC_REPORT_CODES = [
  'profit',
  'sales',
  'product',
  'customer',
  'courier',
  'return',
  'payment',
  'warehouse',
] as const;
export const REPORT_EXPORT_FORMATS = ['csv', 'xlsx', 'pdf'] as const;
export type ReportFormat = (typeof REPORT_EXPORT_FORMATS)[number];

export interface ClassicReport {
  report: string;
  date_from: string;
  date_to: string;
  formula?: string | null;
  totals?: Record<string, string | number> | null;
  /** The keys of the rows are the columns. */
  rows: Record<string, string | number | null>[];
}

const classicPath = (code: string) => `/api/v1/reports/classic/${encodeURIComponent(code)}/`;

export const getClassicReport = (code: string, range?: AnalyticsRange) =>
  get<ClassicReport>(classicPath(code) + analyticsRangeQuery(range));
const downloadClassicReportExport = (code: string, format: ReportFormat, range?: AnalyticsRange) =>
  saveFile(`${classicPath(code)}export.${format}${analyticsRangeQuery(range)}`, {
    fallbackName: `${code}_export.${format}`,
    isNameQuoted: true,
  });
/** Resolves to the name of the saved file. */
export const reportDownloadChange = defineChange({
  send: ({ code, format, range }: { code: string; format: ReportFormat; range: AnalyticsRange }) =>
    downloadClassicReportExport(code, format, range),
  invalidates: () => [],
  retry: 'idempotent',
});

export const classicReportQuery = (code: string, { from = '', to = '', group_by = 'day' }: AnalyticsRange) =>
  queryOptions({
    queryKey: [...allAnalyticsKey, 'classic', code, from, to, group_by],
    queryFn: () => getClassicReport(code, { from, to, group_by }),
  });
