import { queryOptions } from '@tanstack/react-query';
import { defineChange } from '../../../common/office/calls/defineChange';
import { colorsOf } from '../../../common/office/values/colors';
import { get, post } from '../request';

/** Automation recipes: follow-ups on orders that the service runs by itself. */

export interface AutomationRecipe {
  id: number;
  code: string;
  name_bn: string;
  active: boolean;
  trigger_patterns: string[];
}

export interface AutomationRunStep {
  step_no: number;
  action_type: string;
  due_at: string | null;
  status: string;
}

export interface AutomationRun {
  id: number;
  order_id: number | null;
  status: string;
  enrolled_at: string | null;
  steps?: AutomationRunStep[];
}

const AUTOMATION = '/api/v1/automation/';

export const listAutomationRecipes = () => get<AutomationRecipe[]>(`${AUTOMATION}recipes/`);
export const getKillSwitch = () =>
  get<{ kill_switch: boolean; max_runs_per_order: number | null }>(`${AUTOMATION}kill-switch/`);
export const listAutomationRuns = () => get<AutomationRun[]>(`${AUTOMATION}runs/`);
export const getAutomationRun = (id: number) => get<AutomationRun>(`${AUTOMATION}runs/${id}/`);

const automationKey = (...part: (string | number)[]) => ['automation', ...part];
export const automationQueries = {
  recipes: () => queryOptions({ queryKey: automationKey('recipes'), queryFn: listAutomationRecipes }),
  killSwitch: () => queryOptions({ queryKey: automationKey('kill-switch'), queryFn: getKillSwitch }),
  runs: () => queryOptions({ queryKey: automationKey('runs'), queryFn: listAutomationRuns }),
  run: (id: number) =>
    queryOptions({ queryKey: automationKey('run', id), queryFn: () => getAutomationRun(id) }),
};

/** The maximum number of steps per `tick`. */
const STEPS = 100;
export const automationChanges = {
  switchRecipe: defineChange({
    send: ({ code, active }: { code: string; active: boolean }) =>
      post(`${AUTOMATION}recipes/${encodeURIComponent(code)}/activate/`, { active }),
    invalidates: () => [automationKey('recipes')],
    retry: 'idempotent',
  }),
  /** While the kill switch is on, no run starts and no due step is executed. */
  switchKill: defineChange({
    send: (isOn: boolean) => post(`${AUTOMATION}kill-switch/`, { kill_switch: isOn }),
    invalidates: () => [automationKey('kill-switch')],
    retry: 'idempotent',
  }),
  /** Executes the due steps. Repeating it is safe, as executed steps are no longer due. */
  tick: defineChange({
    send: () =>
      post<{ executed: number; failed: number; examined: number }>(`${AUTOMATION}tick/`, { limit: STEPS }),
    invalidates: () => [automationKey('runs'), automationKey('run')],
    retry: 'byHand',
  }),
};

export const automationRunStatusColor = colorsOf({ active: 'blue', completed: 'teal', failed: 'red' });
export const automationStepStatusColor = colorsOf({ done: 'teal', pending: 'blue', failed: 'red' });
