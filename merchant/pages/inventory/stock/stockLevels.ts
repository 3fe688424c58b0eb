import type { StockRow } from '../../../api/stock/inventory';

export const LEVEL_FILTERS = ['all', 'in', 'out', 'low'] as const;
export type LevelFilter = (typeof LEVEL_FILTERS)[number];

type Levels = Pick<StockRow, 'on_hand' | 'reserved' | 'reorder_point'>;

const isOut = ({ on_hand }: Levels) => Number(on_hand) <= 0;
/** Reserved stock isn't available any more. */
const isLow = ({ on_hand, reserved, reorder_point }: Levels) =>
  reorder_point != null && Number((Number(on_hand) - Number(reserved)).toFixed(4)) <= Number(reorder_point);

const MATCHES_FILTER: Record<LevelFilter, (row: Levels) => boolean> = {
  all: () => true,
  in: (row) => !isOut(row),
  out: isOut,
  low: isLow,
};

export const levelWarning = (row: StockRow) =>
  isOut(row) && !row.never_stocked ? 'none' : isLow(row) ? 'low' : undefined;

export function filterStockLevels(rows: readonly StockRow[], q: string, filter: LevelFilter): StockRow[] {
  const term = q.trim().toLowerCase();
  return rows.filter((row) => {
    const { product_sku, product_name_bn, product_name_en, variant_sku } = row;
    const text = [product_sku, product_name_bn, product_name_en, variant_sku]
      .map((part) => part ?? '')
      .join(' ');
    return MATCHES_FILTER[filter](row) && (!term || text.toLowerCase().includes(term));
  });
}
