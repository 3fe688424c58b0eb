import { ActionIcon, Button } from '@mantine/core';
import IconTrash from '@tabler/icons-react/icons/IconTrash';
import IconX from '@tabler/icons-react/icons/IconX';
import type { ReactNode } from 'react';
import { useTranslation } from 'react-i18next';
import { openConfirmDialog } from '../../../../common/office/openConfirmDialog';
import { useScreenUpTo } from '../../../../common/office/useScreenUpTo';
import { AdminOverrideBar } from './bulk/AdminOverrideBar';
import { OrderBulkActionBar } from './bulk/OrderBulkActionBar';
import { useBulkActions } from './bulk/useBulkActions';
import { useOrderHubContext } from './OrderHubProvider';
import type { Trash } from './OrderHubRow';
import classes from './SelectionBar.module.css';

interface SelectionBarProps {
  /** Looks and works like the box in the table's head, which the bar covers. */
  headBox: ReactNode;
  selected: ReadonlySet<number>;
  trash: Trash | null;
  /** Orders are being recycled or deleted. */
  trashing: boolean;
  onTrash: (orderIds: readonly number[]) => void;
  onDone: (...orderIds: number[]) => void;
  onClear: () => void;
}

/** What can be done with the selected orders, over the table's head. */
export function SelectionBar(props: SelectionBarProps) {
  const { headBox, selected, trash, trashing, onTrash, onDone, onClear } = props;
  const { t } = useTranslation();
  const { workflow, columnKey, recycled, orders } = useOrderHubContext();
  const orderIds = [...selected];
  const done = (ids: readonly number[]) => onDone(...ids);
  const bulk = useBulkActions(orderIds, done);
  const busy = bulk.busy || trashing;

  const shownStatuses = orders.filter(({ id }) => selected.has(id)).map((order) => order.status_code);
  const statuses = [...new Set(shownStatuses)].filter(Boolean);
  const currentColumnKey = columnKey === 'all' ? null : columnKey;

  function askForTrash() {
    const question = trash === 'delete' ? 'orders.confirmDeleteSelected' : 'orders.confirmRecycleSelected';
    openConfirmDialog(t(question, { count: orderIds.length }), () => onTrash(orderIds));
  }

  return (
    <>
      <span className={classes.box}>{headBox}</span>
      <b className={classes.count}>
        <bdi>{t('opsQueue.bulkSelected', { count: orderIds.length })}</bdi>
      </b>
      <div className={classes.actions}>
        {!recycled && (
          <OrderBulkActionBar
            bulk={bulk}
            selection={{ orderIds, statuses, workflow, currentColumnKey }}
            canAssign={workflow === 'raw'}
          />
        )}
        {!recycled && workflow === 'approved' && (
          <AdminOverrideBar orderIds={orderIds} disabled={busy} onDone={done} />
        )}
        {trash && <TrashButton trash={trash} disabled={busy} loading={trashing} onClick={askForTrash} />}
      </div>
      <Button
        className={classes.clear}
        size="xs"
        variant="subtle"
        color="gray"
        c="inherit"
        leftSection={<IconX size={16} stroke={1.6} />}
        disabled={busy}
        onClick={onClear}
      >
        {t('opsQueue.bulkClear')}
      </Button>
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
    <Button size="xs" variant="subtle" color="gray" c="inherit" leftSection={icon} {...button}>
      {label}
    </Button>
  );
}
