import IconCopyCheck from '@tabler/icons-react/icons/IconCopyCheck';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import IconUserCheck from '@tabler/icons-react/icons/IconUserCheck';
import IconUserOff from '@tabler/icons-react/icons/IconUserOff';
import { useQuery } from '@tanstack/react-query';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { orderQueries } from '../../../api/orders/orders';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from '../../../frame/functionKeys';
import { FunctionStatusBadge, ShowIfReleased } from '../../../frame/Gates';
import { BoardSearch } from '../../../shared/table/BoardSearch';
import { BoardToggle } from '../../../shared/table/BoardToggle';
import classes from '../../../shared/table/toolbar.module.css';
import { useOrderHubContext } from './OrderHubProvider';

interface OrderHubToolbarProps {
  filtersShown: boolean;
  onToggleFilters: () => void;
  /** Buttons for settings, at the end of the toolbar. */
  children: ReactNode;
}

export function OrderHubToolbar({ children, ...search }: OrderHubToolbarProps) {
  const { t } = useTranslation();
  const { view, change, list, board } = useOrderHubContext();
  const { assigned_count, unassigned_count, assigned_scope_restricted } = board.data ?? {};
  const isQueue = view.workflow === 'raw';
  const hasRecycled = useHasRecycledOrders(isQueue && list.state !== 'loading');
  return (
    <div className={classes.toolbar}>
      <HubSearch {...search} />
      <div className={classes.toggles}>
        {isQueue && !assigned_scope_restricted && (
          <BoardToggle
            on={view.unassigned}
            onChange={(unassigned) => change({ unassigned })}
            leftSection={<IconUserOff size={16} stroke={1.6} />}
            count={unassigned_count}
          >
            {t('opsQueue.tabUnassigned')}
          </BoardToggle>
        )}
        {isQueue && (
          <BoardToggle
            on={view.assigned}
            onChange={(assigned) => change({ assigned })}
            leftSection={<IconUserCheck size={16} stroke={1.6} />}
            count={assigned_count}
          >
            {t('orders.assigned')}
          </BoardToggle>
        )}
        <ShowIfReleased featureKey={DUPLICATE_DETECTION_FUNCTION_KEY}>
          <BoardToggle
            on={view.show_duplicates}
            onChange={(show_duplicates) => change({ show_duplicates })}
            leftSection={<IconCopyCheck size={16} stroke={1.6} />}
          >
            {t('orders.duplicatesFilter')}
          </BoardToggle>
          <FunctionStatusBadge featureKey={DUPLICATE_DETECTION_FUNCTION_KEY} />
        </ShowIfReleased>
        {isQueue && (view.recycled || hasRecycled) && (
          <BoardToggle
            on={view.recycled}
            onChange={(recycled) => change({ recycled })}
            leftSection={<IconTrash size={16} stroke={1.6} />}
          >
            {t('orders.recycleBin')}
          </BoardToggle>
        )}
      </div>
      <div className={classes.settings}>{children}</div>
    </div>
  );
}

function HubSearch(filters: Omit<OrderHubToolbarProps, 'children'>) {
  const { t } = useTranslation();
  const { view, change, list, total } = useOrderHubContext();
  const isLoading = list.state === 'loading' || list.state === 'old';
  return (
    <BoardSearch
      label={t('orders.searchHubPlaceholder')}
      value={view.q}
      onChange={(q) => change({ q })}
      count={total ?? (isLoading ? '…' : undefined)}
      {...filters}
    />
  );
}

/** Whether the recycle bin needs a button. Only requested once the orders themselves are loaded. */
function useHasRecycledOrders(enabled: boolean): boolean {
  const params = { workflow_code: 'raw', recycled: true, page_size: 25 };
  const { data } = useQuery({
    ...orderQueries.list(params),
    enabled,
    staleTime: 30_000,
  });
  return (data?.results.length ?? 0) > 0;
}
