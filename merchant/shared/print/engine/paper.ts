import type { PrintPageSetup, TemplateCategory } from '../../../api/print/printLayout';

/** Paper sizes, units, and the orientation of pages. */

export interface PaperSize {
  key: string;
  category: TemplateCategory;
  label: string;
  widthMm: number;
  heightMm: number;
}

const papers = (category: TemplateCategory, rows: [string, string, number, number][]): PaperSize[] =>
  rows.map(([key, label, widthMm, heightMm]) => ({ key, category, label, widthMm, heightMm }));

export const INVOICE_PAPER_SIZES = papers('invoice', [
  ['a4', 'A4', 210, 297],
  ['a5', 'A5', 148, 210],
  ['a5_landscape', 'A5 (Landscape)', 210, 148],
  ['a6', 'A6', 105, 148],
  ['letter', 'Letter', 215.9, 279.4],
  ['legal', 'Legal', 215.9, 355.6],
  ['pos_80mm', 'POS Receipt 80mm', 80, 150],
  ['pos_58mm', 'POS Receipt 58mm', 58, 100],
]);
export const STICKER_PAPER_SIZES = papers('sticker', [
  ['2x3in', '2 × 3 in', 50.8, 76.2],
  ['3x4in', '3 × 4 in', 76.2, 101.6],
  ['3x3in', '3 × 3 in', 76.2, 76.2],
  ['45x35mm', '45 × 35 mm', 45, 35],
  ['50x75mm', '50 × 75 mm', 50, 75],
  ['75x100mm', '75 × 100 mm', 75, 100],
  ['4x6in', '4 × 6 in', 101.6, 152.4],
]);
export const PAPER_SIZES = [...INVOICE_PAPER_SIZES, ...STICKER_PAPER_SIZES];

export const findPaperSize = (key: string | null | undefined) => PAPER_SIZES.find((size) => size.key === key);
export const paperSizesForCategory = (category: string) =>
  category === 'invoice' ? INVOICE_PAPER_SIZES : STICKER_PAPER_SIZES;

/** The paper of label sheets. */
export const A4_SHEET = { wMm: 210, hMm: 297 };

const MM_PER_INCH = 25.4;
export const MM_PER_PX = MM_PER_INCH / 96;
export const MM_PER_PT = MM_PER_INCH / 72;
const MM_PER_UNIT: Record<string, number> = { in: MM_PER_INCH, px: MM_PER_PX };

export const toMm = (value: number, unit: string) => value * (MM_PER_UNIT[unit] ?? 1);
export const fromMm = (value: number, unit: string) => value / (MM_PER_UNIT[unit] ?? 1);

export const snapToGrid = (value: number, step: number, enabled: boolean) =>
  enabled && step > 0 ? Math.round(value / step) * step : value;

/** The defaults for every page. */
export const DEFAULT_PAGE_SETTINGS = {
  orientation: 'portrait',
  headerSpacingMm: 0,
  footerSpacingMm: 0,
  gutterMm: 0,
  bleedMm: 0,
  backgroundColor: '#ffffff',
  gridMm: 1,
  snapToGrid: true,
} as const;

/** Page margins that are the same on all sides. */
export const margins = (all: number) => ({
  marginTopMm: all,
  marginRightMm: all,
  marginBottomMm: all,
  marginLeftMm: all,
});

/** The page's size in its orientation. */
export function orientedPageSize({
  widthMm,
  heightMm,
  orientation,
}: Pick<PrintPageSetup, 'widthMm' | 'heightMm' | 'orientation'>) {
  return orientation === 'landscape'
    ? { wMm: Math.max(widthMm, heightMm), hMm: Math.min(widthMm, heightMm) }
    : { wMm: widthMm, hMm: heightMm };
}
