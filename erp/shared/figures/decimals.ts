/** The highest number of decimals in a column of amounts. */
export function maxDecimals<Row>(rows: readonly Row[], amount: (row: Row) => string): number {
  let longest = 0;
  for (const row of rows) {
    const text = amount(row);
    const point = text.indexOf('.');
    if (point < 0) continue;
    let end = text.length;
    while (text[end - 1] === '0') end--;
    longest = Math.max(longest, end - point - 1);
  }
  return longest;
}

/** Formats an amount for printing, such as 10,42,600.00 or −5.00. */
export function formatPrintedAmount(value: string, decimals = 2): string {
  const [whole = '', fraction = ''] = value.replace('-', '').split('.');
  const grouped = whole.replace(/\B(?=(\d{2})*\d{3}$)/g, ',');
  const decimalDigits = fraction.padEnd(decimals, '0').slice(0, decimals);
  return `${value.startsWith('-') ? '−' : ''}${grouped}${decimalDigits && `.${decimalDigits}`}`;
}
