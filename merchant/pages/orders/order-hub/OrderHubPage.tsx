import { ActionIcon, VisuallyHidden } from '@mantine/core';
import IconSettings from '@tabler/icons-react/icons/IconSettings';
import { useState } from 'react';
import { useTranslation } from 'react-i18next';
import { useNavigate } from 'react-router';
import { useColumns } from '../../../../common/office/table/useColumns';
import { useDialogFor } from '../../../../common/office/useDialogFor';
import { PERM_ORDER_STATUS_TRANSITIONS, PERM_ORDER_WORKFLOW_COLUMNS } from '../../../api/orders/orderHub';
import type { Order } from '../../../api/orders/orders';
import { withBasePath } from '../../../frame/addresses';
import { useAuthStore } from '../../../frame/session';
import { FROM_LIST } from '../../../shared/BackLink';
import { HubOverlays, type Overlay } from './HubOverlays';
import { HUB_COLUMNS } from './hubColumns';
import { OrderBoard } from './OrderBoard';
import { OrderHubFilters } from './OrderHubFilters';
import { OrderHubProvider, useOrderHubContext } from './OrderHubProvider';
import { OrderHubToolbar } from './OrderHubToolbar';
import { useColumnEditMode, useRowClickMode } from './orderPreferences';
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
  const { workflow } = useOrderHubContext().view;
  const permissions = useAuthStore((state) => state.permissions);
  const canManageColumns = permissions.has(PERM_ORDER_WORKFLOW_COLUMNS);
  const canManageTransitions = permissions.has(PERM_ORDER_STATUS_TRANSITIONS);
  const canConfigure = canManageColumns || canManageTransitions;
  const [editMode] = useColumnEditMode();
  const [rowClick] = useRowClickMode();
  const [filtersShown, setFiltersShown] = useState(false);
  const overlay = useDialogFor<Overlay>();
  const [overlayWorkflow, setOverlayWorkflow] = useState(workflow);
  if (overlayWorkflow !== workflow) {
    setOverlayWorkflow(workflow);
    overlay.onClose();
  }
  const reorderColumns = useReorderColumns(workflow);

  const columns = useColumns(workflow, HUB_COLUMNS);

  function activateRow({ id }: Order, inNewTab: boolean) {
    if (inNewTab) window.open(withBasePath(`/orders/${id}`), '_blank', 'noopener');
    else if (rowClick === 'fullpage') navigate(`/orders/${id}`, { state: FROM_LIST });
    else if (rowClick === 'quickview') overlay.open({ type: 'quickView', orderId: id });
  }

  return (
    <>
      <VisuallyHidden component="h1">
        {t(workflow === 'raw' ? 'nav.newOrders' : 'nav.approvedOrders')}
      </VisuallyHidden>
      <OrderHubToolbar filtersShown={filtersShown} onToggleFilters={() => setFiltersShown(!filtersShown)}>
        {canConfigure && (
          <ActionIcon
            variant="default"
            title={t('orders.columnEditSettings')}
            aria-label={t('orders.columnEditSettings')}
            onClick={() => overlay.open({ type: 'settings' })}
          >
            <IconSettings size={18} stroke={1.6} />
          </ActionIcon>
        )}
        <TableSettings columns={columns} />
      </OrderHubToolbar>
      {filtersShown && <OrderHubFilters />}
      <OrderBoard
        tableColumns={columns}
        onRowActivate={activateRow}
        columnActions={{
          // A manager who used the same browser may have left it on.
          editMode: editMode && canConfigure,
          canManage: canManageColumns,
          onEdit: (columnKey) => overlay.open({ type: 'column', columnKey }),
          onOpenBin: () => overlay.open({ type: 'columnBin' }),
          onReorder: reorderColumns,
          onShowDuplicates: (columnKey, scope) => overlay.open({ type: 'duplicates', columnKey, scope }),
        }}
      />
      <HubOverlays
        overlay={overlay}
        canManageColumns={canManageColumns}
        canManageTransitions={canManageTransitions}
      />
    </>
  );
}
