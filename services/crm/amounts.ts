/** Decimal text of an amount: two decimals, more only when it has them. */
export const decimalText = (amount: number): string => amount.toFixed(4).replace(/0{1,2}$/, '');

/** An amount as somebody can pay it out. */
export const inPaisa = (amount: number): number => Number(amount.toFixed(2));

/** Sums of amounts with up to four decimals, without the dust that binary fractions leave. */
export const exact = (amount: number): number => Math.round(amount * 10_000) / 10_000;
