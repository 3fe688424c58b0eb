import { z } from 'zod';
import { latinDigits } from '../../common/values/latinDigits';

/** Amounts are stored in 1/10,000 taka and quantities in 1/1,000 units, as integers, so that sums stay exact. */
export type Money = number;
export type Quantity = number;

const formatWith = (places: number) => (units: number) => {
  const digits = String(Math.abs(units)).padStart(places + 1, '0');
  return `${units < 0 ? '-' : ''}${digits.slice(0, -places)}.${digits.slice(-places)}`;
};
export const moneyText = formatWith(4);
export const quantityText = formatWith(3);

const parseWith = (places: number) => (text: string) => {
  const [whole = '', fraction = ''] = text.split('.');
  return Number(whole + fraction.padEnd(places, '0'));
};
export const readMoney = parseWith(4);

/** Converts taka to `Money`, for sample data and fixed limits. */
export const taka = (amount: number): Money => Math.round(amount * 10_000);

/** Limits the number of digits, so that amounts stay exact. */
const decimal = (places: number, sign = '') =>
  z
    .string()
    .regex(new RegExp(`^${sign}\\d{1,11}(\\.\\d{0,${places}})?$`), `must have at most ${places} decimals`);

export const moneyField = decimal(4).transform(parseWith(4));
export const signedMoneyField = decimal(4, '-?').transform(parseWith(4));
export const quantityField = decimal(3).transform(parseWith(3));

/** Parses written amounts such as ৳ 1,00,000.50, 25,000 Tk and ৫০০, but neither 12,50 nor 25.000,50. */
export function readWrittenMoney(text: string): Money | null {
  const plain = latinDigits(text).replaceAll(/\s|৳|BDT|Tk\.?/gi, '');
  if (!/^-?\d+((,\d\d\d?)*,\d{3})?(\.\d*)?$/.test(plain)) return null;
  return signedMoneyField.safeParse(plain.replaceAll(',', '')).data ?? null;
}

/** `amount × part ÷ whole`, rounded half away from zero. */
export function share(amount: number, part: number, whole: number): number {
  const product = BigInt(amount) * BigInt(part);
  const divisor = BigInt(whole);
  const half = product < 0n === divisor < 0n ? divisor / 2n : -divisor / 2n;
  return Number((product + half) / divisor);
}

/** Like `share`, but in whole paisa, the smallest amount that banks pay. Rounds only once, to stay exact. */
export const shareInPaisa = (amount: number, part: number, whole: number): Money =>
  share(amount, part, whole * 100) * 100;
export const roundToPaisa = (amount: Money): Money => shareInPaisa(amount, 1, 1);

/** Cost of a quantity at a unit price. */
export const costOf = (quantity: Quantity, unitPrice: Money): Money => share(unitPrice, quantity, 1000);

/** Splits an amount by weights. The last part gets the rounding difference. */
export function splitByWeights(amount: Money, weights: readonly number[]): Money[] {
  const whole = sum(weights);
  let rest = amount;
  return weights.map((weight, index) => {
    const part = index === weights.length - 1 ? rest : share(amount, weight, whole);
    rest -= part;
    return part;
  });
}

/** Splits an amount into equal parts in whole paisa. */
export const splitEquallyInPaisa = (amount: Money, parts: number): Money[] =>
  splitByWeights(
    amount / 100,
    Array.from({ length: parts }, () => 1),
  ).map((part) => part * 100);

export const sum = (amounts: Iterable<number>): number => {
  let total = 0;
  for (const amount of amounts) total += amount;
  return total;
};
