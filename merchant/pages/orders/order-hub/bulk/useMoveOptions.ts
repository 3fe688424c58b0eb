import { useQuery } from '@tanstack/react-query';
import { useTranslation } from 'react-i18next';
import { hubQueries } from '../../../../api/orders/orderHub';
import {
  incompleteSubbucketLabel,
  statusOrColumnLabel,
  workflowColumnLabel,
} from '../../../../api/orders/orderLabels';
import type { WorkflowCode } from '../../../../api/orders/orders';
import { subbucketQueries, workflowQueries } from '../../../../api/orders/orderWorkflows';
import { useAuthStore } from '../../../../frame/session';
import { getMoveTargets } from '../../../../shared/orders/moveTargets';
import { allowedBulkActions, statusControlShape } from './bulkActionRules';

export interface BulkSelection {
  orderIds: readonly number[];
  /** Statuses of the selected orders that are on the current page. */
  statuses: readonly string[];
  workflow: WorkflowCode;
  /** Null for the view of all columns. */
  currentColumnKey: string | null;
}

/** Actions and target columns that the company's rules allow for the selected orders, with their labels. */
export function useMoveOptions({ statuses, workflow, currentColumnKey }: BulkSelection) {
  const { t } = useTranslation();
  const hasPermission = useAuthStore((state) => state.hasPermission);
  const isIncomplete = workflow === 'raw' && currentColumnKey === 'incomplete';
  const queries = {
    columns: useQuery(workflowQueries.columns(workflow)),
    transitions: useQuery(workflowQueries.transitions()),
    statuses: useQuery(workflowQueries.statuses()),
    config: useQuery(hubQueries.bulkActions()),
    subbuckets: useQuery({ ...subbucketQueries.all(), enabled: isIncomplete }),
  };
  const failed = Object.values(queries).filter(({ isError, data }) => isError && data === undefined);
  const columns = queries.columns.data?.columns ?? [];
  const transitions = queries.transitions.data ?? [];
  const allStatuses = queries.statuses.data ?? [];
  const subbuckets = queries.subbuckets.data ?? [];
  const config = queries.config.data;

  const targets = getMoveTargets({
    columns,
    workflow,
    currentColumnKey,
    fromStatusCode: currentColumnKey === 'shift_again' ? currentColumnKey : null,
    fromColumnMapsTo: columns.find(({ column_key: key }) => key === currentColumnKey)?.maps_to_status_code,
    transitions,
  });

  return {
    /** Set if the rules could not be loaded, as the options are unknown then. */
    failure:
      failed.length > 0
        ? {
            error: failed[0]?.error,
            retry: () => {
              for (const query of failed) void query.refetch();
            },
          }
        : null,
    actions: allowedBulkActions({ workflow, statuses, config, transitions, hasPermission }),
    shape: statusControlShape(config),
    statusLabel: (code: string) => statusOrColumnLabel(code, allStatuses, t, columns),
    targets: targets.map((column) => {
      const { column_key: key, color, maps_to_status_code: status } = column;
      const label = status
        ? statusOrColumnLabel(status, allStatuses, t, [column])
        : workflowColumnLabel(column, t);
      return { key, color: color || '#888888', label: t('orders.bulkMoveToColumn', { label }) };
    }),
    /** Subbuckets of the column `incomplete`, if the orders are in it. */
    subbuckets: isIncomplete
      ? subbuckets
          .filter(({ active }) => active)
          .map((subbucket) => ({ code: subbucket.code, label: incompleteSubbucketLabel(subbucket, t) }))
      : [],
  };
}

export type MoveOptions = ReturnType<typeof useMoveOptions>;
