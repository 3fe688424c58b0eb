import { t } from '../frame/useTranslation';

/**
 * Money and quantities are decimal texts from the field to the service, never floating numbers. Sums are made in whole
 * ten-thousandths.
 */
export type Amount = string;
export type Quantity = string;

const AMOUNT_PATTERN = /^\d+(\.\d{0,4})?$/;
const QTY_PATTERN = /^\d+(\.\d{0,3})?$/;

export const isValidAmount = (text: string) => AMOUNT_PATTERN.test(text);
export const isValidQty = (text: string) => QTY_PATTERN.test(text);

/** What is wrong with an amount that may be left out, in words. */
export const amountFault = (text: string) =>
  text === '' || isValidAmount(text) ? null : t('common.validation.invalidAmount');

/**
 * The form in which amounts are sent: 12 gives 12.0000, and nothing stays nothing. Fails on what no form should have let
 * through.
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

/** 12.5000 reads 12.5, and nothing a dash. */
export function formatDecimal(value: string | number | null | undefined): string {
  const text = String(value ?? '');
  if (!text) return '—';
  const [whole = '', fraction = ''] = text.split('.');
  const digits = fraction.replace(/0+$/, '');
  return digits ? `${whole}.${digits}` : whole;
}

/** Whole ten-thousandths; further digits are dropped. */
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

/** What a schedule of revenue still holds back: the lines that have not been posted. */
export const sumOpenScheduleAmounts = (lines: readonly { status: string; amount: string }[]) =>
  sumAmounts(lines.filter(({ status }) => status === 'open').map(({ amount }) => amount));

/** The fraction 0.125 reads 12.5%. The point moves in the text, for 0.07 * 100 is not 7. */
export function formatPercent(fraction: string | number | null | undefined): string {
  const text = String(fraction ?? '');
  if (!text) return '—';
  const [, sign, whole = '', decimals = ''] = /^(-?)(\d*)\.?(\d*)$/.exec(text) ?? [];
  if (sign === undefined) return `${formatDecimal(Number(text) * 100)}%`;
  const percent = BigInt(whole + decimals.padEnd(2, '0').slice(0, 2));
  return `${sign}${formatDecimal(`${percent}.${decimals.slice(2)}`)}%`;
}

/** The yearly rate 0.125 reads 12.5%. Digits behind the eighth are cut, and what is no number stays as it is. */
export function formatRateAsPercent(fraction: string | number | null | undefined): string {
  const text = String(fraction ?? '');
  const [, whole, decimals = ''] = /^(-?\d+)(?:\.(\d+))?$/.exec(text) ?? [];
  return whole || !text ? formatPercent(whole && `${whole}.${decimals.slice(0, 8)}`) : text;
}
