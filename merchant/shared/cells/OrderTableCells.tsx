import { memo } from 'react';
import type { TableColumnDef } from '../../../common/office/table/columnLayout';
import { type OrderCellContext, renderUpsellStatusCell } from './renderUpsellStatusCell';

interface OrderTableCellsProps {
  tableColumns: readonly TableColumnDef[];
  hiddenTableColumns: ReadonlySet<string>;
  /** Keep the same object while nothing in it changes: the cells are then left alone. */
  ctx: OrderCellContext;
}

const HAS_CONTROLS = ['assigned', 'action'];

/** The visible cells of one row of the upsell board. */
export const OrderTableCells = memo(function OrderTableCells(props: OrderTableCellsProps) {
  const { tableColumns, hiddenTableColumns, ctx } = props;
  return tableColumns
    .filter((column) => !hiddenTableColumns.has(column.key))
    .map(({ key }) => (
      // biome-ignore lint/a11y/useKeyWithClickEvents: only keeps clicks on the cell's controls from the row
      <td
        key={key}
        data-column={key}
        onClick={HAS_CONTROLS.includes(key) ? (event) => event.stopPropagation() : undefined}
      >
        {renderUpsellStatusCell(key, ctx)}
      </td>
    ));
});
