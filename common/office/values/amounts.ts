/** The services send money and quantities as decimal strings; missing or invalid ones count as 0. */
export type Amount = number | string | null | undefined;

const toNumber = (amount: Amount) => {
  const number = Number(amount ?? 0);
  return Number.isFinite(number) ? number : 0;
};

const taka = new Intl.NumberFormat('en-BD', { minimumFractionDigits: 2, maximumFractionDigits: 2 });

/** ৳ 1,234.50 */
export const formatTaka = (amount: Amount) => `৳ ${taka.format(toNumber(amount))}`;
/** 1234.50 */
export const formatFixed2 = (amount: Amount) => toNumber(amount).toFixed(2);
/** At most two decimals and no needless zeros: 12, 12.5, 12.25. */
export const formatAmountTrimmed = (amount: Amount) => String(Number(formatFixed2(amount)));
/** 2.000 becomes 2. */
export const formatQuantity = (quantity: Amount) => String(toNumber(quantity));

/** The unpaid amount; never below 0. */
export const amountDue = (total: Amount, paid: Amount = 0) => Math.max(0, toNumber(total) - toNumber(paid));
export const formatDueTrimmed = (total: Amount, paid: Amount = 0) =>
  formatAmountTrimmed(amountDue(total, paid));

/** Whether a typed amount can be sent: plain digits, with at most `decimals` digits after the point. */
export const isPlainDecimal = (text: string, decimals = 4) =>
  new RegExp(`^\\d+(\\.\\d{1,${decimals}})?$`).test(text.trim());

export const isValidPaymentAmount = (text: string) => isPlainDecimal(text) && Number(text) > 0;
