import IconExternalLink from '@tabler/icons-react/icons/IconExternalLink';
import { useMemo, useState } from 'react';
import { Link } from 'react-router';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { Columns } from '../../../../common/office/table/useColumns';
import type { Selection } from '../../../../common/office/table/useSelection';
import { PERM_ORDER_DELETE, PERM_ORDER_RECYCLE } from '../../../api/orders/orderHub';
import type { Order } from '../../../api/orders/orders';
import { useAuthStore } from '../../../frame/session';
import { OrderCellModalProvider } from '../../../shared/cells/OrderCellModal';
import { useOrderOpenIcon } from '../../../shared/orderPreferences';
import { KeepOneNotice } from './KeepOneNotice';
import { useOrderHubContext } from './OrderHubProvider';
import { OrderTrashContext, type Trash } from './OrderTrash';
import trashClasses from './OrderTrash.module.css';
import { SelectionActions } from './SelectionActions';
import { useHubList } from './useHubList';
import { useKeepOne } from './useKeepOne';
import { useOrderTrash } from './useOrderTrash';

interface OrderTableProps {
  columns: Columns<Order>;
  onActivate: (order: Order, inNewTab: boolean) => void;
}

const OPEN_ICON = {
  width: 26,
  content: ({ id }: Order) => (
    <Link
      className={trashClasses.button}
      data-open
      to={`/orders/${id}`}
      title="View details"
      aria-label="View details"
    >
      <IconExternalLink size={16} stroke={1.6} />
    </Link>
  ),
};

/** The orders on show, their selection and what is done with it. */
export function OrderTable({ columns, onActivate }: OrderTableProps) {
  const hub = useOrderHubContext();
  const { orders, recycled, keepOneRestIds, showDuplicates } = hub;
  const list = useHubList(hub);
  const [showOpenIcon] = useOrderOpenIcon();
  const trash = useTrashRight();
  const { pending, askForOne, removeAll } = useOrderTrash();
  const context = useMemo(() => ({ trash, pending, askForOne }), [trash, pending, askForOne]);
  const keepOne = useKeepOne();
  const [busy, setBusy] = useState(false);

  async function whileBusy(act: Promise<unknown>) {
    setBusy(true);
    await act;
    setBusy(false);
  }

  const notice = (selection: Selection | null) =>
    (showDuplicates || (keepOneRestIds?.length ?? 0) > 0) &&
    !recycled &&
    orders.length > 0 && (
      <KeepOneNotice
        hasSelection={Boolean(selection?.ids.size)}
        busy={busy}
        onKeepOne={() => void whileBusy(keepOne())}
        onClear={() => {
          hub.clearKeepOneFilter();
          selection?.clear();
        }}
      />
    );

  return (
    <OrderCellModalProvider>
      <OrderTrashContext value={context}>
        <ListTable
          list={list}
          columns={columns}
          rowName={(order) => order.invoice_no}
          texts={{ empty: 'No orders found.', many: 'orders', failed: 'Failed to load orders.' }}
          {...(showOpenIcon && { beside: OPEN_ICON })}
          above={notice}
          bulk={(selection) => (
            <SelectionActions
              selection={selection}
              trash={trash}
              trashing={busy}
              onTrash={(ids) => trash && void whileBusy(removeAll[trash](ids).then(selection.remove))}
            />
          )}
          onOpen={onActivate}
        />
      </OrderTrashContext>
    </OrderCellModalProvider>
  );
}

/** Orders are recycled and deleted in the queue alone. */
function useTrashRight(): Trash | null {
  const { workflow, recycled } = useOrderHubContext();
  const trash = recycled ? 'delete' : 'recycle';
  const code = recycled ? PERM_ORDER_DELETE : PERM_ORDER_RECYCLE;
  const isPermitted = useAuthStore((state) => state.permissions.has(code));
  return workflow === 'raw' && isPermitted ? trash : null;
}
