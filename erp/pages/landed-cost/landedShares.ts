import type { LandedCost } from '../../api/books/items';
import type { InventoryRecon } from '../../api/books/reports';

type StockedItem = InventoryRecon['items'][number];

interface Spread extends Pick<LandedCost, 'method'> {
  cost: number;
  chosen: ReadonlySet<number>;
}

const toFour = (value: number) => Math.max(0, Math.round(value * 10_000) / 10_000);

/**
 * How the service will spread a cost over the chosen goods: by what they are worth or how many there are; the last one
 * takes what rounding has left. Empty where nothing can be said yet.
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
