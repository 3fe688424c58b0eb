import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { whenNotNull, whenSet } from '../../../common/office/calls/query';
import { BOOKS, forCompany, getList, inCompany, type RunResult, runOnce } from '../company';
import { probePermission } from '../probePermission';
import { post } from '../request';

/** Revenue that an invoice earns in a month. */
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
    `/rev/schedules/${inCompany({ invoice_id: whenNotNull(invoice_id), status: whenSet(status) })}`,
  );

/** Asks for a period that does not exist: who may run the recognition is told so. */
const probeRevenueManagePermission = () =>
  probePermission(
    () => post('/rev/run-recognition/', forCompany({ period_id: 0 })),
    (status) => status === 400,
  );

export const revenueQueries = {
  schedules: (filter: ScheduleFilter = {}) =>
    queryOptions({ queryKey: ['rev-schedules', filter], queryFn: () => listRevenueSchedules(filter) }),
  /** Whether this person may run the recognition; asked for once a minute at most. */
  mayManage: () =>
    queryOptions({
      queryKey: ['rev-manage-probe'],
      queryFn: probeRevenueManagePermission,
      staleTime: 60_000,
    }),
};

export const revenueChanges = {
  runRevenueRecognition: defineChange({
    ...runOnce((period_id: number) => post<RunResult>('/rev/run-recognition/', forCompany({ period_id }))),
    invalidates: () => [['rev-schedules'], ...BOOKS],
  }),
};
