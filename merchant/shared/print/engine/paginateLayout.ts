import type { PrintElement, PrintLayout } from '../../../api/print/printLayout';
import { isElementVisible } from './conditions';
import type { PrintContext } from './fields';
import { boxOf, itemRowHeightMm, pinnedFooterTopMm, tableRowHeightMm } from './geometry';
import { orientedPageSize } from './paper';

/** Prevents thousands of pages if an element was placed far below by mistake. */
const MAX_PAGES = 99;

/** Whether the element is on every page. Tables never are, as they are split. */
export const isRepeatingElement = ({ kind, repeatOnPages, zone }: PrintElement): boolean =>
  kind !== 'table' && (Boolean(repeatOnPages) || zone === 'header' || zone === 'footer');

/**
 * The pages for an order. The design is treated as one long strip that is cut at the height of each page. Elements
 * that would be cut move to the next page, and item tables are split between their rows.
 */
export function paginateLayout(layout: PrintLayout, context: PrintContext): PrintLayout[] {
  const { page, elements } = layout;
  const height = orientedPageSize(page).hMm;
  if (page.singlePage || !(height > 0)) {
    const pinned = elements.map((element) =>
      element.zone === 'footer' && !element.hidden
        ? { ...element, yMm: pinnedFooterTopMm(element, layout) }
        : element,
    );
    return [{ ...layout, elements: pinned }];
  }

  const pages: PrintElement[][] = [[]];
  const place = (element: PrintElement, index: number, yMm: number) => {
    while (pages.length <= index) pages.push([]);
    pages[index]?.push({ ...element, yMm });
  };

  const visible = elements
    .filter((element) => isElementVisible(element, context))
    .sort((one, other) => boxOf(one).yMm - boxOf(other).yMm || one.z - other.z);
  const repeating = visible.filter(isRepeatingElement).map((element) => {
    const { yMm, hMm } = boxOf(element);
    const top =
      element.zone === 'footer'
        ? pinnedFooterTopMm(element, layout)
        : Math.max(0, Math.min(yMm % height, height - hMm));
    return { ...element, yMm: top };
  });

  for (const element of visible) {
    if (isRepeatingElement(element)) continue;
    const { yMm, hMm } = boxOf(element);
    const index = Math.min(MAX_PAGES, Math.max(0, Math.floor(yMm / height)));
    const top = yMm - index * height;
    if (element.kind === 'table') {
      const band = availableBand(element, top, height, repeating);
      for (const { onPage, ...piece } of splitTable(element, top, band, context)) {
        place({ ...element, ...piece }, index + onPage, piece.yMm);
      }
    } else if (top + hMm > height && hMm <= height) place(element, index + 1, page.marginTopMm);
    else place(element, index, top);
  }

  for (const element of repeating) {
    for (const index of pages.keys()) place(element, index, element.yMm);
  }
  return pages.map((onPage) => ({ ...layout, elements: onPage }));
}

interface Band {
  topMm: number;
  bottomMm: number;
}

/**
 * The part of each page that a table's rows may fill: between the repeating elements above and below the table, or
 * the whole page if there are none.
 */
function availableBand(
  table: PrintElement,
  top: number,
  height: number,
  repeating: readonly PrintElement[],
): Band {
  const { xMm, wMm, hMm } = boxOf(table);
  const beside = repeating.map(boxOf).filter((box) => box.xMm < xMm + wMm && box.xMm + box.wMm > xMm);
  return {
    topMm: Math.max(0, ...beside.map((box) => box.yMm + box.hMm).filter((bottom) => bottom <= top)),
    bottomMm: Math.min(height, ...beside.map(({ yMm }) => yMm).filter((yMm) => yMm >= top + hMm)),
  };
}

interface TablePiece {
  /** Relative to the table's first page. */
  onPage: number;
  yMm: number;
  rowOffset: number;
  rowLimit?: number;
  hMm?: number;
}

/** Prevents rounding errors from moving a row to the next page. */
const TOLERANCE_MM = 1e-6;

/** Splits a table into pieces: each is as high as its page allows, the last one keeps the designed height. */
function splitTable(element: PrintElement, top: number, band: Band, { order }: PrintContext): TablePiece[] {
  const row = tableRowHeightMm(element);
  const header = element.showHeader === false ? 0 : row;
  const items = order?.items ?? [];
  const pieces: TablePiece[] = [];
  let rowOffset = element.rowOffset ?? 0;
  // If even an empty page is too small for a row, the table isn't split, but cut off at the page's edge.
  if (!(header + row <= band.bottomMm - band.topMm)) return [{ onPage: 0, yMm: top, rowOffset }];

  for (let onPage = 0, yMm = top; ; onPage += 1, yMm = band.topMm) {
    const availableMm = band.bottomMm - yMm + TOLERANCE_MM;
    let next = rowOffset;
    let hMm = header;
    for (const item of items.slice(rowOffset)) {
      const height = itemRowHeightMm(element, item);
      // A row that is higher than a page gets one of its own.
      if (hMm + height > availableMm && (next > rowOffset || yMm > band.topMm)) break;
      hMm += height;
      next += 1;
    }
    if (header > availableMm) continue;
    if (next >= items.length) return [...pieces, { onPage, yMm, rowOffset }];
    if (next === rowOffset) continue;
    pieces.push({ onPage, yMm, rowOffset, rowLimit: next - rowOffset, hMm });
    rowOffset = next;
  }
}

/** The pages of a layout, each with its context: its number and the number of pages. */
export function layoutPages(layout: PrintLayout, context: PrintContext) {
  const pages = paginateLayout(layout, context);
  return pages.map((page, index) => ({
    layout: page,
    context: { ...context, pageIndex: index + 1, pageCount: pages.length },
  }));
}
