import { ActionIcon, VisuallyHidden } from '@mantine/core';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import { useCallback, useMemo, useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import {
  ORDER_HUB_COLUMNS,
  PERM_ORDER_STATUS_TRANSITIONS,
  PERM_ORDER_WORKFLOW_COLUMNS,
} from '../../../api/orderHub';
import type { Order } from '../../../api/orders';
import { useAuthStore } from '../../../frame/session';
import { useColumnEditMode, useRowClickMode } from '../../../shared/orderPreferences';
import { useCrmTableColumns } from '../../../shared/useCrmTableColumns';
import { HubOverlays, type Overlay } from './HubOverlays';
import { OrderBoard } from './OrderBoard';
import { OrderHubFilters } from './OrderHubFilters';
import { OrderHubProvider, useOrderHubContext } from './OrderHubProvider';
import { OrderHubToolbar } from './OrderHubToolbar';
import { TableSettings } from './TableSettings';
import { useReorderColumns } from './useReorderColumns';

export default function OrderHubPage() {
  return (
    <OrderHubProvider>
      <Hub />
    </OrderHubProvider>
  );
}

function Hub() {
  const { t } = useTranslation();
  const navigate = useNavigate();
  const { workflow } = useOrderHubContext();
  const permissions = useAuthStore((state) => state.permissions);
  const canManageColumns = permissions.has(PERM_ORDER_WORKFLOW_COLUMNS);
  const canManageTransitions = permissions.has(PERM_ORDER_STATUS_TRANSITIONS);
  const [editMode] = useColumnEditMode();
  const [rowClick] = useRowClickMode();
  const [filtersShown, setFiltersShown] = useState(false);
  const [overlay, setOverlay] = useState<Overlay | null>(null);
  const [overlayWorkflow, setOverlayWorkflow] = useState(workflow);
  if (overlayWorkflow !== workflow) {
    setOverlayWorkflow(workflow);
    setOverlay(null);
  }
  const reorderColumns = useReorderColumns(workflow);

  const layout = useCrmTableColumns(workflow, ORDER_HUB_COLUMNS);
  const { orderedColumns, hiddenTableColumns } = layout;
  const tableColumns = useMemo(
    () => orderedColumns.filter((column) => !hiddenTableColumns.has(column.key)),
    [orderedColumns, hiddenTableColumns],
  );

  const activateRow = useCallback(
    ({ id }: Order) => {
      if (rowClick === 'fullpage') navigate(`/orders/${id}`);
      if (rowClick === 'quickview') setOverlay({ type: 'quickView', orderId: id });
    },
    [rowClick, navigate],
  );

  return (
    <>
      <VisuallyHidden component="h1">
        {t(workflow === 'raw' ? 'nav.newOrders' : 'nav.approvedOrders')}
      </VisuallyHidden>
      <OrderHubToolbar filtersShown={filtersShown} onToggleFilters={() => setFiltersShown(!filtersShown)}>
        {(canManageColumns || canManageTransitions) && (
          <ActionIcon
            variant="default"
            title={t('orders.columnEditSettings')}
            aria-label={t('orders.columnEditSettings')}
            onClick={() => setOverlay({ type: 'settings' })}
          >
            <IconSettings size={18} stroke={1.6} />
          </ActionIcon>
        )}
        <TableSettings layout={layout} />
      </OrderHubToolbar>
      {filtersShown && <OrderHubFilters />}
      <OrderBoard
        tableColumns={tableColumns}
        onRowActivate={activateRow}
        columnActions={{
          editMode,
          canManage: canManageColumns,
          onEdit: (columnKey) => setOverlay({ type: 'column', columnKey }),
          onOpenBin: () => setOverlay({ type: 'columnBin' }),
          onReorder: reorderColumns,
          onShowDuplicates: (columnKey, scope) => setOverlay({ type: 'duplicates', columnKey, scope }),
        }}
      />
      <HubOverlays
        overlay={overlay}
        onChange={setOverlay}
        canManageColumns={canManageColumns}
        canManageTransitions={canManageTransitions}
      />
    </>
  );
}
