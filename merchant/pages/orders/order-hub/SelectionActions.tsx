import { ActionIcon, Button } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useTranslation } from 'react-i18next';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import type { Selection } from '../../../../common/office/table/useSelection';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { AdminOverrideBar } from './bulk/AdminOverrideBar';
import { OrderBulkActionBar } from './bulk/OrderBulkActionBar';
import { useBulkActions } from './bulk/useBulkActions';
import { selectedColumn } from './hubView';
import { useOrderHubContext } from './OrderHubProvider';
import type { Trash } from './OrderTrash';
import { useOrderPermissions } from './useOrderPermissions';

interface SelectionActionsProps {
  selection: Selection;
  isDeleting: boolean;
  onDelete: (orderIds: readonly number[]) => void;
}

/** Actions for the selected orders. */
export function SelectionActions({ selection, isDeleting, onDelete }: SelectionActionsProps) {
  const { t } = useTranslation();
  const { view, list } = useOrderHubContext();
  const { trash, canEdit, canForce } = useOrderPermissions();
  const orderIds = [...selection.ids].map(Number);
  const bulk = useBulkActions(orderIds, selection.remove);
  const busy = bulk.busy || isDeleting;

  const shown = list.rows.filter(({ id }) => selection.ids.has(id));
  const statuses = [...new Set(shown.map((order) => order.status_code))].filter(Boolean);
  const column = selectedColumn(view);

  const confirmRemoval = () =>
    trash === 'delete'
      ? openConfirmDialog(t('orders.confirmDeleteSelected', { count: orderIds.length }), () =>
          onDelete(orderIds),
        )
      : openConfirmDialog(t('orders.confirmRecycleSelected', { count: orderIds.length }), bulk.recycle);

  return (
    <>
      {canEdit && (
        <OrderBulkActionBar
          bulk={bulk}
          selection={{
            orderIds,
            statuses,
            workflow: view.workflow,
            currentColumnKey: column === 'all' ? null : column,
          }}
          canAssign={view.workflow === 'raw'}
        />
      )}
      {canForce && <AdminOverrideBar orderIds={orderIds} disabled={busy} onDone={selection.remove} />}
      {trash && (
        <TrashButton
          trash={trash}
          disabled={busy}
          loading={isDeleting || bulk.running === 'recycle'}
          onClick={confirmRemoval}
        />
      )}
    </>
  );
}

interface TrashButtonProps {
  trash: Trash;
  disabled: boolean;
  loading: boolean;
  onClick: () => void;
}

function TrashButton({ trash, ...button }: TrashButtonProps) {
  const { t } = useTranslation();
  const isPhone = useScreenUpTo('phone');
  const label = trash === 'recycle' ? 'Recycle' : t('common.delete');
  const icon = <IconTrash size={isPhone ? 18 : 16} stroke={1.6} />;
  return isPhone ? (
    <ActionIcon variant="default" aria-label={label} title={label} {...button}>
      {icon}
    </ActionIcon>
  ) : (
    <Button size="xs" variant="subtle" color="gray" leftSection={icon} {...button}>
      {label}
    </Button>
  );
}
