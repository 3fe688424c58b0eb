import type { PrintPageSetup, PrintWatermark } from '../../../../../api/print/printLayout';
import { findPaperSize } from '../../../../../shared/print/engine/paper';
import { type Changes, merge } from '../operations';

/** The changes that result from options in the page setup. */

export function orientationChange(
  { widthMm, heightMm }: PrintPageSetup,
  orientation: PrintPageSetup['orientation'],
): Partial<PrintPageSetup> {
  const liesAcross = widthMm > heightMm;
  return (orientation === 'landscape') === liesAcross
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
  const next = merge<PrintWatermark>(watermark ?? {}, changes);
  const kept = merge(next, { text: next.text || undefined, src: next.src || undefined });
  return { watermark: kept.text || kept.src ? kept : undefined };
}
