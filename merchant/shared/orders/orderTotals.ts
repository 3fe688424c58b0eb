import { type Amount, amountDue } from '../../../common/office/values/amounts';

export interface PricedOrder {
  subtotal: Amount;
  discount: Amount;
  delivery: Amount;
  paid: Amount;
}

const toNumber = (amount: Amount) => Number(amount) || 0;
/** Amounts have at most four decimals. Without rounding, sums of fractions could miss 0 slightly. */
const roundAmount = (amount: number) => Math.round(amount * 10_000) / 10_000;

/** The totals of an order, also while its discount and delivery charge are being typed. */
export function orderTotals({ subtotal, discount, delivery, paid }: PricedOrder) {
  const total = Math.max(0, roundAmount(toNumber(subtotal) - toNumber(discount) + toNumber(delivery)));
  const due = roundAmount(amountDue(total, paid));
  return { total, due, isSettled: due === 0 && toNumber(paid) > 0 };
}
