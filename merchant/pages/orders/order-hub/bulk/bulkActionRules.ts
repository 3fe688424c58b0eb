import {
  APPROVED_BULK_ACTIONS,
  BULK_ACTION_TARGET_STATUS,
  type BulkAction,
  type BulkActionsConfig,
  DEFAULT_BULK_ACTION_FLAGS,
  isBulkActionAllowed,
  RAW_BULK_ACTIONS,
} from '../../../../api/orders/orderHub';
import type { WorkflowCode } from '../../../../api/orders/orders';
import type { OrderStatusTransition } from '../../../../api/orders/orderWorkflows';
import type { PermissionCode } from '../../../../frame/permissionCode';

interface Selection {
  workflow: WorkflowCode;
  statuses: readonly string[];
  /** Absent until loaded: everything is on then. */
  config: BulkActionsConfig | undefined;
  transitions: readonly OrderStatusTransition[];
  hasPermission: (code: PermissionCode) => boolean;
}

/** What may be done to the status of the selected orders, in the order in which it is offered. */
export function allowedBulkActions(selection: Selection): BulkAction[] {
  const { workflow, statuses, config, transitions, hasPermission } = selection;
  const flags = { ...DEFAULT_BULK_ACTION_FLAGS, ...config?.[workflow] };
  return (workflow === 'raw' ? RAW_BULK_ACTIONS : APPROVED_BULK_ACTIONS).filter((action) => {
    const target = BULK_ACTION_TARGET_STATUS[action];
    return (
      flags[action] &&
      (action !== 'hold' || hasPermission('action.order.hold')) &&
      (!target || isBulkActionAllowed(target, statuses, transitions, hasPermission))
    );
  });
}

/** Buttons side by side, a menu of the actions, or one that offers the columns to move to at once. */
export type StatusControlShape = 'buttons' | 'actions' | 'targets';

export function statusControlShape(config: BulkActionsConfig | undefined): StatusControlShape {
  if (!config) return 'targets';
  if (!config.dropdown_enabled) return 'buttons';
  return config.intermediate_menu_enabled ? 'actions' : 'targets';
}
