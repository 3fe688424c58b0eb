import { ActionIcon, Button } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import { useTranslation } from 'react-i18next';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import type { Selection } from '../../../../common/office/table/useSelection';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { AdminOverrideBar } from './bulk/AdminOverrideBar';
import { OrderBulkActionBar } from './bulk/OrderBulkActionBar';
import { useBulkActions } from './bulk/useBulkActions';
import { useOrderHubContext } from './OrderHubProvider';
import type { Trash } from './OrderTrash';

interface SelectionActionsProps {
  selection: Selection;
  trash: Trash | null;
  /** Orders are being recycled or deleted. */
  trashing: boolean;
  onTrash: (orderIds: readonly number[]) => void;
}

/** What can be done with the selected orders. */
export function SelectionActions({ selection, trash, trashing, onTrash }: SelectionActionsProps) {
  const { t } = useTranslation();
  const { workflow, columnKey, recycled, orders } = useOrderHubContext();
  const orderIds = [...selection.ids].map(Number);
  const bulk = useBulkActions(orderIds, selection.remove);
  const busy = bulk.busy || trashing;

  const shownStatuses = orders.filter(({ id }) => selection.ids.has(id)).map((order) => order.status_code);
  const statuses = [...new Set(shownStatuses)].filter(Boolean);
  const currentColumnKey = columnKey === 'all' ? null : columnKey;

  function askForTrash() {
    const question = trash === 'delete' ? 'orders.confirmDeleteSelected' : 'orders.confirmRecycleSelected';
    openConfirmDialog(t(question, { count: orderIds.length }), () => onTrash(orderIds));
  }

  return (
    <>
      {!recycled && (
        <OrderBulkActionBar
          bulk={bulk}
          selection={{ orderIds, statuses, workflow, currentColumnKey }}
          canAssign={workflow === 'raw'}
        />
      )}
      {!recycled && workflow === 'approved' && (
        <AdminOverrideBar orderIds={orderIds} disabled={busy} onDone={selection.remove} />
      )}
      {trash && <TrashButton trash={trash} disabled={busy} loading={trashing} onClick={askForTrash} />}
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
