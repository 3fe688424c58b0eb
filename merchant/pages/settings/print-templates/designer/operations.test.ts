import { expect, test } from 'vitest';
import type { PrintElement, PrintLayout, PrintPageSetup } from '../../../../api/print/printLayout';
import { defaultPageSetup } from '../../../../shared/print/engine/defaultLayout';
import { PRINT_LAYOUT_PRESETS } from '../../../../shared/print/engine/layoutPresets';
import { orientedPageSize } from '../../../../shared/print/engine/paper';
import { courierLabelElements } from './courierLabel';
import { endDrag, markSaved, redo, startEditing, UNDO_LIMIT, undo, withLayout } from './editing';
import { draggedBoxes, RESIZE_HANDLES, startGesture } from './gesture';
import { orientationChange, sizeChange, watermarkChange } from './inspector/pageChanges';
import { newElementOfKind } from './newElement';
import {
  applyChanges,
  copiesOf,
  groupElements,
  moveElements,
  newFieldElement,
  nudgeElements,
} from './operations';

const box = (id: string, [xMm, yMm, wMm, hMm]: number[], more: Partial<PrintElement> = {}) =>
  ({ id, kind: 'box', z: 0, xMm, yMm, wMm, hMm, ...more }) as PrintElement;
const label = (elements: PrintElement[], page: Partial<PrintPageSetup> = {}): PrintLayout => ({
  version: 1,
  page: { ...defaultPageSetup('sticker', ''), ...page },
  elements,
});
const placesOf = ({ elements }: PrintLayout) => elements.map(({ xMm, yMm }) => [xMm, yMm]);

test('arrow keys move selected elements unless locked, and stop at the page edges', () => {
  // The page is 100 × 70 mm.
  const elements = [box('a', [0.5, 10, 10, 10]), box('b', [92, 10, 10, 10], { locked: true })];
  const ids = new Set(['a', 'b']);
  for (const { page, direction, isFar, expected } of [
    { page: {}, direction: [1, 0], isFar: false, expected: [1.5, 10] },
    { page: { gridMm: 2 }, direction: [0, 1], isFar: false, expected: [0.5, 12] },
    { page: { gridMm: 2, snapToGrid: false }, direction: [0, 1], isFar: false, expected: [0.5, 11] },
    { page: {}, direction: [0, -1], isFar: true, expected: [0.5, 5] },
    { page: {}, direction: [-1, 0], isFar: true, expected: [0, 10] },
  ] as const) {
    const moved = nudgeElements(label(elements, page), ids, direction, isFar);
    expect(placesOf(moved)).toEqual([expected, [92, 10]]);
  }
  const atEdge = label([box('a', [0, 10, 10, 10])]);
  expect(nudgeElements(atEdge, ids, [-1, 0], false), 'nothing to undo').toBe(atEdge);
});

test('dragging moves the pressed element, its group and the rest of the selection as one block', () => {
  const layout = label([
    box('a', [10.4, 10, 10, 10], { groupId: 'g' }),
    box('b', [30, 20, 10, 10], { groupId: 'g' }),
    box('c', [50, 30, 10, 10], { groupId: 'g', locked: true }),
    box('d', [70, 40, 10, 10]),
  ]);
  const drag = (selection: string[], by: [number, number], page = layout.page) =>
    Object.fromEntries(
      [...draggedBoxes(startGesture(layout, selection, 'a'), page, ...by)].map(([id, { xMm, yMm }]) => [
        id,
        [Number(xMm.toFixed(3)), yMm],
      ]),
    );
  // The dragged element snaps to the grid, and the others keep their distance to it.
  expect(drag([], [5, 1.2])).toEqual({ a: [15, 11], b: [34.6, 21] });
  expect(drag(['d'], [5, 0]), 'selected before, but not pressed').toEqual({ a: [15, 10], b: [34.6, 20] });
  expect(drag(['a', 'd'], [500, -500])).toEqual({ a: [30.4, 0], b: [50, 10], d: [90, 30] });
  const free = { ...layout.page, snapToGrid: false };
  expect(drag([], [0.25, 0], free)).toEqual({ a: [10.65, 10], b: [30.25, 20] });
});

test('a resize handle moves only its own edges', () => {
  const layout = label([box('a', [10.5, 10, 20, 10])]);
  const free = { ...layout.page, snapToGrid: false };
  for (const { handle, by, page = layout.page, to } of [
    { handle: 'e', by: [3.2, 9], to: [10.5, 10, 23, 10] },
    { handle: 'w', by: [3.2, 9], to: [14, 10, 16.5, 10] },
    { handle: 'w', by: [99, 0], page: free, to: [29.5, 10, 1, 10] },
    { handle: 'w', by: [-99, 0], to: [0, 10, 30.5, 10] },
    { handle: 'n', by: [0, -99], to: [10.5, 0, 20, 20] },
    { handle: 'se', by: [999, 999], to: [10.5, 10, 89.5, 60] },
    { handle: 'nw', by: [999, 999], page: free, to: [29.5, 19, 1, 1] },
  ] as const) {
    const pulled = RESIZE_HANDLES.find(({ key }) => key === handle);
    const { xMm, yMm, wMm, hMm } =
      draggedBoxes(startGesture(layout, ['a'], 'a', pulled), page, by[0], by[1]).get('a') ?? {};
    expect([xMm, yMm, wMm, hMm], `${handle} by ${by}`).toEqual(to);
  }
});

test('50 steps can be undone, a drag counts as one, and a new change clears redo', () => {
  const moveTo = (xMm: number) => label([box('a', [xMm, 0, 10, 10])]);
  const steps = Array.from({ length: UNDO_LIMIT + 1 }, (_, index) => moveTo(index + 1));
  const start = startEditing({
    id: 1,
    category: 'sticker',
    size_key: 'custom',
    logo_url: null,
    style: { designer: moveTo(0) },
  });
  const edited = steps.reduce(withLayout, start);
  const back = Array.from({ length: 99 }).reduce<typeof edited>(undo, edited);
  expect(back).toMatchObject({ layout: steps[0], past: [], isDirty: true });
  expect(redo(back).layout).toBe(steps[1]);
  expect(redo(withLayout(back, moveTo(5))).layout.elements[0]?.xMm).toBe(5);

  const boxes = new Map([['a', { xMm: 7, yMm: 0, wMm: 10, hMm: 10 }]]);
  const dropped = endDrag({ ...start, dragged: { boxes, isResized: false } });
  expect(dropped).toMatchObject({ past: [start.layout], dragged: null, isDirty: true });
  const unmoved = new Map([['a', { xMm: 0, yMm: 0, wMm: 10, hMm: 10 }]]);
  expect(endDrag({ ...start, dragged: { boxes: unmoved, isResized: false } })).toEqual(start);

  // Changes that are made while saving are unsaved.
  expect(markSaved(edited, edited).isDirty).toBe(false);
  expect(markSaved(withLayout(edited, moveTo(99)), edited).isDirty).toBe(true);
});

test('new elements are placed inside the margins and on top of the others', () => {
  const invoice = { ...label([box('a', [0, 0, 1, 1], { z: 7 })]), page: defaultPageSetup('invoice', 'a4') };
  expect(newElementOfKind('table', invoice)).toMatchObject({ xMm: 16, yMm: 16, wMm: 178, hMm: 40, z: 8 });
  expect(newFieldElement(invoice, 'custom.size')).toMatchObject({ wMm: 50, text: '{custom.size}', z: 8 });

  const group = groupElements(label([box('a', [0, 0, 9, 9]), box('b', [9, 9, 9, 9])]), new Set(['a', 'b']));
  expect(group.elements[0]?.groupId).toBe(group.elements[1]?.groupId);
  const copies = copiesOf(group, new Set(['b', 'a']));
  expect(copies.map(({ xMm, yMm, z }) => [xMm, yMm, z])).toEqual([
    [3, 3, 1],
    [12, 12, 2],
  ]);
  expect(copies.every((copy) => !('groupId' in copy))).toBe(true);
});

test('a courier label fits the width of its page', () => {
  for (const [widthMm, code] of [
    [78, [47.4, 14]],
    [38, [22.6, 10.5]],
  ] as const) {
    const { page } = label([], { widthMm, heightMm: 100 });
    const elements = courierLabelElements('RedX', { page });
    const qr = elements.find(({ kind }) => kind === 'qr');
    expect([qr?.xMm.toFixed(1), qr?.wMm.toFixed(1)]).toEqual(code.map((mm) => mm.toFixed(1)));
    const ends = elements.map(({ xMm, wMm }) => xMm + wMm);
    expect(Math.max(...ends)).toBeLessThanOrEqual(orientedPageSize(page).wMm);
  }
});

test('presets with a shipping address do not use the fields of the customer', () => {
  const layouts = PRINT_LAYOUT_PRESETS.map(({ layout }) => layout.elements);
  for (const elements of [courierLabelElements('RedX', label([])), ...layouts]) {
    const texts = elements.map(({ text }) => text).join('\n');
    if (/(shipping|courier)\.address/.test(texts)) expect(texts).not.toContain('{customer.');
  }
});

test('changing the page orientation, size or watermark updates the related fields', () => {
  const { page } = label([]);
  expect(orientationChange(page, 'landscape')).toEqual({ orientation: 'landscape' });
  expect(orientationChange(page, 'portrait')).toEqual({
    orientation: 'portrait',
    widthMm: 70,
    heightMm: 100,
  });
  expect(sizeChange('a5')).toEqual({ sizeKey: 'a5', widthMm: 148, heightMm: 210 });
  expect(sizeChange('custom')).toEqual({ sizeKey: 'custom' });

  const both = { text: 'PAID', src: '/media/logo.png', opacityPct: 30 };
  const { text: _, ...picture } = both;
  expect(watermarkChange(both, { text: '' })).toEqual({ watermark: picture });
  expect(watermarkChange(picture, { src: '' })).toEqual({ watermark: undefined });
  expect(applyChanges({ a: 1, b: 2 }, { b: undefined }), 'the key is gone').toStrictEqual({ a: 1 });
  const layout = label([]);
  expect(moveElements(layout, new Map())).toBe(layout);
});
