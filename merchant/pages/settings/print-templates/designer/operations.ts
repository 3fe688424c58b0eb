import type {
  PrintElement,
  PrintElementStyle,
  PrintLayout,
  PrintPageSetup,
} from '../../../../api/print/printLayout';
import { newElementId } from '../../../../shared/print/engine/defaultLayout';
import { type Area, boxOf, printableArea } from '../../../../shared/print/engine/geometry';
import { orientedPageSize } from '../../../../shared/print/engine/paper';

/** Pure functions that change a layout. Unchanged parts keep their identity. */

/** `undefined` removes the key. */
export type Changes<Value> = { [Key in keyof Value]?: Value[Key] | undefined };

export function applyChanges<Value extends object>(value: Value, changes: Changes<Value>): Value {
  const entries = Object.entries({ ...value, ...changes }).filter(([, one]) => one !== undefined);
  return Object.fromEntries(entries) as Value;
}

export const updatePage = (layout: PrintLayout, changes: Changes<PrintPageSetup>): PrintLayout => ({
  ...layout,
  page: applyChanges(layout.page, changes),
});

function mapElements(
  layout: PrintLayout,
  ids: ReadonlySet<string>,
  change: (element: PrintElement) => PrintElement,
): PrintLayout {
  if (!layout.elements.some(({ id }) => ids.has(id))) return layout;
  return {
    ...layout,
    elements: layout.elements.map((element) => (ids.has(element.id) ? change(element) : element)),
  };
}

/** By id, so that an image that finishes loading late doesn't restore an old version of its element. */
export const updateElement = (layout: PrintLayout, id: string, changes: Changes<PrintElement>): PrintLayout =>
  mapElements(layout, new Set([id]), (element) => applyChanges(element, changes));

export const updateStyle = (
  layout: PrintLayout,
  id: string,
  changes: Changes<PrintElementStyle>,
): PrintLayout =>
  mapElements(layout, new Set([id]), (element) => ({
    ...element,
    style: applyChanges<PrintElementStyle>(element.style ?? {}, changes),
  }));

export const nextZ = ({ elements }: PrintLayout): number =>
  elements.length === 0 ? 0 : Math.max(...elements.map(({ z }) => z)) + 1;

export const appendElements = (layout: PrintLayout, added: readonly PrintElement[]): PrintLayout =>
  added.length === 0 ? layout : { ...layout, elements: [...layout.elements, ...added] };

export const removeElements = (layout: PrintLayout, ids: ReadonlySet<string>): PrintLayout =>
  layout.elements.some(({ id }) => ids.has(id))
    ? { ...layout, elements: layout.elements.filter(({ id }) => !ids.has(id)) }
    : layout;

/** Copies are slightly offset, on top of all elements, and belong to no group. */
export function copiesOf(layout: PrintLayout, ids: ReadonlySet<string>): PrintElement[] {
  const first = nextZ(layout);
  return layout.elements
    .filter(({ id }) => ids.has(id))
    .map((element, index) =>
      applyChanges(element, {
        id: newElementId(),
        groupId: undefined,
        xMm: element.xMm + 3,
        yMm: element.yMm + 3,
        z: first + index,
      }),
    );
}

/** A field of the order, at the default position for new elements. */
export function newFieldElement(layout: PrintLayout, key: string): PrintElement {
  const area = printableArea(layout.page);
  return {
    id: newElementId(),
    kind: 'field',
    xMm: area.xMm + 4,
    yMm: area.yMm + 4,
    wMm: Math.min(50, area.wMm - 8),
    hMm: 6,
    z: nextZ(layout),
    text: `{${key}}`,
    style: { fontSizePt: 10 },
  };
}

export type ElementBoxes = ReadonlyMap<string, Area>;

export function moveElements(layout: PrintLayout, boxes: ElementBoxes): PrintLayout {
  const moved = layout.elements.filter((element) => {
    const box = boxes.get(element.id);
    const { xMm, yMm, wMm, hMm } = boxOf(element);
    return box && (box.xMm !== xMm || box.yMm !== yMm || box.wMm !== wMm || box.hMm !== hMm);
  });
  return mapElements(layout, new Set(moved.map(({ id }) => id)), (element) => ({
    ...element,
    ...boxes.get(element.id),
  }));
}

/** Moves elements by one step of an arrow key. They can't leave the page, and locked ones don't move. */
export function nudgeElements(
  layout: PrintLayout,
  ids: ReadonlySet<string>,
  [right, down]: readonly [number, number],
  isLargeStep: boolean,
): PrintLayout {
  const { gridMm, snapToGrid } = layout.page;
  const step = isLargeStep ? 5 : snapToGrid && gridMm > 0 ? gridMm : 1;
  const page = orientedPageSize(layout.page);
  const boxes = layout.elements
    .filter(({ id, locked }) => ids.has(id) && !locked)
    .map((element): [string, Area] => {
      const { xMm, yMm, wMm, hMm } = boxOf(element);
      const x = right ? Math.max(0, Math.min(xMm + right * step, page.wMm - wMm)) : xMm;
      const y = down ? Math.max(0, Math.min(yMm + down * step, page.hMm - hMm)) : yMm;
      return [element.id, { xMm: x, yMm: y, wMm, hMm }];
    });
  return moveElements(layout, new Map(boxes));
}

export function groupElements(layout: PrintLayout, ids: ReadonlySet<string>): PrintLayout {
  const groupId = newElementId();
  return mapElements(layout, ids, (element) => ({ ...element, groupId }));
}

export const ungroupElements = (layout: PrintLayout, ids: ReadonlySet<string>): PrintLayout =>
  mapElements(layout, ids, (element) => applyChanges(element, { groupId: undefined }));
