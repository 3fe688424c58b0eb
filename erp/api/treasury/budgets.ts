import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { always } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { companyFormData, companyQueryString, getList, LEDGER_QUERY_KEYS, withCompanyId } from '../company';
import { get, patch, post } from '../request';

/** Budgets by month and category, and cost centers. */

export interface BudgetLine {
  id: number;
  period_id: number;
  category_id: number;
  category_name: string;
  amount: string;
}
export interface BudgetVsActualRow {
  budget_line_id: number;
  category_id: number;
  category_name: string;
  kind: string;
  budgeted: string;
  actual: string;
  /** Ordered, but not billed yet. */
  committed: string;
  available: string;
  over_budget: boolean;
}
interface BadBudgetRow {
  row: number;
  field: string;
  reason: string;
}
export interface BudgetImportPreview {
  preview_id: string | number;
  valid_count: number;
  invalid_count: number;
  /** `category_raw` as it stands in the file. */
  valid_sample: { category_raw: string; amount: string }[];
  bad_rows: BadBudgetRow[];
}
export interface BudgetImportResult {
  created_count: number | null;
  bad_rows: Omit<BadBudgetRow, 'field'>[];
}
export interface CostCenter {
  id: number;
  code: string;
  name: string;
  note: string | null;
  active: boolean;
}

export const listBudgetLines = (periodId: number) =>
  getList<BudgetLine>(`/bud/lines/${companyQueryString({ period_id: always(periodId) })}`);
export const getBudgetVsActual = (periodId: number) =>
  get<{ rows: BudgetVsActualRow[] }>(
    `/bud/budget-vs-actual/${companyQueryString({ period_id: always(periodId) })}`,
  ).then(({ rows }) => rows);
export const listCostCenters = () => getList<CostCenter>(`/cst/cost-centers/${companyQueryString()}`);

export const budgetQueries = {
  lines: (periodId: number) =>
    queryOptions({ queryKey: ['budget-lines', periodId], queryFn: () => listBudgetLines(periodId) }),
  vsActual: (periodId: number) =>
    queryOptions({ queryKey: ['budget-vs-actual', periodId], queryFn: () => getBudgetVsActual(periodId) }),
  costCenters: () => queryOptions({ queryKey: ['cost-centers'], queryFn: listCostCenters }),
};

const touchedByBudget = () => [['budget-lines'], ['budget-vs-actual']];

export const budgetChanges = {
  /** A category has one line per month: a second one replaces the first. */
  createBudgetLine: defineChange({
    send: (line: { period_id: number; category_id: number; amount: string }): Promise<unknown> =>
      post('/bud/lines/', withCompanyId(line)),
    invalidates: touchedByBudget,
    retry: 'idempotent',
  }),
  previewBudgetImport: defineChange({
    send: (upload: { period_id: number; file: File }) =>
      post<BudgetImportPreview>('/bud/import/preview', companyFormData(upload)),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  /**
   * A preview can only be committed once. After a lost response the second attempt is rejected, which shows that the
   * first one worked; then the number of lines is unknown (null).
   */
  commitBudgetImport: defineChange({
    send: ({
      mode = 'valid_only',
      ...preview
    }: {
      period_id: number;
      preview_id: BudgetImportPreview['preview_id'];
      mode?: string;
    }) => post<BudgetImportResult>('/bud/import/commit', withCompanyId({ ...preview, mode })),
    invalidates: touchedByBudget,
    retry: { doneBefore: () => ({ created_count: null, bad_rows: [] }) },
  }),
};

export const costCenterChanges = {
  createCostCenter: defineChange({
    send: (center: Omit<CostCenter, 'id' | 'note'> & { note?: string }): Promise<unknown> =>
      post('/cst/cost-centers/', withCompanyId(center)),
    invalidates: () => [['cost-centers']],
    retry: newIn(listCostCenters, containsValues),
  }),
  updateCostCenter: defineChange({
    send: ({ id, ...changes }: Partial<CostCenter> & { id: number }): Promise<unknown> =>
      patch(`/cst/cost-centers/${id}/`, changes),
    invalidates: () => [['cost-centers']],
    retry: 'idempotent',
  }),
  /** The service determines the weights. */
  allocateToCostCenters: defineChange({
    send: (allocation: { source_entry_id: number; method: 'equal' | 'ratio'; cost_center_ids: number[] }) =>
      post<{ doc_no: string | null }>('/cst/allocate', withCompanyId(allocation)),
    invalidates: () => LEDGER_QUERY_KEYS,
    // The service allocates an entry to cost centers only once.
    retry: { doneBefore: () => ({ doc_no: null }) },
  }),
};
