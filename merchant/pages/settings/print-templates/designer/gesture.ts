import type { PrintLayout, PrintPageSetup } from '../../../../api/print/printLayout';
import { type Area, boxOf } from '../../../../shared/print/engine/geometry';
import { orientedPageSize, snapToGrid } from '../../../../shared/print/engine/paper';
import type { Boxes } from './operations';

/** What a pointer does to the elements it has taken hold of, in millimetres along the page's own axes. */

/** The eight handles of a selected element: where each pulls, and how it stands on the element's box. */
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
  /** Where everything stood when it was taken hold of. */
  origins: Boxes;
  /** Missing while the elements are moved. */
  handle?: ResizeHandle;
}

/** Takes hold of an element: with the others when it is one of the selected, and with everybody's groups. */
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

/** Where everything stands when the pointer has gone so far. */
export function draggedBoxes(gesture: Gesture, page: PrintPageSetup, dxMm: number, dyMm: number): Boxes {
  const from = gesture.origins.get(gesture.primaryId);
  if (!from) return new Map();
  const { handle } = gesture;
  return handle
    ? new Map([[gesture.primaryId, resized(from, handle, page, dxMm, dyMm)]])
    : moved(gesture.origins, from, page, dxMm, dyMm);
}

/** The pressed element snaps; the others keep their distance to it, and all stop where the first touches an edge. */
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

/** One axis: the edge that is pulled moves, the other one stays. */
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
