import type { PrintLayout, PrintPageSetup } from '../../../../api/print/printLayout';
import { type Area, boxOf } from '../../../../shared/print/engine/geometry';
import { orientedPageSize, snapToGrid } from '../../../../shared/print/engine/paper';
import type { Boxes } from './operations';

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
  origins: Boxes;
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
  const held = new Set(selection.includes(primaryId) ? selection : [primaryId]);
  const groups = new Set(elements.filter(({ id }) => held.has(id)).flatMap(({ groupId }) => groupId ?? []));
  const origins = elements
    .filter(({ id, groupId, locked }) => !locked && (held.has(id) || (groupId && groups.has(groupId))))
    .map((element) => [element.id, boxOf(element)] as const);
  return { primaryId, origins: new Map(origins), handle };
}

/** Positions of the elements after the pointer has moved by this distance. */
export function draggedBoxes(gesture: Gesture, page: PrintPageSetup, dxMm: number, dyMm: number): Boxes {
  const from = gesture.origins.get(gesture.primaryId);
  if (!from) return new Map();
  const { handle } = gesture;
  return handle
    ? new Map([[gesture.primaryId, resized(from, handle, page, dxMm, dyMm)]])
    : moved(gesture.origins, from, page, dxMm, dyMm);
}

/** The dragged element snaps to the grid. The others keep their distance, and all stop at the first edge. */
function moved(origins: Boxes, from: Area, page: PrintPageSetup, dxMm: number, dyMm: number): Boxes {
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

const SMALLEST_MM = 1;

function resized(from: Area, { dx, dy }: ResizeHandle, page: PrintPageSetup, dxMm: number, dyMm: number) {
  const { wMm, hMm } = orientedPageSize(page);
  const [xMm, width] = pulled(from.xMm, from.wMm, dx, dxMm, wMm, page);
  const [yMm, height] = pulled(from.yMm, from.hMm, dy, dyMm, hMm, page);
  return { xMm, yMm, wMm: width, hMm: height };
}

/** Resizes along one axis: the dragged edge moves, and the opposite one stays. */
function pulled(
  start: number,
  size: number,
  way: -1 | 0 | 1,
  by: number,
  limit: number,
  page: PrintPageSetup,
): [start: number, size: number] {
  if (way === 0) return [start, size];
  const snap = (value: number) => snapToGrid(value, page.gridMm, page.snapToGrid);
  const end = start + size;
  if (way === 1) return [start, Math.max(SMALLEST_MM, Math.min(snap(size + by), limit - start))];
  const next = Math.max(0, Math.min(snap(start + by), end - SMALLEST_MM));
  return [next, end - next];
}
