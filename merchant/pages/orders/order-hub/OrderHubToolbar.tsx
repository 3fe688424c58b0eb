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
  /** The settings at the end. */
  children: ReactNode;
}

export function OrderHubToolbar({ children, ...search }: OrderHubToolbarProps) {
  const { t } = useTranslation();
  const hub = useOrderHubContext();
  const isQueue = hub.workflow === 'raw';
  const hasRecycled = useHasRecycledOrders(isQueue && !hub.ordersLoading);
  return (
    <div className={classes.toolbar}>
      <HubSearch {...search} />
      <div className={classes.toggles}>
        {isQueue && !hub.assignedScopeRestricted && (
          <BoardToggle
            on={hub.unassigned}
            onChange={(unassigned) => hub.change({ unassigned })}
            leftSection={<IconUserOff size={16} stroke={1.6} />}
            count={hub.unassignedCount}
          >
            {t('opsQueue.tabUnassigned')}
          </BoardToggle>
        )}
        {isQueue && (
          <BoardToggle
            on={hub.assigned}
            onChange={(assigned) => hub.change({ assigned })}
            leftSection={<IconUserCheck size={16} stroke={1.6} />}
            count={hub.assignedCount}
          >
            {t('orders.assigned')}
          </BoardToggle>
        )}
        <ShowIfReleased featureKey={DUPLICATE_DETECTION_FUNCTION_KEY}>
          <BoardToggle
            on={hub.showDuplicates}
            onChange={(showDuplicates) => hub.change({ showDuplicates })}
            leftSection={<IconCopyCheck size={16} stroke={1.6} />}
          >
            {t('orders.duplicatesFilter')}
          </BoardToggle>
          <FunctionStatusBadge featureKey={DUPLICATE_DETECTION_FUNCTION_KEY} />
        </ShowIfReleased>
        {isQueue && (hub.recycled || hasRecycled) && (
          <BoardToggle
            on={hub.recycled}
            onChange={(recycled) => hub.change({ recycled })}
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
  const { search, countedTotal, totalPending, change } = useOrderHubContext();
  return (
    <BoardSearch
      label={t('orders.searchHubPlaceholder')}
      value={search}
      onChange={(text) => change({ search: text })}
      count={totalPending ? '…' : countedTotal}
      {...filters}
    />
  );
}

/** Whether the recycle bin is worth a button of its own. Is looked into when the orders themselves are there. */
function useHasRecycledOrders(enabled: boolean): boolean {
  const params = { workflow_code: 'raw', recycled: true, page_size: 25 };
  const { data } = useQuery({
    ...orderQueries.list(params),
    enabled,
    staleTime: 30_000,
  });
  return (data?.results.length ?? 0) > 0;
}
