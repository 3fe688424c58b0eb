import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { buildQuery, trueFalse } from '../../../common/office/calls/query';
import { get, post } from '../request';

/** Rules of the company that make tasks of orders. */

/** An automation rule: it watches orders and puts a task into somebody's queue. */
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
/** As many orders as one press looks at. */
const ORDERS = 200;
export const wfaChanges = {
  switchRule: defineChange({
    send: ({ code, active }: { code: string; active: boolean }) =>
      post(`${rulePath(code)}activate/`, { active }),
    invalidates: () => [['wfa']],
    retry: 'idempotent',
  }),
  /** Lets the active rules look at all that waits. A rule makes one task of an order, however often it looks. */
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
