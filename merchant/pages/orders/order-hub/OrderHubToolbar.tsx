import { ActionIcon, Badge, Button, type ButtonProps, TextInput } from '@mantine/core';
import IconCopyCheck from '@tabler/icons-react/icons/IconCopyCheck';
import IconFilter from '@tabler/icons-react/icons/IconFilter';
import IconSearch from '@tabler/icons-react/icons/IconSearch';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import IconUserCheck from '@tabler/icons-react/icons/IconUserCheck';
import IconUserOff from '@tabler/icons-react/icons/IconUserOff';
import { useQuery } from '@tanstack/react-query';
import { type ReactNode, useEffect, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { listOrders, orderKeys } from '../../../api/orders';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from '../../../frame/functionKeys';
import { FunctionStatusBadge, ShowIfReleased } from '../../../frame/Gates';
import { useOrderHubContext } from './OrderHubProvider';
import classes from './OrderHubToolbar.module.css';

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
          <Toggle
            on={hub.unassigned}
            onChange={(unassigned) => hub.change({ unassigned })}
            leftSection={<IconUserOff size={16} stroke={1.6} />}
            count={hub.unassignedCount}
          >
            {t('opsQueue.tabUnassigned')}
          </Toggle>
        )}
        {isQueue && (
          <Toggle
            on={hub.assigned}
            onChange={(assigned) => hub.change({ assigned })}
            leftSection={<IconUserCheck size={16} stroke={1.6} />}
            count={hub.assignedCount}
          >
            {t('orders.assigned')}
          </Toggle>
        )}
        <ShowIfReleased featureKey={DUPLICATE_DETECTION_FUNCTION_KEY}>
          <Toggle
            on={hub.showDuplicates}
            onChange={(showDuplicates) => hub.change({ showDuplicates })}
            leftSection={<IconCopyCheck size={16} stroke={1.6} />}
          >
            {t('orders.duplicatesFilter')}
          </Toggle>
          <FunctionStatusBadge featureKey={DUPLICATE_DETECTION_FUNCTION_KEY} />
        </ShowIfReleased>
        {isQueue && (hub.recycled || hasRecycled) && (
          <Toggle
            on={hub.recycled}
            onChange={(recycled) => hub.change({ recycled })}
            leftSection={<IconTrash size={16} stroke={1.6} />}
          >
            {t('orders.recycleBin')}
          </Toggle>
        )}
      </div>
      <div className={classes.settings}>{children}</div>
    </div>
  );
}

interface ToggleProps extends ButtonProps {
  on: boolean;
  onChange: (on: boolean) => void;
  count?: number;
}

function Toggle({ on, onChange, count, children, ...button }: ToggleProps) {
  return (
    <Button {...button} className={classes.toggle} aria-pressed={on} onClick={() => onChange(!on)}>
      {children}
      {count !== undefined && <span className={classes.count}>{count}</span>}
    </Button>
  );
}

const SEARCH_DELAY = 400;

/** What is typed is searched for after a pause. */
function HubSearch({ filtersShown, onToggleFilters }: Omit<OrderHubToolbarProps, 'children'>) {
  const { t } = useTranslation();
  const { search, countedTotal, totalPending, change } = useOrderHubContext();
  const [typed, setTyped] = useState({ text: search, search });
  // A search that came from elsewhere, such as the address, takes the place of what stands here.
  if (typed.search !== search) setTyped({ text: search, search });

  const { text } = typed;
  useEffect(() => {
    if (text === search) return;
    const timer = setTimeout(() => {
      setTyped((now) => ({ ...now, search: text }));
      change({ search: text });
    }, SEARCH_DELAY);
    return () => clearTimeout(timer);
  }, [text, search, change]);

  const label = t('orders.searchHubPlaceholder');
  return (
    <TextInput
      type="search"
      className={classes.search}
      aria-label={label}
      placeholder={label}
      leftSection={<IconSearch size={18} stroke={1.6} />}
      rightSectionWidth={116}
      rightSection={
        <span className={classes['search-end']}>
          {(totalPending || countedTotal !== undefined) && (
            <Badge color="gray" c="inherit" radius="xl" className="crm-numbers">
              {totalPending ? '…' : countedTotal}
            </Badge>
          )}
          <ActionIcon
            size="input-xs"
            className={classes.toggle}
            title={t('orders.toggleFilters')}
            aria-label={t('orders.toggleFilters')}
            aria-pressed={filtersShown}
            onClick={onToggleFilters}
          >
            <IconFilter size={18} stroke={1.6} />
          </ActionIcon>
        </span>
      }
      value={text}
      onChange={(event) => setTyped({ text: event.currentTarget.value, search })}
    />
  );
}

/** Whether the recycle bin is worth a button of its own. Is looked into when the orders themselves are there. */
function useHasRecycledOrders(enabled: boolean): boolean {
  const params = { workflow_code: 'raw', recycled: true, page_size: 25 };
  const { data } = useQuery({
    queryKey: orderKeys.list(params),
    queryFn: () => listOrders(params),
    enabled,
    staleTime: 30_000,
  });
  return (data?.results.length ?? 0) > 0;
}
