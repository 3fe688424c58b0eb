import { useFocusReturn } from '@mantine/hooks';
import { useState } from 'react';
import { lazily } from '../../../../common/lazily';
import { DialogBoundary } from '../../../../common/office/DialogBoundary';
import type { DuplicatesScope } from '../../../api/orders/orderWorkflows';
import { DUPLICATE_DETECTION_FUNCTION_KEY } from '../../../frame/functionKeys';
import { ShowIfReleased } from '../../../frame/Gates';
import { useOrderHubContext } from './OrderHubProvider';
import { useColumnEditMode } from './orderPreferences';

const OrderQuickView = lazily(() => import('./OrderQuickView'));
const DuplicatesPanel = lazily(() => import('./DuplicatesPanel'));
const StatusSettings = lazily(() => import('./StatusSettings'));
const NewColumnDialog = lazily(() => import('./NewColumnDialog'));
const WorkflowColumnDrawer = lazily(() => import('./settings/WorkflowColumnDrawer'));
const BulkActionsDrawer = lazily(() => import('./settings/BulkActionsDrawer'));
const ColumnRecycleBin = lazily(() => import('./settings/ColumnRecycleBin'));

/** What lies over the board, one at a time. */
export type Overlay =
  | { type: 'quickView'; orderId: number }
  | { type: 'duplicates'; columnKey: string; scope: DuplicatesScope }
  | { type: 'settings' | 'newColumn' | 'bulkActions' | 'columnBin' }
  | { type: 'column'; columnKey: string }
  /** The column `incomplete` opens from the settings too, outside of the edit mode. */
  | { type: 'incomplete'; create: boolean };

interface HubOverlaysProps {
  overlay: Overlay | null;
  onChange: (overlay: Overlay | null) => void;
  canManageColumns: boolean;
  canManageTransitions: boolean;
}

export function HubOverlays({ overlay, ...props }: HubOverlaysProps) {
  // A dialog that begins open does not know where the keyboard was.
  useFocusReturn({ opened: overlay !== null });
  // One that was closed stays until it has faded.
  const [last, setLast] = useState({ overlay, round: 0 });
  if (overlay && overlay !== last.overlay) setLast({ overlay, round: last.round + 1 });
  return (
    <DialogBoundary key={last.round} opened={overlay !== null} onClose={() => props.onChange(null)}>
      {last.overlay && <LastOverlay overlay={last.overlay} opened={overlay !== null} {...props} />}
    </DialogBoundary>
  );
}

function LastOverlay(props: HubOverlaysProps & { overlay: Overlay; opened: boolean }) {
  const { overlay, onChange, canManageColumns, canManageTransitions } = props;
  const { view, columns } = useOrderHubContext();
  const { workflow } = view;
  const [editMode] = useColumnEditMode();
  const opened = { opened: props.opened, onClose: () => onChange(null), workflow };
  const mayEditColumns = editMode && canManageColumns;

  switch (overlay.type) {
    case 'quickView':
      return <OrderQuickView {...opened} orderId={overlay.orderId} />;
    case 'duplicates':
      return (
        <ShowIfReleased featureKey={DUPLICATE_DETECTION_FUNCTION_KEY}>
          <DuplicatesPanel {...opened} columnKey={overlay.columnKey} scope={overlay.scope} />
        </ShowIfReleased>
      );
    case 'settings':
      return (
        <StatusSettings
          {...opened}
          canManageColumns={canManageColumns}
          onEditIncomplete={(create) => onChange({ type: 'incomplete', create })}
          onNewColumn={() => onChange({ type: 'newColumn' })}
          onBulkActions={() => onChange({ type: 'bulkActions' })}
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
      const isIncomplete = overlay.type === 'incomplete';
      const mayOpen = isIncomplete
        ? workflow === 'raw'
        : editMode && (canManageColumns || canManageTransitions);
      const key = isIncomplete ? 'incomplete' : overlay.columnKey;
      return (
        mayOpen && (
          <WorkflowColumnDrawer
            {...opened}
            column={columns.find((column) => column.column_key === key) ?? null}
            columns={columns}
            canManageColumns={canManageColumns}
            canManageTransitions={canManageTransitions}
            focusNewSubbucket={isIncomplete && overlay.create}
          />
        )
      );
    }
  }
}
