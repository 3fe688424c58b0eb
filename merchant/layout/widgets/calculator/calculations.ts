/** The calculations of the calculator's tools. An empty field counts as 0, and a division by 0 gives 0. */

const grouped = new Intl.NumberFormat('en-US', { maximumFractionDigits: 2, signDisplay: 'negative' });

/** At most two decimals, with commas between thousands. */
export function formatCalcNumber(value: number): string {
  const rounded = Math.round(value * 100) / 100;
  return Number.isFinite(rounded) ? grouped.format(rounded) : '—';
}

/** The same without commas, so that the keypad can continue with the result. */
export const keypadResult = (value: number) => formatCalcNumber(value).replaceAll(',', '');

const percentOf = (part: number, whole: number) => (whole === 0 ? 0 : (part / whole) * 100);

export function discount(price: number, percent: number) {
  const saving = (price * percent) / 100;
  return { finalPrice: price - saving, saving };
}

export function marginFromPrices(cost: number, sell: number) {
  const profit = sell - cost;
  return { profit, margin: percentOf(profit, sell), markup: percentOf(profit, cost) };
}

export function priceForMargin(cost: number, target: number) {
  const sell = target >= 100 ? 0 : cost / (1 - target / 100);
  return { sell, profit: sell - cost };
}

export function vat(price: number, percent: number) {
  const amount = (price * percent) / 100;
  const base = price / (1 + percent / 100);
  return { withVat: price + amount, amount, base, inside: price - base };
}

export function comparePrices(a: number, b: number) {
  const difference = a - b;
  return { difference, percent: Math.abs(percentOf(difference, b)), higher: difference >= 0 };
}
