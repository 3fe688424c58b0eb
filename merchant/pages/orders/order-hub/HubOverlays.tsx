import { lazyWithRetry } from '../../../../common/loading/lazyWithRetry';
import { DialogBoundary } from '../../../../common/office/DialogBoundary';
import type { DialogFor } from '../../../../common/office/useDialogFor';
import type { DuplicatesScope } from '../../../api/orders/orderWorkflows';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from '../../../frame/functionKeys';
import { ShowIfReleased } from '../../../frame/Gates';
import { useOrderHubContext } from './OrderHubProvider';
import { useColumnEditMode } from './orderPreferences';

const OrderQuickView = lazyWithRetry(() => import('./OrderQuickView'));
const DuplicatesPanel = lazyWithRetry(() => import('./DuplicatesPanel'));
const StatusSettings = lazyWithRetry(() => import('./StatusSettings'));
const NewColumnDialog = lazyWithRetry(() => import('./NewColumnDialog'));
const WorkflowColumnDrawer = lazyWithRetry(() => import('./settings/WorkflowColumnDrawer'));
const BulkActionsDrawer = lazyWithRetry(() => import('./settings/BulkActionsDrawer'));
const ColumnRecycleBin = lazyWithRetry(() => import('./settings/ColumnRecycleBin'));

/** The dialog or panel that is open. There is only one at a time. */
export type Overlay =
  | { type: 'quickView'; orderId: number }
  | { type: 'duplicates'; columnKey: string; scope: DuplicatesScope }
  | { type: 'settings' | 'newColumn' | 'bulkActions' | 'columnBin' }
  | { type: 'column'; columnKey: string }
  /** Settings of the column `incomplete`, which are also available outside of the edit mode. */
  | { type: 'incomplete'; create: boolean };

interface HubOverlaysProps {
  overlay: DialogFor<Overlay>;
  canManageColumns: boolean;
  canManageTransitions: boolean;
}

export function HubOverlays(props: HubOverlaysProps) {
  const { key, row, opened, onClose } = props.overlay;
  return (
    <DialogBoundary key={key} opened={opened} onClose={onClose}>
      {row && <LastOverlay {...props} shown={row} />}
    </DialogBoundary>
  );
}

function LastOverlay(props: HubOverlaysProps & { shown: Overlay }) {
  const { overlay, shown, canManageColumns, canManageTransitions } = props;
  const { view, columns } = useOrderHubContext();
  const { workflow } = view;
  const [editMode] = useColumnEditMode();
  const opened = { opened: overlay.opened, onClose: overlay.onClose, workflow };
  const mayEditColumns = editMode && canManageColumns;

  switch (shown.type) {
    case 'quickView':
      return <OrderQuickView {...opened} orderId={shown.orderId} />;
    case 'duplicates':
      return (
        <ShowIfReleased featureKey={DUPLICATE_DETECTION_FUNCTION_KEY}>
          <DuplicatesPanel {...opened} columnKey={shown.columnKey} scope={shown.scope} />
        </ShowIfReleased>
      );
    case 'settings':
      return (
        <StatusSettings
          {...opened}
          canManageColumns={canManageColumns}
          onEditIncomplete={(create) => overlay.open({ type: 'incomplete', create })}
          onNewColumn={() => overlay.open({ type: 'newColumn' })}
          onBulkActions={() => overlay.open({ type: 'bulkActions' })}
        />
      );
    case 'newColumn':
      return <NewColumnDialog {...opened} />;
    case 'bulkActions':
      return mayEditColumns && <BulkActionsDrawer {...opened} canManage />;
    case 'columnBin':
      return mayEditColumns && <ColumnRecycleBin {...opened} />;
    case 'column':
    case 'incomplete': {
      const isIncomplete = shown.type === 'incomplete';
      const mayOpen = isIncomplete
        ? workflow === 'raw'
        : editMode && (canManageColumns || canManageTransitions);
      const key = isIncomplete ? 'incomplete' : shown.columnKey;
      return (
        mayOpen && (
          <WorkflowColumnDrawer
            {...opened}
            column={columns.find((column) => column.column_key === key) ?? null}
            columns={columns}
            canManageColumns={canManageColumns}
            canManageTransitions={canManageTransitions}
            focusNewSubbucket={isIncomplete && shown.create}
          />
        )
      );
    }
  }
}
