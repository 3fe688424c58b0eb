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
  /** Undefined until loaded; all actions are enabled then. */
  config: BulkActionsConfig | undefined;
  transitions: readonly OrderStatusTransition[];
  hasPermission: (code: PermissionCode) => boolean;
}

/** The status changes that are allowed for the selected orders, in display order. */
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

/** Separate buttons, a menu of actions, or a menu of the target columns. */
export type StatusControlShape = 'buttons' | 'actions' | 'targets';

export function statusControlShape(config: BulkActionsConfig | undefined): StatusControlShape {
  if (!config) return 'targets';
  if (!config.dropdown_enabled) return 'buttons';
  return config.intermediate_menu_enabled ? 'actions' : 'targets';
}
