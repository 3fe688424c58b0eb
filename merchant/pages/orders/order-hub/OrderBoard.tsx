import { Card } from '@mantine/core';
import type { Columns } from '../../../../common/office/table/useColumns';
import type { Order } from '../../../api/orders/orders';
import classes from '../../../shared/table/board.module.css';
import { type ColumnActions, ColumnTabs } from './ColumnTabs';
import cells from './hubCells.module.css';
import { selectedColumn } from './hubView';
import { IncompleteTabs } from './IncompleteTabs';
import { useOrderHubContext } from './OrderHubProvider';
import { OrderTable } from './OrderTable';

interface OrderBoardProps {
  tableColumns: Columns<Order>;
  columnActions: ColumnActions;
  onRowActivate: (order: Order, inNewTab: boolean) => void;
}

/** The columns of the workflow, and the orders of the one that is open. */
export function OrderBoard(props: OrderBoardProps) {
  const { tableColumns, columnActions, onRowActivate } = props;
  const { view } = useOrderHubContext();
  return (
    <Card padding={0} className={`${classes.board} ${cells.orders}`}>
      <ColumnTabs {...columnActions} />
      {view.workflow === 'raw' && selectedColumn(view) === 'incomplete' && <IncompleteTabs />}
      <OrderTable columns={tableColumns} onActivate={onRowActivate} />
    </Card>
  );
}
