import { expect, test } from 'vitest';
import type { PrintElement, PrintPageSetup } from '../../../api/print/printLayout';
import { defaultPageSetup } from './defaultLayout';
import {
  autoFitFontSize,
  chunkIntoSheets,
  printableArea,
  sheetFitsA4,
  sheetLabelPositions,
  shrinkToFit,
  tableRowHeightMm,
} from './geometry';
import { fromMm, orientedPageSize, snapToGrid, toMm } from './paper';

const A4 = defaultPageSetup('invoice', 'a4');
const LABEL = defaultPageSetup('sticker', 'custom');

test.each([
  ['A4', {}, { xMm: 12, yMm: 12, wMm: 186, hMm: 273 }],
  ['a binding edge', { gutterMm: 5 }, { xMm: 17, yMm: 12, wMm: 181, hMm: 273 }],
  ['reserved bands', { headerSpacingMm: 20, footerSpacingMm: 10 }, { xMm: 12, yMm: 32, wMm: 186, hMm: 243 }],
  ['landscape', { orientation: 'landscape' }, { xMm: 12, yMm: 12, wMm: 273, hMm: 186 }],
  ['margins wider than the page', { marginLeftMm: 300 }, { xMm: 302, yMm: 12, wMm: 0, hMm: 273 }],
] as [string, Partial<PrintPageSetup>, object][])('the printable area of %s', (_, changes, area) => {
  expect(printableArea({ ...A4, ...changes })).toEqual(area);
});

test('converts units, snaps to the grid and keeps landscape paper', () => {
  expect([toMm(1, 'in'), toMm(96, 'px'), toMm(5, 'cm')]).toEqual([25.4, expect.closeTo(25.4, 9), 5]);
  expect(fromMm(25.4, 'px')).toBeCloseTo(96, 9);
  expect([snapToGrid(2.5, 1, true), snapToGrid(2.4, 0, true), snapToGrid(2.4, 1, false)]).toEqual([
    3, 2.4, 2.4,
  ]);
  // Paper that is stored in landscape format stays in landscape.
  expect(orientedPageSize(defaultPageSetup('invoice', 'a5_landscape'))).toEqual({ wMm: 210, hMm: 148 });
});

const field = (changes: Partial<PrintElement>): PrintElement => ({
  id: 'a',
  kind: 'field',
  xMm: 0,
  yMm: 0,
  wMm: 40,
  hMm: 10,
  z: 0,
  ...changes,
});

test.each([
  ['a text far too long for its box', 'x'.repeat(200), { autoFit: true }, 5],
  ['a slightly too long text', 'x'.repeat(60), { autoFit: true }, 7.559],
  ['a text that fits', 'x', { autoFit: true }, 10],
  ['a text without auto-fit', 'x'.repeat(200), {}, 10],
])('sets the font size of %s', (_, text, style, size) => {
  expect(autoFitFontSize(field({ style }), text)).toBeCloseTo(size, 3);
});

test('scales a label down to its printable area, but not below half its size', () => {
  const ending = (hMm: number) => shrinkToFit({ version: 1, page: LABEL, elements: [field({ hMm })] });
  expect([ending(66), ending(88), ending(200)]).toEqual([1, 0.75, 0.5]);
  expect(shrinkToFit({ version: 1, page: A4, elements: [field({ hMm: 500 })] })).toBe(1);
});

test('a row of an item table is 6.17 mm high', () => {
  expect(tableRowHeightMm({})).toBeCloseTo(6.16875, 9);
});

test('places several labels on an A4 sheet', () => {
  const sheet = { cols: 4, rows: 6, marginMm: 5, gapXMm: 4, gapYMm: 4 };
  const page = { ...LABEL, widthMm: 45, heightMm: 35, sheet };
  expect(sheetLabelPositions(page).at(-1)).toEqual({ xMm: 152, yMm: 200 });
  expect([sheetFitsA4(page), sheetFitsA4({ ...page, widthMm: 50 }), sheetFitsA4(LABEL)]).toEqual([
    true,
    false,
    false,
  ]);
  const orders = Array.from({ length: 25 }, (_, index) => index);
  expect(chunkIntoSheets(orders, { page }).map((group) => group.length)).toEqual([24, 1]);
  expect(chunkIntoSheets(orders, { page: LABEL })).toHaveLength(25);
});
