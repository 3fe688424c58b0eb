import { z } from 'zod';
import { isoTime } from '../../../core/days';
import { notFound } from '../../../core/refusal';
import { type Store, table } from '../../../core/store';
import { byId } from '../../../crm/byId';
import { orders } from '../../../crm/orders/orders';
import { crm } from '../../../services';

/** Automation recipes that follow up on orders. */

const recipes = table(() => [
  recipe(1, 'incomplete_chase', 'অসম্পূর্ণ অর্ডার তাড়া', true, ['order.incomplete']),
  recipe(2, 'delivered_thanks', 'ডেলিভারির পরে ধন্যবাদ', false, ['order.delivered', 'order.partial']),
]);

function recipe(id: number, code: string, name_bn: string, active: boolean, trigger_patterns: string[]) {
  return { id, code, name_bn, active, trigger_patterns };
}

const killSwitch = table(() => ({ kill_switch: false, max_runs_per_order: 3 as number | null }));

interface Run {
  id: number;
  order_id: number;
  enrolled_at: number;
  steps: { step_no: number; action_type: string; due_at: number; done: boolean }[];
}

const HOUR = 3_600_000;
const STEPS: [action: string, hours: number][] = [
  ['send_sms', 1],
  ['send_whatsapp', 24],
  ['create_call_task', 72],
];

/** Runs for the latest incomplete orders. Steps that were due more than an hour ago are done. */
const runs = table((company): Run[] =>
  company
    .get(orders)
    .all.filter(({ status_code, recycled }) => status_code === 'incomplete' && !recycled)
    .slice(-40)
    .map(({ id, placed_at }, index) => ({
      id: index + 1,
      order_id: id,
      enrolled_at: placed_at,
      steps: STEPS.map(([action_type, hours], step) => {
        const due_at = placed_at + hours * HOUR;
        return { step_no: step + 1, action_type, due_at, done: due_at < Date.now() - HOUR };
      }),
    })),
);

/** A run is cancelled when its order is no longer incomplete, or has been moved to the recycle bin. */
function runJson(company: Store, { id, order_id, enrolled_at, steps }: Run) {
  const finished = steps.every(({ done }) => done);
  const order = company.get(orders).find(order_id);
  const wanted = order?.status_code === 'incomplete' && !order.recycled;
  return {
    id,
    order_id,
    status: finished ? 'completed' : wanted ? 'active' : 'cancelled',
    enrolled_at: isoTime(enrolled_at),
    steps: steps.map(({ due_at, done, ...step }) => ({
      ...step,
      due_at: isoTime(due_at),
      status: done ? 'done' : 'pending',
    })),
  };
}

const BASE = '/api/v1/automation';

export default [
  crm.get(`${BASE}/recipes/`, {}, ({ company }) => company.get(recipes)),
  crm.post(
    `${BASE}/recipes/:code/activate/`,
    { permission: 'feature.order_workflow_columns', body: { active: z.boolean() } },
    ({ company, params, body }) => {
      const found = company.get(recipes).find(({ code }) => code === params.code);
      if (!found) throw notFound('Recipe');
      return Object.assign(found, body);
    },
  ),

  crm.get(`${BASE}/kill-switch/`, {}, ({ company }) => company.get(killSwitch)),
  crm.post(
    `${BASE}/kill-switch/`,
    { permission: 'feature.order_workflow_columns', body: { kill_switch: z.boolean() } },
    ({ company, body }) => Object.assign(company.get(killSwitch), body),
  ),

  crm.get(`${BASE}/runs/`, {}, ({ company }) =>
    company
      .get(runs)
      .toReversed()
      .map((run) => runJson(company, run))
      .map(({ steps: _, ...run }) => run),
  ),
  crm.get(`${BASE}/runs/:id/`, {}, ({ company, id }) => runJson(company, byId(company.get(runs), id, 'Run'))),

  crm.post(
    `${BASE}/tick/`,
    { permission: 'feature.order_workflow_columns', body: { limit: z.number().int().positive() } },
    ({ company, body: { limit } }) => {
      if (company.get(killSwitch).kill_switch) return { executed: 0, failed: 0, examined: 0 };
      const due = company
        .get(runs)
        .filter((run) => runJson(company, run).status === 'active')
        .flatMap(({ steps }) => steps)
        .filter(({ due_at, done }) => !done && due_at <= Date.now())
        .slice(0, limit);
      for (const step of due) step.done = true;
      return { executed: due.length, failed: 0, examined: due.length };
    },
  ),
];
