/** How far a count is from the books, in pieces and in money. */
export function varianceOf(
  { qty_on_hand, avg_unit_cost }: { qty_on_hand: string; avg_unit_cost: string },
  physical: number,
) {
  const qty = physical - Number(qty_on_hand);
  const value = Math.round(qty * Number(avg_unit_cost) * 10_000) / 10_000;
  return { qty: qty.toFixed(3), value: value.toFixed(4) };
}
