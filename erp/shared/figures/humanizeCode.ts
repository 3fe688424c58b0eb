/** mobile_money becomes Mobile Money. */
export const humanizeCode = (code: string): string =>
  code
    .split('_')
    .filter(Boolean)
    .map((word) => word.charAt(0).toUpperCase() + word.slice(1))
    .join(' ');
