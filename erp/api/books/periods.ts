import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { ApiError } from '../../../common/office/calls/ApiError';
import { defineChange } from '../../../common/office/calls/defineChange';
import { mergeEdit } from '../../../common/office/calls/mergeEdit';
import { whenNotNull } from '../../../common/office/calls/query';
import { companyQueryString, withCompanyId } from '../company';
import { probePermission } from '../probePermission';
import { get, post } from '../request';

/** Fiscal years, and closing their months. */

export type PeriodStatus = 'open' | 'soft_closed' | 'closed' | 'locked';

export interface FiscalPeriod {
  id: number;
  /** Number within its fiscal year. */
  period_no: number;
  starts_on: string;
  ends_on: string;
  status: PeriodStatus;
}
export interface FiscalYear {
  id: number;
  label: string;
  starts_on: string;
  ends_on: string;
  status: string;
  periods: FiscalPeriod[];
}

export interface CloseTask {
  id: number;
  /** Those that begin with `certify_` are certified against an account. */
  code: string;
  label: string;
  status: string;
  certified_at: string | null;
  account_id: number | null;
}
/** An account that changed a lot since the previous month. Only a warning: the period can still be closed. */
export interface CloseVarianceWarning {
  account_id: number;
  account_code: string | null;
  account_name: string | null;
  current_net: string;
  prior_net: string;
  /** 0.25 means 25 % more; null if the previous month had no amount. */
  change_ratio: string | null;
}
export interface CloseChecklist {
  period_status: PeriodStatus | null;
  tasks: CloseTask[];
  done_tasks: number;
  total_tasks: number;
  certified_tasks: number;
  pct_complete: number | string;
  warnings?: CloseVarianceWarning[];
}
export interface CloseTemplateTask {
  code: string;
  label: string;
  seq: number;
  requires_account: boolean;
}

/** For companies without a template of their own. */
export const DEFAULT_CLOSE_TEMPLATE: readonly CloseTemplateTask[] = [
  { code: 'reconcile_bank', label: 'Reconcile bank', seq: 10, requires_account: false },
  { code: 'review_ar_aging', label: 'Review AR aging', seq: 20, requires_account: false },
  { code: 'review_ap_aging', label: 'Review AP aging', seq: 30, requires_account: false },
  { code: 'post_depreciation', label: 'Post depreciation', seq: 40, requires_account: false },
  { code: 'review_trial_balance', label: 'Review trial balance', seq: 50, requires_account: false },
  { code: 'certify_cash', label: 'Certify cash account', seq: 60, requires_account: true },
  { code: 'certify_ar', label: 'Certify AR control', seq: 70, requires_account: true },
  { code: 'handoff_reporting', label: 'Handoff to reporting', seq: 80, requires_account: false },
];

export const templateOrDefault = (tasks: readonly CloseTemplateTask[]) =>
  tasks.length > 0 ? tasks : DEFAULT_CLOSE_TEMPLATE;

export const listFiscalYears = () => get<FiscalYear[]>(`/fiscal/years${companyQueryString()}`);
export const listFiscalPeriods = (fiscalYearId?: number) =>
  get<{ periods: FiscalPeriod[] }>(
    `/fiscal/periods${companyQueryString({ fiscal_year_id: whenNotNull(fiscalYearId) })}`,
  ).then(({ periods }) => periods);
/** Responds with 404 while the period has no checklist. */
export const getCloseChecklistStatus = (periodId: number) =>
  get<CloseChecklist>(`/close/checklists/status${companyQueryString({ period_id: String(periodId) })}`);
export const getCloseTemplate = () => get<CloseTemplateTask[]>(`/close/template${companyQueryString()}`);

/** The period has no checklist until one is created. */
export const isMissing = (error: unknown) => error instanceof ApiError && error.status === 404;

/** The service checks the permission before it looks up the period, so a request for period 0 is a harmless test. */
const isUnknownPeriod = (status: number) => status === 400 || status === 404;
export const probePeriodReopenPermission = () =>
  probePermission(
    () => post('/fiscal/periods/0/reopen', withCompanyId({ reason: 'probe' })),
    isUnknownPeriod,
  );
export const probeCloseManagePermission = () =>
  probePermission(() => post('/close/checklists/ensure', withCompanyId({ period_id: 0 })), isUnknownPeriod);

export const periodQueries = {
  years: () => queryOptions({ queryKey: ['fiscal-years'], queryFn: listFiscalYears }),
  periods: (fiscalYearId?: number) =>
    queryOptions({
      queryKey: ['fiscal-periods', fiscalYearId ?? null],
      queryFn: () => listFiscalPeriods(fiscalYearId),
    }),
  checklist: (periodId: number) =>
    queryOptions({
      queryKey: ['close-checklist', periodId],
      queryFn: () => getCloseChecklistStatus(periodId),
      retry: (count, error) => count < 1 && !isMissing(error),
    }),
  closeTemplate: () => queryOptions({ queryKey: ['close-template'], queryFn: getCloseTemplate }),
  mayReopen: () => queryOptions({ queryKey: ['period-reopen-probe'], queryFn: probePeriodReopenPermission }),
  mayManageClose: () =>
    queryOptions({ queryKey: ['close-manage-probe'], queryFn: probeCloseManagePermission }),
};

interface TemplateEdit {
  /** The tasks before the edit; without them, `tasks` replaces the template whatever it contains. */
  opened?: readonly CloseTemplateTask[];
  tasks: readonly CloseTemplateTask[];
}

const touchedByPeriod = () => [['fiscal-years'], ['fiscal-periods'], ['close-checklist']];
const touchedByTask = () => [['close-checklist']];
const findPeriod = async (id: number) => (await listFiscalPeriods()).find((period) => period.id === id);

export const periodChanges = {
  createFiscalYear: defineChange({
    send: (year: { start_year: number; start_month: number; label?: string }): Promise<unknown> =>
      post('/fiscal/years', withCompanyId(year)),
    invalidates: touchedByPeriod,
    retry: newIn(
      listFiscalYears,
      ({ starts_on }, { start_year, start_month }) =>
        starts_on === `${start_year}-${String(start_month).padStart(2, '0')}-01`,
    ),
  }),
  closeFiscalPeriod: defineChange({
    send: ({ id, override = false }: { id: number; override?: boolean }) =>
      post<FiscalPeriod>(`/fiscal/periods/${id}/close`, withCompanyId({ override })),
    invalidates: touchedByPeriod,
    async retry({ id }) {
      const period = await findPeriod(id);
      return period?.status === 'closed' ? period : undefined;
    },
  }),
  reopenFiscalPeriod: defineChange({
    send: ({
      id,
      reason,
      to_status = 'open',
    }: {
      id: number;
      reason: string;
      to_status?: 'open' | 'soft_closed';
    }) => post<FiscalPeriod>(`/fiscal/periods/${id}/reopen`, withCompanyId({ reason, to_status })),
    invalidates: touchedByPeriod,
    async retry({ id, to_status = 'open' }) {
      const period = await findPeriod(id);
      return period?.status === to_status ? period : undefined;
    },
  }),
  /** Makes the period's checklist from the template, unless it has one. */
  ensureCloseChecklist: defineChange({
    send: (period_id: number): Promise<unknown> =>
      post('/close/checklists/ensure', withCompanyId({ period_id })),
    invalidates: touchedByTask,
    retry: 'idempotent',
  }),
  markCloseTaskDone: defineChange({
    send: (id: number): Promise<unknown> => post(`/close/tasks/${id}/done`, withCompanyId()),
    invalidates: touchedByTask,
    retry: 'idempotent',
  }),
  certifyCloseTask: defineChange({
    send: ({ id, ...account }: { id: number; account_id?: number }): Promise<unknown> =>
      post(`/close/tasks/${id}/certify`, withCompanyId(account)),
    invalidates: touchedByTask,
    retry: 'idempotent',
  }),
  /** The service replaces the whole list, so an edit is merged with the latest one first. */
  saveCloseTemplate: defineChange({
    async send({ opened, tasks }: TemplateEdit): Promise<unknown> {
      if (!opened) return post('/close/template', withCompanyId({ tasks }));
      const current = templateOrDefault(await getCloseTemplate());
      return post(
        '/close/template',
        withCompanyId(mergeEdit({ tasks: opened }, { tasks }, { tasks: current })),
      );
    },
    invalidates: () => [['close-template']],
    retry: 'idempotent',
  }),
};
