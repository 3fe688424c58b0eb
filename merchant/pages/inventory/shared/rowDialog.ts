import type { StockRow } from '../../../api/stock/inventory';

/** The dialogs of a stock row. */
export type RowDialogKind = 'adjust' | 'reorder' | 'transfer';

export interface RowFormProps {
  row: StockRow;
  onClose: () => void;
  /** Opens another dialog in place of this one. */
  onOther: (kind: RowDialogKind) => void;
}

/** Unique key of an item in a warehouse. */
export const rowKey = ({
  warehouse_id,
  product_id,
  variant_id,
}: Pick<StockRow, 'warehouse_id' | 'product_id' | 'variant_id'>) =>
  `${warehouse_id}:${product_id}:${variant_id ?? 0}`;
