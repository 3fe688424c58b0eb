import { type UseQueryResult, useQuery } from '@tanstack/react-query';
import { dataQueueQueries } from '../../api/sales/dataQueues';
import type { BoardModule } from '../../api/sales/statusDefinitions';
import { tellysalesQueries } from '../../api/sales/telesales';
import { upsellQueries } from '../../api/sales/upsellStatus';
import { useAuthStore } from '../../frame/session';
import { queueHolders, queuesWithTab } from './dataQueueRules';

const RIGHTS = {
  upselling: { assign: 'action.contact.assign_upsell_status', manage: 'feature.upsell_session' },
  tellysales: { assign: 'action.contact.assign_tellysales_status', manage: 'feature.tellysales_session' },
} as const;

export function useBoardPermissions(module: BoardModule) {
  const permissions = useAuthStore((state) => state.permissions);
  const { assign, manage } = RIGHTS[module];
  return { canAssign: permissions.has(assign), canManage: permissions.has(manage) };
}

/** The employees to whom contacts and queues can be assigned; none if the user may not assign them. */
export function useSalesEmployees(module: BoardModule) {
  const { canAssign, canManage } = useBoardPermissions(module);
  const isUpselling = module === 'upselling';
  const upsell = useQuery({ ...upsellQueries.employees(), enabled: isUpselling && canAssign });
  const tellysales = useQuery({
    ...tellysalesQueries.employees(),
    enabled: !isUpselling && (canAssign || canManage),
  });
  return isUpselling ? upsell : tellysales;
}

/** The data queues, their assignees, and which of them have a tab for the current user. */
export function useDataQueues(module: BoardModule) {
  const { canAssign, canManage } = useBoardPermissions(module);
  const seesAll = canAssign || canManage;
  const userId = useAuthStore((state) => state.claims?.user_id);
  const queues = useQuery(dataQueueQueries.all());
  const assignments = useQuery(dataQueueQueries.assignments());
  const all = queues.data ?? NO_ROWS;
  const holders = queueHolders(assignments.data ?? NO_ROWS);
  return {
    all,
    holders,
    queries: [queues, assignments],
    isLoading: queues.isPending || assignments.isPending,
    error: queues.error ?? assignments.error,
    retry() {
      void queues.refetch();
      void assignments.refetch();
    },
    seesAll,
    withTab: queuesWithTab(module, all, holders, { userId, seesAll }),
  };
}

/** The error and the retry for a strip of tabs, where some are missing if one of its queries has failed. */
export function missingTabsFailure(...queries: readonly UseQueryResult[]) {
  const failed = queries.filter(({ data, isError }) => isError && data === undefined);
  return {
    error: failed[0]?.error ?? null,
    onRetry() {
      for (const { refetch } of failed) void refetch();
    },
  };
}

export type DataQueues = ReturnType<typeof useDataQueues>;

const NO_ROWS: never[] = [];
