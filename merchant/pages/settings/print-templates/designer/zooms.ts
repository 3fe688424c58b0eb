import type { PrintPageSetup } from '../../../../api/print/printLayout';
import { fromMm, orientedPageSize } from '../../../../shared/print/engine/paper';

export const ZOOMS = [0.5, 0.75, 1, 1.5, 2];

const DESK_MARGINS = 48;

/** The largest zoom, up to 100 %, at which the whole width of the page fits into the window. */
export function fittingZoom(page: PrintPageSetup): number {
  const width = fromMm(orientedPageSize(page).wMm, 'px');
  const availableWidth = window.innerWidth - DESK_MARGINS;
  return ZOOMS.findLast((zoom) => zoom <= 1 && width * zoom <= availableWidth) ?? 0.5;
}
