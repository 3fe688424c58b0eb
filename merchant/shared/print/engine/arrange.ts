import type { PrintElement } from '../../../api/print/printLayout';
import { boxOf } from './geometry';

/** The actions of the designer's toolbar for the selected elements. Locked ones don't move. */

type Ids = ReadonlySet<string>;

export type AlignMode = 'left' | 'right' | 'centerX' | 'top' | 'bottom' | 'middleY';

/** Aligns elements with the edges or the centre of the box around all of them. */
export function alignElements(elements: PrintElement[], selected: Ids, mode: AlignMode): PrintElement[] {
  const boxes = elements.filter(({ id }) => selected.has(id)).map(boxOf);
  if (boxes.length < 2) return elements;
  const left = Math.min(...boxes.map(({ xMm }) => xMm));
  const right = Math.max(...boxes.map(({ xMm, wMm }) => xMm + wMm));
  const top = Math.min(...boxes.map(({ yMm }) => yMm));
  const bottom = Math.max(...boxes.map(({ yMm, hMm }) => yMm + hMm));
  const placed = ({ wMm, hMm }: { wMm: number; hMm: number }): Partial<PrintElement> =>
    ({
      left: { xMm: left },
      right: { xMm: right - wMm },
      centerX: { xMm: (left + right - wMm) / 2 },
      top: { yMm: top },
      bottom: { yMm: bottom - hMm },
      middleY: { yMm: (top + bottom - hMm) / 2 },
    })[mode];
  return elements.map((element) =>
    selected.has(element.id) && !element.locked ? { ...element, ...placed(boxOf(element)) } : element,
  );
}

/** Makes the gaps between elements equal. The outermost two stay. */
export function distributeElements(elements: PrintElement[], selected: Ids, axis: 'h' | 'v'): PrintElement[] {
  const [start, size] = axis === 'h' ? (['xMm', 'wMm'] as const) : (['yMm', 'hMm'] as const);
  const moving = elements
    .filter(({ id, locked }) => selected.has(id) && !locked)
    .map((element) => ({ id: element.id, ...boxOf(element) }))
    .sort((one, other) => one[start] - other[start]);
  const [first, last] = [moving[0], moving.at(-1)];
  if (moving.length < 3 || !first || !last) return elements;

  const filled = moving.reduce((sum, box) => sum + box[size], 0);
  const gap = (last[start] + last[size] - first[start] - filled) / (moving.length - 1);
  const places = new Map<string, number>();
  let place = first[start];
  for (const box of moving) {
    places.set(box.id, place);
    place += box[size] + gap;
  }
  return elements.map((element) => {
    const next = places.get(element.id);
    return next === undefined ? element : { ...element, [start]: next };
  });
}

export type ZOperation = 'front' | 'back' | 'forward' | 'backward';

/** Several elements that are moved to the front together get the same `z`. */
export function applyZOrder(elements: PrintElement[], selected: Ids, operation: ZOperation): PrintElement[] {
  const all = elements.map(({ z }) => z);
  const moved = (z: number) =>
    ({
      front: Math.max(...all) + 1,
      back: Math.min(...all) - 1,
      forward: z + 1,
      backward: z - 1,
    })[operation];
  return elements.map((element) =>
    selected.has(element.id) ? { ...element, z: moved(element.z) } : element,
  );
}
