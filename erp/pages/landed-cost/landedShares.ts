import type { LandedCost } from '../../api/books/items';
import type { InventoryRecon } from '../../api/books/reports';

type StockedItem = InventoryRecon['items'][number];

interface Spread extends Pick<LandedCost, 'method'> {
  cost: number;
  chosen: ReadonlySet<number>;
}

const toFour = (value: number) => Math.max(0, Math.round(value * 10_000) / 10_000);

/**
 * Previews how the service will allocate a cost to the selected items, by value or by quantity. The last one takes the
 * rounding difference. Empty as long as it can't be calculated.
 */
export function landedShares(items: readonly StockedItem[], { cost, chosen, method }: Spread) {
  const rows = items.filter(({ item_id }) => chosen.has(item_id));
  const weights = rows.map((row) => Number(method === 'by_value' ? row.value_on_hand : row.qty_on_hand));
  const total = weights.reduce((sum, weight) => sum + weight, 0);
  if (!cost || !total) return [];
  let given = 0;
  return rows.map((item, place) => {
    const isLast = place === rows.length - 1;
    const share = toFour(isLast ? cost - given : cost * ((weights[place] ?? 0) / total));
    given += share;
    return { ...item, share: share.toFixed(4) };
  });
}
