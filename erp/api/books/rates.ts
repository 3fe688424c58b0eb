/** Users enter rates in percent, the service expects fractions. */

const withoutZeros = (decimal: string) => decimal.replace(/\.?0+$/, '');

/** 0.15 becomes 15, 0.075 becomes 7.5; text that isn't a number stays as it is. */
export const taxRatePercentText = (rate: string): string => {
  const percent = Number(rate) * 100;
  return Number.isFinite(percent) ? withoutZeros(percent.toFixed(2)) : rate;
};

/** 15 becomes 0.15; text that isn't a number becomes 0. */
export const taxRateFromPercent = (percent: string | number): string => {
  const rate = Number(percent) / 100;
  return Number.isFinite(rate) ? withoutZeros(rate.toFixed(6)) : '0';
};

/** 12.5 becomes 0.12500000, without floating point errors. Empty text is 0, an invalid rate null. */
export function ratePercentToFraction(percent: string): string | null {
  const [, whole = '', decimals = ''] = /^(\d+)(?:\.(\d{0,8}))?$/.exec(percent.trim() || '0') ?? [];
  if (!whole) return null;
  const units = BigInt(whole + decimals.padEnd(8, '0')) / 100n;
  const digits = String(units).padStart(9, '0');
  return `${digits.slice(0, -8)}.${digits.slice(-8)}`;
}
