import { notFound, Refusal } from '../../core/refusal';
import type { Store } from '../../core/store';
import { countReferences } from './board';
import { setStatus } from './changes';
import { type Column, columns, type Workflow } from './columns';
import { orders } from './orders';
import { statuses, transitions } from './statuses';

/** Custom columns of the boards. Built-in columns can't be deleted or get another status. */

export function createColumn(company: Store, workflow: Workflow, label_bn: string): Column {
  const all = company.get(columns);
  const column: Column = {
    workflow_code: workflow,
    column_key: `custom_${company.next('column')}`,
    label_bn,
    label_en: null,
    maps_to_status_code: null,
    color: '#888888',
    is_virtual: false,
    is_system: false,
    allow_manual_move: true,
    active: true,
  };
  all.splice(firstVirtual(all, workflow), 0, column);
  return column;
}

const firstVirtual = (all: readonly Column[], workflow: Workflow) =>
  all.findIndex(({ workflow_code, is_virtual }) => workflow_code === workflow && is_virtual);

/** `keys` has to include every column except virtual ones, which come last if omitted. */
export function reorderColumns(company: Store, workflow: Workflow, keys: readonly string[]): void {
  const all = company.get(columns);
  const shown = all.filter(({ workflow_code, active }) => workflow_code === workflow && active);
  const wanted = keys.flatMap((key) => shown.find(({ column_key }) => column_key === key) ?? []);
  const isWhole = shown.every((column) => column.is_virtual || wanted.includes(column));
  if (!isWhole || new Set(wanted).size !== keys.length) {
    throw new Refusal(400, 'The new order has to name every column once.', 'incomplete_order');
  }
  const others = all.filter((column) => !wanted.includes(column));
  all.splice(0, all.length, ...wanted, ...others);
}

function refuseBuiltIn(column: Column): void {
  if (column.is_system || column.is_virtual) {
    throw new Refusal(409, `${column.label_bn} is built in.`, 'system_column');
  }
}

function refuseUsed(company: Store, column: Column): void {
  const count = countReferences(company, column);
  if (count > 0)
    throw new Refusal(409, `${count} orders still refer to ${column.label_bn}.`, 'column_in_use');
}

/** Creates a status for a column, and gives it to the orders in it. */
export function assignStatus(company: Store, user: { user_id: number }, column: Column, code: string): void {
  refuseBuiltIn(column);
  if (!/^[a-z][a-z0-9_]{0,47}$/.test(code)) {
    throw new Refusal(400, 'A status code is made of small letters, digits and underscores.', 'invalid_code');
  }
  if (column.maps_to_status_code) throw new Refusal(409, 'Clear the present status first.', 'already_mapped');
  if (company.get(columns).some(({ maps_to_status_code }) => maps_to_status_code === code)) {
    throw new Refusal(409, `Another column stands for ${code}.`, 'status_taken');
  }
  const known = company.get(statuses);
  if (!known.some((status) => status.code === code)) {
    const category = column.workflow_code === 'raw' ? 'open' : 'fulfilment';
    known.push({ code, label_bn: column.label_bn, label_en: column.label_en ?? '', category });
  }
  column.maps_to_status_code = code;
  for (const order of company.get(orders).all) {
    if (order.workflow_code === column.workflow_code && order.workflow_column_key === column.column_key) {
      setStatus(company, order, code, { user, via: 'settings' });
    }
  }
}

export function clearStatus(company: Store, column: Column): void {
  refuseBuiltIn(column);
  refuseUsed(company, column);
  column.maps_to_status_code = null;
}

export function hideColumn(company: Store, column: Column): void {
  refuseBuiltIn(column);
  refuseUsed(company, column);
  column.active = false;
}

/** Deletes a hidden column, with the status that was created for it and its transitions. */
export function deleteColumn(company: Store, column: Column): void {
  refuseBuiltIn(column);
  if (column.active) throw new Refusal(409, 'Hide the column before you delete it.', 'column_active');
  refuseUsed(company, column);
  drop(company.get(columns), (one) => one === column);
  const code = column.maps_to_status_code;
  if (!code) return;
  drop(company.get(statuses), (status) => status.code === code);
  drop(company.get(transitions), ({ from_code, to_code }) => from_code === code || to_code === code);
}

function drop<Item>(list: Item[], test: (item: Item) => boolean): void {
  for (let index = list.length - 1; index >= 0; index--) if (test(list[index] as Item)) list.splice(index, 1);
}

export function setTransitionEnabled(
  company: Store,
  from_code: string,
  to_code: string,
  enabled: boolean,
): void {
  const codes = company.get(statuses).map(({ code }) => code);
  if (!codes.includes(from_code) || !codes.includes(to_code)) throw notFound('Status');
  const rules = company.get(transitions);
  const known = rules.some((rule) => rule.from_code === from_code && rule.to_code === to_code);
  if (enabled && !known) rules.push({ from_code, to_code, requires_permission: '' });
  if (!enabled) drop(rules, (rule) => rule.from_code === from_code && rule.to_code === to_code);
}
