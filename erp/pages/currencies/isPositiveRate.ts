/** 110.50, but neither 0 nor 1e3 nor -5. */
export const isPositiveRate = (text: string): boolean =>
  /^\d+(\.\d+)?$/.test(text.trim()) && Number(text) > 0;
