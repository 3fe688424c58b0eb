/** Formats an amount with two decimals, or up to four if needed. */
export const decimalText = (amount: number): string => amount.toFixed(4).replace(/0{1,2}$/, '');

/** Rounds to whole paisa, the smallest amount that can be paid. */
export const roundToPaisa = (amount: number): number => Number(amount.toFixed(2));

/** Rounds sums to four decimals, which removes floating-point errors. */
export const roundToFourDecimals = (amount: number): number => Math.round(amount * 10_000) / 10_000;
