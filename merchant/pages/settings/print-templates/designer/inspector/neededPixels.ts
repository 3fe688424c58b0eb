/** How wide a picture should be to print sharply; null when it is wide enough. */
export function neededPixels(widthMm: number, dpi: number, pixels: number): number | null {
  const need = (widthMm * dpi) / 25.4;
  return pixels < 0.9 * need ? Math.round(need) : null;
}
