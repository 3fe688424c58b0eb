import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, trueFalse } from '../../../common/office/calls/query';
import { get, post } from '../request';

/** An automation rule of the company: it watches orders and creates tasks for staff. */
export interface WfaRule {
  id: number;
  code: string;
  name_bn: string;
  example_bn: string | null;
  trigger_kind: string;
  importance: string | number;
  assign_to: string;
  sla_minutes: number;
  active: boolean;
}

export interface WfaEvaluation {
  rules_active: number;
  fired_count: number;
  overdue_published: number;
  fired: object[];
}

export interface WfaFireResult {
  queue_item_id: number;
  status: string;
  source: string | null;
}

/** All rules, or only those that are switched on or off. */
export const listWfaRules = (active?: boolean) =>
  get<WfaRule[]>(`/api/v1/wfa/rules/${buildQuery({ active: trueFalse(active) })}`);

export const wfaRulesQuery = (active?: boolean) =>
  queryOptions({ queryKey: ['wfa', 'rules', active ?? 'all'], queryFn: () => listWfaRules(active) });

const rulePath = (code: string) => `/api/v1/wfa/rules/${encodeURIComponent(code)}/`;
/** The maximum number of orders per `evaluate`. */
const ORDERS = 200;
export const wfaChanges = {
  switchRule: defineChange({
    send: ({ code, active }: { code: string; active: boolean }) =>
      post(`${rulePath(code)}activate/`, { active }),
    invalidates: () => [['wfa']],
    retry: 'idempotent',
  }),
  /**
   * Applies the active rules to the waiting orders. A rule creates only one task per order, however often it runs.
   */
  evaluate: defineChange({
    send: () => post<WfaEvaluation>('/api/v1/wfa/evaluate/', { limit: ORDERS }),
    invalidates: () => [],
    retry: 'idempotent',
  }),
  fire: defineChange({
    send: ({ code, ...target }: { code: string; order_id: number; force_active?: true }) =>
      post<WfaFireResult>(`${rulePath(code)}fire/`, target),
    invalidates: () => [],
    retry: 'idempotent',
  }),
};
