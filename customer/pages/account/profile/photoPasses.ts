/** Longest side in pixels and JPEG quality, milder attempts first. */
const ATTEMPTS = [
  [1600, 0.85],
  [1600, 0.7],
  [1600, 0.55],
  [1120, 0.4],
  [784, 0.4],
] as const;

/** The sizes and qualities in which a photo is tried until its file is small enough. It is never enlarged. */
export const photoPasses = (width: number, height: number) =>
  ATTEMPTS.map(([longest, quality]) => {
    const scale = Math.min(1, longest / Math.max(width, height));
    const side = (pixels: number) => Math.max(1, Math.round(pixels * scale));
    return { width: side(width), height: side(height), quality };
  });
