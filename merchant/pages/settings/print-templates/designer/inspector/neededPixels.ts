/** The width in pixels that an image needs to print sharply; null if it is wide enough. */
export function neededPixels(widthMm: number, dpi: number, pixels: number): number | null {
  const need = (widthMm * dpi) / 25.4;
  return pixels < 0.9 * need ? Math.round(need) : null;
}
