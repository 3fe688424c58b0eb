/** Accepts 110.50, but not 0, 1e3 or -5. */
export const isPositiveRate = (text: string): boolean =>
  /^\d+(\.\d+)?$/.test(text.trim()) && Number(text) > 0;
