import type { LandedCost } from '../../api/books/items';
import type { InventoryRecon } from '../../api/books/reports';

type StockedItem = InventoryRecon['items'][number];

interface CostToSplit extends Pick<LandedCost, 'method'> {
  cost: number;
  chosen: ReadonlySet<number>;
}

const roundToFourDecimals = (value: number) => Math.max(0, Math.round(value * 10_000) / 10_000);

/**
 * Previews how the service will allocate a cost to the selected items, by value or by quantity. The last one takes the
 * rounding difference. Empty as long as it can't be calculated.
 */
export function landedShares(items: readonly StockedItem[], { cost, chosen, method }: CostToSplit) {
  const rows = items.filter(({ item_id }) => chosen.has(item_id));
  const weights = rows.map((row) => Number(method === 'by_value' ? row.value_on_hand : row.qty_on_hand));
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  if (!cost || !total) return [];
  let assigned = 0;
  return rows.map((item, index) => {
    const isLast = index === rows.length - 1;
    const share = roundToFourDecimals(isLast ? cost - assigned : cost * ((weights[index] ?? 0) / total));
    assigned += share;
    return { ...item, share: share.toFixed(4) };
  });
}
