import {
  formatDecimal,
  fromScaledUnits,
  isValidAmount,
  isValidQty,
  toScaledUnits,
} from '../../../shared/amounts';

/** 12.5000 becomes 12.5; null becomes an empty string. */
export const trimAmountZeros = (amount: string | null): string => (amount ? formatDecimal(amount) : '');

/** Quantity times price, truncated to four decimals; null while one of them is missing. */
export function lineAmountFromQtyPrice(qty: string, price: string): string | null {
  if (!isValidQty(qty) || !isValidAmount(price)) return null;
  const units = toScaledUnits(qty);
  if (units <= 0n) return null;
  return formatDecimal(fromScaledUnits((units * toScaledUnits(price)) / 10_000n));
}
