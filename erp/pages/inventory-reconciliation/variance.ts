import { readNumber } from '../../../common/values/readNumber';

/** Quantities have three decimals. */
export const COUNTED = { decimals: 3 };

/**
 * The difference between a count and the books, in quantity and value. Zero until a number is typed, but an emptied
 * field counts as 0 pieces.
 */
export function varianceOf(
  { qty_on_hand, avg_unit_cost }: { qty_on_hand: string; avg_unit_cost: string },
  typed = qty_on_hand,
) {
  const qty = Number(readNumber(typed, COUNTED).digits ?? qty_on_hand) - Number(qty_on_hand);
  const value = Math.round(qty * Number(avg_unit_cost) * 10_000) / 10_000;
  return { qty: qty.toFixed(3), value: value.toFixed(4) };
}
