import type { PrintLayout, PrintPageSetup } from '../../../../api/print/printLayout';
import { type Area, boxOf } from '../../../../shared/print/engine/geometry';
import { orientedPageSize, snapToGrid } from '../../../../shared/print/engine/paper';
import type { ElementBoxes } from './operations';

/** Moving and resizing elements by pointer, in millimetres along the page's axes. */

/** The eight resize handles of a selected element, with their directions. */
export const RESIZE_HANDLES = [
  { key: 'nw', dx: -1, dy: -1 },
  { key: 'n', dx: 0, dy: -1 },
  { key: 'ne', dx: 1, dy: -1 },
  { key: 'e', dx: 1, dy: 0 },
  { key: 'se', dx: 1, dy: 1 },
  { key: 's', dx: 0, dy: 1 },
  { key: 'sw', dx: -1, dy: 1 },
  { key: 'w', dx: -1, dy: 0 },
] as const;
export type ResizeHandle = (typeof RESIZE_HANDLES)[number];

export interface Gesture {
  primaryId: string;
  /** Positions of the elements when the drag began. */
  origins: ElementBoxes;
  /** Undefined when moving. */
  handle?: ResizeHandle;
}

/** Starts dragging an element, with the selection if it is part of that, and with all of their groups. */
export function startGesture(
  { elements }: PrintLayout,
  selection: readonly string[],
  primaryId: string,
  handle?: ResizeHandle,
): Gesture {
  const draggedIds = new Set(selection.includes(primaryId) ? selection : [primaryId]);
  const groups = new Set(
    elements.filter(({ id }) => draggedIds.has(id)).flatMap(({ groupId }) => groupId ?? []),
  );
  const origins = elements
    .filter(({ id, groupId, locked }) => !locked && (draggedIds.has(id) || (groupId && groups.has(groupId))))
    .map((element) => [element.id, boxOf(element)] as const);
  return { primaryId, origins: new Map(origins), handle };
}

/** Positions of the elements after the pointer has moved by this distance. */
export function draggedBoxes(
  gesture: Gesture,
  page: PrintPageSetup,
  dxMm: number,
  dyMm: number,
): ElementBoxes {
  const from = gesture.origins.get(gesture.primaryId);
  if (!from) return new Map();
  const { handle } = gesture;
  return handle
    ? new Map([[gesture.primaryId, resizeBox(from, handle, page, dxMm, dyMm)]])
    : moveBoxes(gesture.origins, from, page, dxMm, dyMm);
}

/** The dragged element snaps to the grid. The others keep their distance, and all stop at the first edge. */
function moveBoxes(
  origins: ElementBoxes,
  from: Area,
  page: PrintPageSetup,
  dxMm: number,
  dyMm: number,
): ElementBoxes {
  const { wMm, hMm } = orientedPageSize(page);
  const snap = (value: number) => snapToGrid(value, page.gridMm, page.snapToGrid);
  const boxes = [...origins.values()];
  const right = Math.max(...boxes.map((box) => box.xMm + box.wMm));
  const bottom = Math.max(...boxes.map((box) => box.yMm + box.hMm));
  const left = Math.min(...boxes.map((box) => box.xMm));
  const top = Math.min(...boxes.map((box) => box.yMm));
  const shiftX = Math.max(-left, Math.min(snap(from.xMm + dxMm) - from.xMm, wMm - right));
  const shiftY = Math.max(-top, Math.min(snap(from.yMm + dyMm) - from.yMm, hMm - bottom));
  return new Map(
    [...origins].map(([id, box]) => [id, { ...box, xMm: box.xMm + shiftX, yMm: box.yMm + shiftY }]),
  );
}

const MIN_SIZE_MM = 1;

function resizeBox(from: Area, { dx, dy }: ResizeHandle, page: PrintPageSetup, dxMm: number, dyMm: number) {
  const { wMm, hMm } = orientedPageSize(page);
  const [xMm, width] = resizeAxis(from.xMm, from.wMm, dx, dxMm, wMm, page);
  const [yMm, height] = resizeAxis(from.yMm, from.hMm, dy, dyMm, hMm, page);
  return { xMm, yMm, wMm: width, hMm: height };
}

/** Resizes along one axis: the dragged edge moves, and the opposite one stays. */
function resizeAxis(
  start: number,
  size: number,
  direction: -1 | 0 | 1,
  distance: number,
  limit: number,
  page: PrintPageSetup,
): [start: number, size: number] {
  if (direction === 0) return [start, size];
  const snap = (value: number) => snapToGrid(value, page.gridMm, page.snapToGrid);
  const end = start + size;
  if (direction === 1) return [start, Math.max(MIN_SIZE_MM, Math.min(snap(size + distance), limit - start))];
  const next = Math.max(0, Math.min(snap(start + distance), end - MIN_SIZE_MM));
  return [next, end - next];
}
