import { groupBy } from '../../core/groupBy';
import type { Store } from '../../core/store';
import type { Member } from '../../people';
import { phoneKey } from '../phones';
import { type Column, columns, isInColumn, type Workflow } from './columns';
import { orderSummary } from './orderRecord';
import { countPhones, isRestricted, ordersToCompare, visibleOrders } from './orderSearch';
import { type Order, orders } from './orders';

type Scope = 'column' | 'workflow' | 'aggregate';

/** Columns of a workflow, with counts of the orders that the user may see. */
export function boardColumns(
  company: Store,
  user: Member,
  workflow: Workflow,
  view: { recycled?: boolean | undefined; inactive?: boolean | undefined },
) {
  const visible = visibleOrders(company, user, view.recycled).filter(
    ({ workflow_code }) => workflow_code === workflow,
  );
  const assigned = visible.filter(({ assigned_user }) => assigned_user !== null).length;
  return {
    columns: company
      .get(columns)
      .filter((column) => column.workflow_code === workflow && column.active !== Boolean(view.inactive))
      .map((column) => columnJson(company, column, visible)),
    assigned_count: assigned,
    unassigned_count: visible.length - assigned,
    assigned_scope_restricted: isRestricted(company, user),
  };
}

/** A single column with its counts. */
export const columnWithCounts = (company: Store, user: Member, column: Column) =>
  columnJson(
    company,
    column,
    visibleOrders(company, user).filter(({ workflow_code }) => workflow_code === column.workflow_code),
  );

function columnJson(company: Store, column: Column, visible: readonly Order[]) {
  const { workflow_code, column_key, is_virtual, is_system, maps_to_status_code } = column;
  const references = is_virtual ? 0 : countReferences(company, column);
  return {
    ...column,
    label_en: column.label_en ?? '',
    count: visible.filter((order) => isInColumn(order, workflow_code, column_key)).length,
    duplicate_order_count: is_virtual
      ? 0
      : duplicateGroups(visible, workflow_code, column_key, badgeScope(column_key)).reduce(
          (sum, group) => sum + group.length,
          0,
        ),
    is_draft: !is_virtual && maps_to_status_code === null,
    can_rename: !is_virtual,
    can_reorder: !is_virtual,
    can_assign_status: !is_virtual && !is_system,
    can_clear_status: !is_virtual && !is_system && references === 0,
    can_hide: !is_virtual && !is_system && references === 0,
    status_map_locked: maps_to_status_code !== null && references > 0,
    referencing_order_count: references,
  };
}

/** Incomplete orders are compared with the whole workflow, because their customers have often ordered since. */
const badgeScope = (key: string): Scope => (key === 'incomplete' ? 'workflow' : 'column');

/** Number of orders that use the column or its status, including those in the recycle bin. */
export const countReferences = (company: Store, column: Column): number =>
  company
    .get(orders)
    .all.filter(
      (order) =>
        (order.workflow_code === column.workflow_code && order.workflow_column_key === column.column_key) ||
        order.status_code === column.maps_to_status_code,
    ).length;

/** Orders grouped by phone number, for numbers of the column that are more than once in the scope. Newest first. */
export function duplicateGroups(
  visible: readonly Order[],
  workflow: string,
  column: string,
  scope: Scope,
): Order[][] {
  const pool = ordersToCompare(visible, workflow, column, scope);
  const counts = countPhones(pool);
  const wanted =
    scope === 'column' ? counts : countPhones(visible.filter((order) => isInColumn(order, workflow, column)));
  const keyOf = ({ receiver }: Order) => phoneKey(receiver.phone);
  const shared = pool.filter((order) => wanted.has(keyOf(order)) && (counts.get(keyOf(order)) ?? 0) > 1);
  return [...groupBy(shared.reverse(), keyOf).values()];
}

export function duplicatesJson(company: Store, user: Member, workflow: string, column: string, scope: Scope) {
  const groups = duplicateGroups(visibleOrders(company, user), workflow, column, scope);
  return {
    duplicate_order_count: groups.reduce((sum, group) => sum + group.length, 0),
    group_count: groups.length,
    groups: groups.map((group) => ({
      phone: phoneKey(group[0]?.receiver.phone ?? ''),
      phone_display: group[0]?.receiver.phone ?? '',
      sample_name: group[0]?.receiver.name ?? '',
      order_count: group.length,
      orders: group.map((order) => orderSummary(company, order)),
    })),
  };
}

/** Limits the number of returned extras, because clients put their ids in a URL. */
const MOST_EXTRAS = 1000;

/** Keeps the newest order of each phone number in the column, and returns the others as extras. */
export function keepNewest(
  company: Store,
  user: Member,
  view: { workflow_code: Workflow; workflow_column_key: string; duplicates_scope: 'column' | 'workflow' },
) {
  const { workflow_code, workflow_column_key, duplicates_scope } = view;
  const visible = visibleOrders(company, user);
  const groups = duplicateGroups(visible, workflow_code, workflow_column_key, duplicates_scope);
  const extras = groups
    .flatMap((group) => group.slice(1))
    .filter((order) => isInColumn(order, workflow_code, workflow_column_key));
  return {
    extras: extras.slice(0, MOST_EXTRAS),
    kept: groups.length,
    truncated: extras.length > MOST_EXTRAS,
  };
}
