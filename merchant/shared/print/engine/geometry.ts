import type { OrderItem } from '../../../api/orders/orders';
import type {
  PrintElement,
  PrintLayout,
  PrintPageSetup,
  PrintTableColumn,
} from '../../../api/print/printLayout';
import { itemFieldValue } from './fields';
import { A4_SHEET, MM_PER_PT, MM_PER_PX, orientedPageSize } from './paper';

/** Positions and sizes on a page, in millimetres. */

export interface Area {
  xMm: number;
  yMm: number;
  wMm: number;
  hMm: number;
}

/** The area of the page without margins, padding, and the space for header and footer. */
export function printableArea(page: PrintPageSetup): Area {
  const { wMm, hMm } = orientedPageSize(page);
  const { paddingMm, gutterMm, headerSpacingMm, footerSpacingMm } = page;
  return {
    xMm: page.marginLeftMm + paddingMm + gutterMm,
    yMm: page.marginTopMm + paddingMm + headerSpacingMm,
    wMm: Math.max(0, wMm - page.marginLeftMm - page.marginRightMm - 2 * paddingMm - gutterMm),
    hMm: Math.max(
      0,
      hMm - page.marginTopMm - page.marginBottomMm - 2 * paddingMm - headerSpacingMm - footerSpacingMm,
    ),
  };
}

/** An element's box. Numbers that are missing in a stored element are 0. */
export const boxOf = ({ xMm, yMm, wMm, hMm }: Partial<Area>): Area => ({
  xMm: Number(xMm) || 0,
  yMm: Number(yMm) || 0,
  wMm: Number(wMm) || 0,
  hMm: Number(hMm) || 0,
});

export const bottomOf = (element: Partial<Area>): number => {
  const { yMm, hMm } = boxOf(element);
  return yMm + hMm;
};

/** The height of a single-line row in an item table, with the border below it. */
export function tableRowHeightMm({ style = {} }: Pick<PrintElement, 'style'>): number {
  const { lineHeight = 1.25, fontSizePt = 9, rowPaddingMm = 1 } = style;
  return lineHeight * fontSizePt * MM_PER_PT + 2 * rowPaddingMm + 0.2;
}

/** The width of each column in percent. Those without a width share the remaining space. */
export function columnShares(columns: readonly PrintTableColumn[]): (number | undefined)[] {
  const totalWidth = columns.reduce((sum, { widthPct = 0 }) => sum + widthPct, 0);
  const share = (100 - totalWidth) / Math.max(1, columns.filter(({ widthPct }) => !widthPct).length);
  return columns.map(({ widthPct }) => widthPct || (share > 0 ? share : undefined));
}

const CELL_PADDING_MM = 3;
/** Browsers render no border thinner than a pixel, which adds up to two millimetres over thirty rows. */
const BORDER_EXCESS_MM = MM_PER_PX - 0.2;

/** Names wrap at the column's width. Numbers don't wrap: their column grows with the longest. */
export const isBreakable = (binding: string) => binding === 'items.name' || binding === 'items.sku';

/** The height of an item's row: that of its picture, or the estimated height of its longest text. */
export function itemRowHeightMm(element: PrintElement, item: OrderItem): number {
  const { columns = [], style = {} } = element;
  const { lineHeight = 1.25, fontSizePt = 9, rowHeightMm = 8 } = style;
  const lineMm = lineHeight * fontSizePt * MM_PER_PT;
  const shares = columnShares(columns);
  const heights = columns.map(({ binding }, index) => {
    const value = itemFieldValue(item, 0, binding);
    if (binding === 'items.image') return value ? rowHeightMm : 0;
    const widthMm = ((shares[index] ?? 100) / 100) * boxOf(element).wMm - CELL_PADDING_MM;
    const most = isBreakable(binding) ? value.length : value.split(/\s+/).length;
    return lineMm * Math.min(most, lineCount(value, fontSizePt, widthMm));
  });
  return (
    tableRowHeightMm(element) + BORDER_EXCESS_MM + Math.max(0, ...heights.map((height) => height - lineMm))
  );
}

/** The estimated number of lines of a text. */
const lineCount = (text: string, fontSizePt: number, widthMm: number) =>
  Math.max(1, Math.ceil((text.length * 0.5 * fontSizePt * MM_PER_PT) / Math.max(1, widthMm)));

/** The top of a footer element, so that it ends at the bottom margin. */
export const pinnedFooterTopMm = (element: Partial<Area>, { page }: Pick<PrintLayout, 'page'>): number =>
  Math.max(0, orientedPageSize(page).hMm - page.marginBottomMm - boxOf(element).hMm);

/** The font size at which a text roughly fits its box, for elements that should adapt it. */
export function autoFitFontSize(element: PrintElement, text: string): number {
  const { fontSizePt = 10, lineHeight = 1.25, autoFit, overflowMode } = element.style ?? {};
  if (!text || !(autoFit || overflowMode === 'shrink')) return fontSizePt;
  const { wMm, hMm } = boxOf(element);
  const lines = text.split('\n').map((line) => lineCount(line, fontSizePt, wMm));
  const neededMm = lines.reduce((sum, count) => sum + count, 0) * fontSizePt * lineHeight * MM_PER_PT;
  const factor = Math.max(1, hMm) / neededMm;
  return factor >= 1 ? fontSizePt : Math.max(5, fontSizePt * Math.max(0.4, factor));
}

/** The scale at which the content fits on a single page, from the corner of its printable area; at most 1. */
export function shrinkToFit({ page, elements }: PrintLayout): number {
  const area = printableArea(page);
  const lowest = Math.max(0, ...elements.map(bottomOf));
  const end = area.yMm + area.hMm;
  return page.singlePage && area.hMm > 0 && lowest > end ? Math.max(0.5, end / lowest) : 1;
}

/** The top left corners of the labels on a sheet, row by row. `page` is a single label. */
export function sheetLabelPositions(page: PrintPageSetup): { xMm: number; yMm: number }[] {
  const { cols = 0, rows = 0, marginMm = 0, gapXMm = 0, gapYMm = 0 } = page.sheet ?? {};
  if (cols < 1 || rows < 1) return [];
  const { wMm, hMm } = orientedPageSize(page);
  return Array.from({ length: cols * rows }, (_, index) => ({
    xMm: marginMm + (index % cols) * (wMm + gapXMm),
    yMm: marginMm + Math.floor(index / cols) * (hMm + gapYMm),
  }));
}

export function sheetFitsA4(page: PrintPageSetup): boolean {
  const positions = sheetLabelPositions(page);
  const { wMm, hMm } = orientedPageSize(page);
  return (
    positions.length > 0 &&
    positions.every(({ xMm, yMm }) => xMm + wMm <= A4_SHEET.wMm && yMm + hMm <= A4_SHEET.hMm)
  );
}

/** Groups items by the number that fits on a sheet. */
export function chunkIntoSheets<Item>(items: readonly Item[], { page }: Pick<PrintLayout, 'page'>): Item[][] {
  const { cols = 1, rows = 1 } = page.sheet ?? {};
  const size = Math.max(1, cols * rows);
  return Array.from({ length: Math.ceil(items.length / size) }, (_, index) =>
    items.slice(index * size, (index + 1) * size),
  );
}
