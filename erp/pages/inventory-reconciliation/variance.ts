import { readNumber } from '../../../common/values/readNumber';

/** The books keep thousandths of a piece. */
export const COUNTED = { decimals: 3 };

/**
 * How far a count is from the books, in pieces and in money: none until a number is typed, while an emptied field counts
 * as 0.
 */
export function varianceOf(
  { qty_on_hand, avg_unit_cost }: { qty_on_hand: string; avg_unit_cost: string },
  typed = qty_on_hand,
) {
  const qty = Number(readNumber(typed, COUNTED).digits ?? qty_on_hand) - Number(qty_on_hand);
  const value = Math.round(qty * Number(avg_unit_cost) * 10_000) / 10_000;
  return { qty: qty.toFixed(3), value: value.toFixed(4) };
}
