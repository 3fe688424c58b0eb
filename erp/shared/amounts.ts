import { t } from '../frame/useTranslation';

/**
 * Amounts and quantities are decimal strings from the field to the service, never floating point numbers. Sums are
 * calculated in integer units of 0.0001.
 */
export type Amount = string;
export type Quantity = string;

const AMOUNT_PATTERN = /^\d+(\.\d{0,4})?$/;
const QTY_PATTERN = /^\d+(\.\d{0,3})?$/;

export const isValidAmount = (text: string) => AMOUNT_PATTERN.test(text);
export const isValidQty = (text: string) => QTY_PATTERN.test(text);

/** The error message for an optional amount, or null. */
export const amountError = (text: string) =>
  text === '' || isValidAmount(text) ? null : t('common.validation.invalidAmount');

/**
 * Formats an amount for the service: 12 becomes 12.0000, an empty string stays empty. Throws if the amount is invalid,
 * which forms have to check before.
 */
export function normalizeAmount(text: string): Amount {
  if (text && !isValidAmount(text)) throw new Error(t('common.validation.invalidAmount'));
  return withDecimals(text, 4);
}
export function normalizeQty(text: string): Quantity {
  if (text && !isValidQty(text)) throw new Error(t('common.validation.invalidQty'));
  return withDecimals(text, 3);
}

function withDecimals(text: string, decimals: number): string {
  if (!text) return text;
  const [whole, fraction = ''] = text.split('.');
  return `${whole}.${fraction.padEnd(decimals, '0').slice(0, decimals)}`;
}

/** 12.5000 becomes 12.5, a missing value becomes a dash. */
export function formatDecimal(value: string | number | null | undefined): string {
  const text = String(value ?? '');
  if (!text) return '—';
  const [whole = '', fraction = ''] = text.split('.');
  const digits = fraction.replace(/0+$/, '');
  return digits ? `${whole}.${digits}` : whole;
}

/** Integer units of 0.0001. Further decimals are dropped. */
export function toScaledUnits(text: string): bigint {
  const isNegative = text.startsWith('-');
  const [whole, fraction = ''] = text.replace('-', '').split('.');
  const units = BigInt((whole || '0') + fraction.padEnd(4, '0').slice(0, 4));
  return isNegative ? -units : units;
}

export function fromScaledUnits(units: bigint): string {
  const digits = String(units < 0n ? -units : units).padStart(5, '0');
  return `${units < 0n ? '-' : ''}${digits.slice(0, -4)}.${digits.slice(-4)}`;
}

export const addAmounts = (one: string, other: string) =>
  fromScaledUnits(toScaledUnits(one) + toScaledUnits(other));
export const subtractAmounts = (one: string, other: string) =>
  fromScaledUnits(toScaledUnits(one) - toScaledUnits(other));
export const sumAmounts = (amounts: readonly string[]) =>
  fromScaledUnits(amounts.reduce((sum, amount) => sum + toScaledUnits(amount), 0n));

/** The revenue that isn't recognised yet: the sum of the open schedule lines. */
export const sumOpenScheduleAmounts = (lines: readonly { status: string; amount: string }[]) =>
  sumAmounts(lines.filter(({ status }) => status === 'open').map(({ amount }) => amount));

/** The fraction 0.125 becomes 12.5%. Moves the decimal point in the string, as 0.07 * 100 isn't exactly 7. */
export function formatPercent(fraction: string | number | null | undefined): string {
  const text = String(fraction ?? '');
  if (!text) return '—';
  const [, sign, whole = '', decimals = ''] = /^(-?)(\d*)\.?(\d*)$/.exec(text) ?? [];
  if (sign === undefined) return `${formatDecimal(Number(text) * 100)}%`;
  const percent = BigInt(whole + decimals.padEnd(2, '0').slice(0, 2));
  return `${sign}${formatDecimal(`${percent}.${decimals.slice(2)}`)}%`;
}

/** The yearly rate 0.125 becomes 12.5%. Truncates after eight decimals. Text that isn't a number stays as it is. */
export function formatRateAsPercent(fraction: string | number | null | undefined): string {
  const text = String(fraction ?? '');
  const [, whole, decimals = ''] = /^(-?\d+)(?:\.(\d+))?$/.exec(text) ?? [];
  return whole || !text ? formatPercent(whole && `${whole}.${decimals.slice(0, 8)}`) : text;
}
