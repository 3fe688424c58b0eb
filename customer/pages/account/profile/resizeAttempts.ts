/** Longest side in pixels and JPEG quality, best quality first. */
const ATTEMPTS = [
  [1600, 0.85],
  [1600, 0.7],
  [1600, 0.55],
  [1120, 0.4],
  [784, 0.4],
] as const;

/** Sizes and qualities to try until the file is small enough. Never enlarges the photo. */
export const resizeAttempts = (width: number, height: number) =>
  ATTEMPTS.map(([longest, quality]) => {
    const scale = Math.min(1, longest / Math.max(width, height));
    const side = (pixels: number) => Math.max(1, Math.round(pixels * scale));
    return { width: side(width), height: side(height), quality };
  });
