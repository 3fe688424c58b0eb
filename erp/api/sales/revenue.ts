import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { whenNotNull, whenSet } from '../../../common/office/calls/query';
import {
  companyQueryString,
  getList,
  idempotentRun,
  LEDGER_QUERY_KEYS,
  type RunResult,
  withCompanyId,
} from '../company';
import { probePermission } from '../probePermission';
import { post } from '../request';

/** The part of an invoice's revenue that is recognised in one month. */
export interface RevenueScheduleLine {
  id: number;
  invoice_id: number;
  period_id: number;
  amount: string;
  status: 'open' | 'posted';
  journal_entry_id: number | null;
}
interface ScheduleFilter {
  invoice_id?: number | undefined;
  status?: string | undefined;
}
export const listRevenueSchedules = ({ invoice_id, status }: ScheduleFilter = {}) =>
  getList<RevenueScheduleLine>(
    `/rev/schedules/${companyQueryString({ invoice_id: whenNotNull(invoice_id), status: whenSet(status) })}`,
  );

/** Uses a period that doesn't exist: only users who may run the recognition get a 400. */
const probeRevenueManagePermission = () =>
  probePermission(
    () => post('/rev/run-recognition/', withCompanyId({ period_id: 0 })),
    (status) => status === 400,
  );

export const revenueQueries = {
  schedules: (filter: ScheduleFilter = {}) =>
    queryOptions({ queryKey: ['rev-schedules', filter], queryFn: () => listRevenueSchedules(filter) }),
  /** Whether the user may run the recognition; cached for a minute. */
  mayManage: () =>
    queryOptions({
      queryKey: ['rev-manage-probe'],
      queryFn: probeRevenueManagePermission,
      staleTime: 60_000,
    }),
};

export const revenueChanges = {
  runRevenueRecognition: defineChange({
    ...idempotentRun((period_id: number) =>
      post<RunResult>('/rev/run-recognition/', withCompanyId({ period_id })),
    ),
    invalidates: () => [['rev-schedules'], ...LEDGER_QUERY_KEYS],
  }),
};
