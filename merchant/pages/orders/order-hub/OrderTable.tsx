import IconExternalLink from '@tabler/icons-react/icons/IconExternalLink';
import { useMemo } from 'react';
import { Link } from 'react-router';
import { ListTable } from '../../../../common/office/table/ListTable';
import type { Columns } from '../../../../common/office/table/useColumns';
import { useSelection } from '../../../../common/office/table/useSelection';
import type { Order } from '../../../api/orders/orders';
import { FROM_LIST } from '../../../shared/BackLink';
import { OrderCellModalProvider } from '../../../shared/cells/OrderCellModal';
import { TakeOrderButton } from '../../../shared/salesBoards/TakeOrderButton';
import { KeepOneNotice } from './KeepOneNotice';
import { useOrderHubContext } from './OrderHubProvider';
import { OrderTrashContext } from './OrderTrash';
import trashClasses from './OrderTrash.module.css';
import { useOrderOpenIcon } from './orderPreferences';
import { SelectionActions } from './SelectionActions';
import { useOrderPermissions } from './useOrderPermissions';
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
      state={FROM_LIST}
      title="View details"
      aria-label="View details"
    >
      <IconExternalLink size={16} stroke={1.6} />
    </Link>
  ),
};

/** Table of the listed orders, with the selection and its bulk actions. */
export function OrderTable({ columns, onActivate }: OrderTableProps) {
  const { view, list } = useOrderHubContext();
  const [showOpenIcon] = useOrderOpenIcon();
  const { trash, canActOnMany } = useOrderPermissions();
  const selection = useSelection(list.address.filterKey);
  const { pending, confirmRemoval, removeAll } = useOrderTrash(selection);
  const context = useMemo(() => ({ trash, pending, confirmRemoval }), [trash, pending, confirmRemoval]);

  return (
    <OrderCellModalProvider>
      <OrderTrashContext value={context}>
        {(view.show_duplicates || view.ids.length > 0) && !view.recycled && list.rows.length > 0 && (
          <KeepOneNotice selection={selection} />
        )}
        <ListTable
          list={list}
          columns={columns}
          selection={selection}
          rowName={(order) => order.invoice_no}
          texts={{ empty: 'No orders found.', many: 'orders', failed: 'Failed to load orders.' }}
          emptyAction={!view.recycled && <TakeOrderButton />}
          {...(showOpenIcon && { beside: OPEN_ICON })}
          {...(canActOnMany && {
            bulk: () => (
              <SelectionActions
                selection={selection}
                isDeleting={pending.size > 0}
                onDelete={(ids) => void removeAll(ids, 'delete')}
              />
            ),
          })}
          onOpen={onActivate}
        />
      </OrderTrashContext>
    </OrderCellModalProvider>
  );
}
