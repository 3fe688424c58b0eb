import type { PrintPageSetup, PrintWatermark } from '../../../../../api/print/printLayout';
import { findPaperSize } from '../../../../../shared/print/engine/paper';
import { applyChanges, type Changes } from '../operations';

/** The changes that result from options in the page setup. */

export function orientationChange(
  { widthMm, heightMm }: PrintPageSetup,
  orientation: PrintPageSetup['orientation'],
): Partial<PrintPageSetup> {
  const isLandscape = widthMm > heightMm;
  return (orientation === 'landscape') === isLandscape
    ? { orientation }
    : { orientation, widthMm: heightMm, heightMm: widthMm };
}

export function sizeChange(sizeKey: string): Partial<PrintPageSetup> {
  const paper = findPaperSize(sizeKey);
  return paper ? { sizeKey, widthMm: paper.widthMm, heightMm: paper.heightMm } : { sizeKey: 'custom' };
}

/** Removes the watermark if it has neither text nor an image. */
export function watermarkChange(
  watermark: PrintWatermark | undefined,
  changes: Pick<PrintWatermark, 'text' | 'src'>,
): Changes<PrintPageSetup> {
  const next = applyChanges<PrintWatermark>(watermark ?? {}, changes);
  const cleaned = applyChanges(next, { text: next.text || undefined, src: next.src || undefined });
  return { watermark: cleaned.text || cleaned.src ? cleaned : undefined };
}
