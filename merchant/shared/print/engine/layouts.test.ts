import { expect, test } from 'vitest';
import type { PrintElement, PrintLayout } from '../../../api/print/printLayout';
import { alignElements, applyZOrder, distributeElements } from './arrange';
import { createInitialLayout } from './createInitialLayout';
import { defaultPageSetup } from './defaultLayout';
import { PRINT_LAYOUT_PRESETS } from './layoutPresets';
import { normalizeLayout } from './normalizeLayout';
import { paginateLayout } from './paginateLayout';
import { PAPER_SIZES } from './paper';
import { preflightLayout } from './preflightLayout';
import { SAMPLE_PREVIEW_CONTEXT } from './sampleOrder';

const box = (id: string, changes: Partial<PrintElement> = {}): PrintElement => ({
  id,
  kind: 'box',
  xMm: 20,
  yMm: 20,
  wMm: 10,
  hMm: 10,
  z: 0,
  ...changes,
});

test('creates the page setup for standard and custom paper sizes', () => {
  expect(defaultPageSetup('invoice', 'pos_58mm')).toMatchObject({ widthMm: 58, heightMm: 100, dpi: 200 });
  expect(defaultPageSetup('invoice', 'unheard-of')).toMatchObject({ sizeKey: 'custom', widthMm: 210 });
  expect(defaultPageSetup('sticker', 'custom', { widthMm: 60, heightMm: 40, dpi: 203 })).toMatchObject({
    sizeKey: 'custom',
    widthMm: 60,
    dpi: 203,
    singlePage: true,
    marginTopMm: 3,
  });
});

test.each([undefined, null, 7, 'text', {}, []])(
  'an invalid stored design (%j) is replaced by the default',
  (stored) => {
    const { page, elements } = normalizeLayout(stored, 'sticker', 'custom');
    expect([page.widthMm, elements.length]).toEqual([100, 8]);
  },
);

test('adds missing values to a stored design without modifying it', () => {
  const page = normalizeLayout({ page: { marginTopMm: 20 } }, 'invoice', 'a5');
  expect(page).toMatchObject({ elements: [], page: { widthMm: 148, marginTopMm: 20, marginLeftMm: 10 } });

  const stored = Object.freeze({
    version: 2,
    elements: Object.freeze([{ id: 'a' }, null, 3, { id: 'b', z: 0 }, { id: 'c' }]),
  });
  const { version, elements } = normalizeLayout(stored, 'invoice', 'a4');
  expect([version, ...elements.map(({ id, z }) => `${id}${z}`)]).toEqual([1, 'a0', 'b0', 'c2']);
});

test.each([
  ['invoice', {}, 60, '#10 Item30 Qty30 Unit15 Amount15'],
  ['invoice', {}, 45, '#10 Item20 Qty30 Unit15 Amount15'],
  ['invoice', {}, 40, '#10 Item40 Qty30 Unit15 Amount15'],
  ['invoice', { docKind: 'packing_slip' }, 60, '#10 Item60 Qty30'],
  ['invoice', { singlePage: true }, 60, '#10 Item60 Qty30'],
  ['sticker', { singlePage: false, docKind: 'invoice' }, 60, '#10 Item60 Qty30'],
])('sets the item table columns of an %s with %j', (category, page, widthPct, expected) => {
  const columns = [
    { binding: 'items.index', label: '#', widthPct: 10 },
    { binding: 'items.name', label: 'Item', widthPct },
    { binding: 'items.qty', label: 'Qty', widthPct: 30 },
  ];
  const stored = { page, elements: [{ id: 't', kind: 'table', columns }] };
  const [table] = normalizeLayout(stored, category, 'a4').elements;
  expect(table?.columns?.map((column) => column.label + column.widthPct).join(' ')).toBe(expected);
});

test('preset layouts number their elements in sequence, and normalizing does not change them', () => {
  const ids = PRINT_LAYOUT_PRESETS.flatMap(({ layout }) => layout.elements.map(({ id, z }) => `${id} ${z}`));
  expect(ids).toEqual(Array.from({ length: 51 }, (_, index) => `g${index + 1} ${index + 1}`));
  for (const { layout, category, sizeKey } of PRINT_LAYOUT_PRESETS) {
    expect(normalizeLayout(layout, category, sizeKey)).toEqual(layout);
  }
});

const codesOf = (layout: PrintLayout) =>
  preflightLayout(layout).map(({ elementId, code }) => `${elementId} ${code}`);

test.each([
  ['an element over the page edge', { xMm: 205 }, ['a out_of_page']],
  ['an element barely outside the margins', { xMm: 11.995 }, []],
  ['an element outside the margins', { xMm: 11.98 }, ['a out_of_printable_area']],
  [
    'an unknown placeholder, twice',
    { kind: 'text', text: '{x.y} {x.y}' },
    ['a unknown_binding', 'a unknown_binding'],
  ],
  ['a field without a binding', { kind: 'field', text: ' ' }, ['a missing_binding', 'a empty_text']],
  ['a hidden field without a binding', { kind: 'field', text: ' ', hidden: true }, ['a missing_binding']],
  ['a QR code without a binding', { kind: 'qr' }, ['a missing_binding']],
  ['a narrow barcode', { kind: 'barcode', binding: 'order.invoice_no', wMm: 30 }, ['a barcode_too_narrow']],
  ['a wide barcode', { kind: 'barcode', binding: 'order.invoice_no', wMm: 41 }, []],
  ['an image without a source', { kind: 'image' }, ['a missing_image']],
  ['a bound logo', { kind: 'logo', binding: 'company.logo' }, []],
  ['an external image', { kind: 'image', src: 'https://shop.example/a.png' }, ['a remote_image']],
  ['a table without columns', { kind: 'table' }, ['a empty_table_columns']],
  [
    'invalid conditions',
    { showWhen: 'order.note ~ x', contentWhen: 'a.b = 1' },
    Array(2).fill('a unknown_binding'),
  ],
  ['a font without Bengali', { style: { fontFamily: 'Arial' } }, ['a font_unsafe']],
  ['a font with Bengali', { style: { fontFamily: 'Hind Siliguri' } }, []],
] as [string, Partial<PrintElement>, string[]][])('checks a layout with %s', (_, element, codes) => {
  const page = defaultPageSetup('invoice', 'a4');
  expect(codesOf({ version: 1, page, elements: [box('a', element)] })).toEqual(codes);
});

test('reports the known problems of the preset labels', () => {
  const codes = Object.fromEntries(PRINT_LAYOUT_PRESETS.map(({ key, layout }) => [key, codesOf(layout)]));
  expect(codes).toMatchObject({
    courier_label: ['g17 out_of_printable_area', 'g18 out_of_printable_area', 'null multi_page_overflow'],
    customer_label: ['g50 out_of_printable_area'],
  });
});

test('aligning, distributing and reordering change only selected elements that are not locked', () => {
  const three = [box('a', { xMm: 0 }), box('b', { xMm: 50, wMm: 20 }), box('c', { xMm: 90, locked: true })];
  const all = new Set(['a', 'b', 'c']);
  const left = (elements: PrintElement[]) => elements.map(({ xMm }) => xMm);
  expect(left(alignElements(three, all, 'right'))).toEqual([90, 80, 90]);
  expect(left(alignElements(three, all, 'centerX'))).toEqual([45, 40, 90]);
  expect(alignElements(three, new Set(['a']), 'right')).toBe(three);
  expect(distributeElements(three, all, 'h')).toBe(three);
  const free = three.map((element) => ({ ...element, locked: false }));
  expect(left(distributeElements(free, all, 'h'))).toEqual([0, 40, 90]);

  const stacked = free.map((element, z) => ({ ...element, z }));
  const order = (operation: Parameters<typeof applyZOrder>[2]) =>
    applyZOrder(stacked, new Set(['a', 'b']), operation).map(({ z }) => z);
  expect([order('front'), order('back'), order('forward'), order('backward')]).toEqual([
    [3, 3, 2],
    [-1, -1, 2],
    [1, 2, 2],
    [-1, 0, 2],
  ]);
});

test('a new template starts with a valid one-page design on every paper size', () => {
  const context = { ...SAMPLE_PREVIEW_CONTEXT, pageIndex: 0 };
  const drafts = PAPER_SIZES.map(({ category, key }) => createInitialLayout(category, key));
  for (const layout of [...drafts, createInitialLayout('sticker', 'custom', { widthMm: 40, heightMm: 30 })]) {
    expect([layout.page.sizeKey, codesOf(layout), paginateLayout(layout, context).length]).toEqual([
      layout.page.sizeKey,
      [],
      1,
    ]);
  }
});
