/** Quantities and money as people type them: no sign, no grouping, a point before the decimals. */

const AMOUNT_4DP_PATTERN = /^\d+(\.\d{1,4})?$/;
const QTY_3DP_PATTERN = /^\d+(\.\d{1,3})?$/;

export const isValidAmount = (text: string) => AMOUNT_4DP_PATTERN.test(text.trim());
/** For reorder points and the parts of a kit. */
export const isValidQuantity = (text: string) => QTY_3DP_PATTERN.test(text.trim());
