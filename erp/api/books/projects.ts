import { queryOptions } from '@tanstack/react-query';
import { newIn } from '../../../common/calls/retry';
import { defineChange } from '../../../common/office/calls/defineChange';
import { type Edit, mergeFields } from '../../../common/office/calls/mergeEdit';
import { buildQuery, whenSet, zeroWhenOff } from '../../../common/office/calls/query';
import { containsValues } from '../../../common/values/containsValues';
import { companyQueryString, type DateRange, rangeParameters, withCompanyId } from '../company';
import { get, patch, post } from '../request';

/** Projects, and the rules for allocating an expense to them. */

export type ProjectStatus = 'active' | 'paused' | 'closed';

export interface Project {
  id: number;
  name: string;
  note: string | null;
  status: ProjectStatus;
  estimated_total_cost: string | null;
  contract_value: string | null;
}
export interface ProjectProgress {
  costs_incurred: string;
  billed_to_date: string;
  wip: string;
  percent_complete: string | null;
  remaining_to_bill: string | null;
}
export interface AllocationRule {
  id: number;
  name: string;
  method: 'equal' | 'ratio';
  /** Weights by project id: "1" each for `equal`; for `ratio` with four decimals, adding up to 100. */
  ratios: Record<string, string>;
  /** False once it is retired. */
  active: boolean;
}

export const listProjects = (status?: ProjectStatus) =>
  get<Project[]>(`/projects/${companyQueryString({ status: whenSet(status) })}`);
export const getProjectProgress = (id: number, range: DateRange = {}) =>
  get<ProjectProgress>(`/projects/${id}/progress/${buildQuery(rangeParameters(range))}`);
export const listAllocRules = (activeOnly = true) =>
  get<AllocationRule[]>(`/projects/alloc-rules/${companyQueryString({ active: zeroWhenOff(activeOnly) })}`);

export const projectQueries = {
  list: (status?: ProjectStatus) =>
    queryOptions({ queryKey: ['projects', status ?? ''], queryFn: () => listProjects(status) }),
  progress: (id: number, range: DateRange = {}) =>
    queryOptions({
      queryKey: ['report', 'project-progress', id, range],
      queryFn: () => getProjectProgress(id, range),
      retry: false,
    }),
  allocationRules: (activeOnly = true) =>
    queryOptions({ queryKey: ['alloc-rules', activeOnly], queryFn: () => listAllocRules(activeOnly) }),
};

type Budget = Pick<Project, 'estimated_total_cost' | 'contract_value'>;
const touchedByProject = () => [['projects'], ['report', 'project-progress'], ['report', 'project_compare']];
const touchedByRule = () => [['alloc-rules']];

export const projectChanges = {
  createProject: defineChange({
    send: (project: Budget & { name: string; note?: string }): Promise<unknown> =>
      post('/projects/', withCompanyId(project)),
    invalidates: touchedByProject,
    retry: newIn(() => listProjects(), containsValues),
  }),
  updateProject: defineChange({
    async send({ id, ...edit }: Edit<Omit<Project, 'id'>>): Promise<unknown> {
      const project = (await listProjects()).find((one) => one.id === id);
      return patch(`/projects/${id}/`, withCompanyId(mergeFields(edit, project)));
    },
    invalidates: touchedByProject,
    retry: 'idempotent',
  }),
  createAllocRule: defineChange({
    send: (rule: Omit<AllocationRule, 'id' | 'active'>): Promise<unknown> =>
      post('/projects/alloc-rules/', withCompanyId(rule)),
    invalidates: touchedByRule,
    retry: newIn(() => listAllocRules(), containsValues),
  }),
  updateAllocRule: defineChange({
    send: ({ id, active }: Pick<AllocationRule, 'id' | 'active'>): Promise<unknown> =>
      patch(`/projects/alloc-rules/${id}/`, withCompanyId({ active })),
    invalidates: touchedByRule,
    retry: 'idempotent',
  }),
};

export const projectLabel = ({ name }: Pick<Project, 'name'>) => name;
