import { notFound, Refusal } from '../../core/refusal';
import { type Store, table } from '../../core/store';
import { type Order, orders } from '../orders/orders';

interface Rule {
  id: number;
  code: string;
  example_bn: string | null;
  name_bn: string;
  /** The status whose orders the rule watches. */
  trigger_kind: string;
  importance: string;
  assign_to: string;
  sla_minutes: number;
  active: boolean;
  assign_config: Record<string, unknown>;
}

type Seed = [
  code: string,
  name: string,
  importance: string,
  assignTo: string,
  hours: number,
  active: boolean,
];

const RULES: Seed[] = [
  ['pending_return', 'রিটার্ন আসার অপেক্ষা', 'high', 'ops', 24, true],
  ['waiting_payment', 'পেমেন্টের অপেক্ষা', 'medium', 'agent', 12, true],
  ['fraud_hold', 'ফ্রড যাচাই', 'urgent', 'admin', 4, false],
  ['shift_again', 'আবার পাঠানোর অপেক্ষা', 'medium', 'ops', 48, false],
];

export const workRules = table(() =>
  RULES.map(
    ([code, name_bn, importance, assign_to, hours, active], index): Rule => ({
      id: index + 1,
      code,
      example_bn: index === 0 ? 'কুরিয়ার পার্সেল ফেরত পাঠিয়েছে' : null,
      name_bn,
      trigger_kind: `status:${code}`,
      importance,
      assign_to,
      sla_minutes: hours * 60,
      active,
      assign_config: {},
    }),
  ),
);

interface Task {
  queue_item_id: number;
  rule: string;
  order_id: number;
  status: string;
  source: string;
}

const tasks = table((): Task[] => []);

export function workRuleOf(company: Store, code: string): Rule {
  const rule = company.get(workRules).find((one) => one.code === code);
  if (!rule) throw notFound('Rule');
  return rule;
}

const findTask = (company: Store, rule: Rule, order: Order): Task | undefined =>
  company.get(tasks).find((task) => task.rule === rule.code && task.order_id === order.id);

function createTask(company: Store, rule: Rule, order: Order, source: string): Task {
  const queue_item_id = company.next('workTask');
  const task = { queue_item_id, rule: rule.code, order_id: order.id, status: 'waiting', source };
  company.get(tasks).push(task);
  return task;
}

export function createTaskManually(company: Store, code: string, orderId: number, force = false): Task {
  const rule = workRuleOf(company, code);
  if (!rule.active && !force) throw new Refusal(409, `The rule ${code} is switched off.`, 'rule_inactive');
  const order = company.get(orders).get(orderId);
  const task = findTask(company, rule, order);
  return task ? { ...task, status: 'exists' } : createTask(company, rule, order, 'manual');
}

/**
 * Creates a task for each order that enters the status of an active rule, once per rule. `sla_minutes` is the time limit
 * for acting on it.
 */
export function runWorkRules(company: Store, limit: number) {
  const active = company.get(workRules).filter((rule) => rule.active);
  const watched = company
    .get(orders)
    .all.filter(({ recycled }) => !recycled)
    .flatMap((order) =>
      active.filter(({ code }) => code === order.status_code).map((rule) => ({ rule, order })),
    );
  const overdue = watched.filter(
    ({ rule, order }) => Date.now() - order.status_updated_at > rule.sla_minutes * 60_000,
  );
  const fired = watched
    .filter(({ rule, order }) => !findTask(company, rule, order))
    .slice(0, limit)
    .map(({ rule, order }) => createTask(company, rule, order, 'evaluate'));
  return {
    rules_active: active.length,
    fired_count: fired.length,
    overdue_published: overdue.length,
    fired,
  };
}
