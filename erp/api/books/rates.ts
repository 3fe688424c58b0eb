/** Rates are typed in percent and travel as fractions. */

const withoutZeros = (decimal: string) => decimal.replace(/\.?0+$/, '');

/** 0.15 reads 15, 0.075 reads 7.5; what is no number stays as it is. */
export const taxRatePercentText = (rate: string): string => {
  const percent = Number(rate) * 100;
  return Number.isFinite(percent) ? withoutZeros(percent.toFixed(2)) : rate;
};

/** 15 gives 0.15; what is no number gives 0. */
export const taxRateFromPercent = (percent: string | number): string => {
  const rate = Number(percent) / 100;
  return Number.isFinite(rate) ? withoutZeros(rate.toFixed(6)) : '0';
};

/** 12.5 gives 0.12500000, without rounding on the way; nothing typed is 0, and what is no rate gives null. */
export function ratePercentToFraction(percent: string): string | null {
  const [, whole = '', decimals = ''] = /^(\d+)(?:\.(\d{0,8}))?$/.exec(percent.trim() || '0') ?? [];
  if (!whole) return null;
  const units = BigInt(whole + decimals.padEnd(8, '0')) / 100n;
  const digits = String(units).padStart(9, '0');
  return `${digits.slice(0, -8)}.${digits.slice(-8)}`;
}
