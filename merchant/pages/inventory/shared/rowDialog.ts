import type { StockRow } from '../../../api/stock/inventory';

/** What can be done with a row of the stock list. */
export type RowDialogKind = 'adjust' | 'reorder' | 'transfer';

export interface RowFormProps {
  row: StockRow;
  onClose: () => void;
  /** Opens the dialog for what has to be done instead. */
  onOther: (kind: RowDialogKind) => void;
}

/** Tells an item in one warehouse from all others. */
export const rowKey = ({
  warehouse_id,
  product_id,
  variant_id,
}: Pick<StockRow, 'warehouse_id' | 'product_id' | 'variant_id'>) =>
  `${warehouse_id}:${product_id}:${variant_id ?? 0}`;
