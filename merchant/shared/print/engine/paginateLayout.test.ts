import { expect, test } from 'vitest';
import type { PrintElement, PrintLayout, PrintPageSetup } from '../../../api/print/printLayout';
import { PRINT_LAYOUT_PRESETS } from './layoutPresets';
import { layoutPages, paginateLayout } from './paginateLayout';
import { SAMPLE_ORDER, SAMPLE_PREVIEW_CONTEXT } from './sampleOrder';

const classic = PRINT_LAYOUT_PRESETS[0]?.layout as PrintLayout;

const contextWith = (itemCount: number, pageIndex = 0) => ({
  ...SAMPLE_PREVIEW_CONTEXT,
  pageIndex,
  order: {
    ...SAMPLE_ORDER,
    items: Array.from({ length: itemCount }, (_, id) => ({
      id,
      product_id: 1,
      variant_id: null,
      item_name: 'Honey',
      product_image: '/media/1',
      qty: '1',
      unit_price: '1',
      line_total: '1',
    })),
  },
});

const layoutOf = (element: Partial<PrintElement>, page: Partial<PrintPageSetup> = {}): PrintLayout => ({
  version: 1,
  page: { ...classic.page, ...page },
  elements: [{ id: 'a', kind: 'text', xMm: 10, yMm: 10, wMm: 50, hMm: 10, z: 1, ...element }],
});

/** The content of each page, as "<top> <first row> <rows>" of its only element. */
const pagesOf = (layout: PrintLayout, itemCount = 2, pageIndex = 0) =>
  paginateLayout(layout, contextWith(itemCount, pageIndex)).map(({ elements }) =>
    elements.map(({ yMm, rowOffset = '', rowLimit = '' }) => `${yMm} ${rowOffset} ${rowLimit}`.trim()).join(),
  );

const table = { kind: 'table', yMm: 66, hMm: 165 } as const;

test.each([
  ['all its rows fit', table, 36, ['66 0']],
  ['some rows do not fit', table, 40, ['66 0 36', '0 36']],
  [
    'images take up space',
    { ...table, columns: [{ binding: 'items.image', label: '' }] },
    40,
    ['66 0 21', '0 21'],
  ],
  ['it has no header', { ...table, showHeader: false }, 37, ['66 0']],
  ['it starts too low on the page', { ...table, yMm: 290 }, 2, ['', '0 0']],
  ['it is set to repeat on every page', { ...table, repeatOnPages: true }, 40, ['66 0 36', '0 36']],
  ['a row is higher than the page', { ...table, style: { fontSizePt: 400 } }, 40, ['66 0']],
])('paginates an item table when %s', (_, element, itemCount, pages) => {
  expect(pagesOf(layoutOf(element), itemCount)).toEqual(pages);
});

test.each([
  ['cut by the page edge', { yMm: 290 }, {}, ['', '10']],
  ['higher than a page', { yMm: 290, hMm: 300 }, {}, ['290']],
  ['designed on the second page', { yMm: 307 }, {}, ['', '10']],
  ['in a single-page layout', { yMm: 290 }, { singlePage: true }, ['290']],
  ['in the footer', { zone: 'footer', hMm: 30 }, { singlePage: true }, ['259']],
  ['hidden', { hidden: true }, {}, ['']],
  ['whose condition is false', { showWhen: 'order.source = facebook' }, {}, ['']],
] as [string, Partial<PrintElement>, Partial<PrintPageSetup>, string[]][])(
  'paginates a layout with an element %s',
  (_, element, page, pages) => {
    expect(pagesOf(layoutOf(element, { marginTopMm: 10, ...page }))).toEqual(pages);
  },
);

test('repeats headers and footers on every page, and numbers the pages', () => {
  const pages = layoutPages(classic, contextWith(40));
  const head = ['g1 8', 'g2 8', 'g3 17', 'g7 259', 'g8 277'];
  const places = pages.map(({ layout }) =>
    layout.elements.filter(({ kind, zone }) => kind !== 'table' && zone).map(({ id, yMm }) => `${id} ${yMm}`),
  );
  expect(places).toEqual([head, head]);
  expect(pages.map(({ context }) => `${context.pageIndex}/${context.pageCount}`)).toEqual(['1/2', '2/2']);
});

test('a long item table does not overlap the repeated headers and footers', () => {
  const tables = paginateLayout(classic, contextWith(60)).flatMap(({ elements }) =>
    elements.filter(({ kind }) => kind === 'table'),
  );
  expect(tables).toHaveLength(2);
  for (const { yMm, hMm, rowLimit } of tables) {
    expect(yMm).toBeGreaterThanOrEqual(17);
    if (rowLimit) expect(yMm + hMm).toBeLessThanOrEqual(259);
  }
});

test('evaluates a condition on the page number before the layout is split into pages', () => {
  const first = layoutOf({ zone: 'header', showWhen: 'page.number = 1' });
  expect([pagesOf(first), pagesOf(first, 2, 1)]).toEqual([[''], ['10']]);
});

test('an element without a position or far off the page does not add thousands of pages', () => {
  expect(pagesOf(layoutOf({ yMm: undefined, hMm: undefined }))).toEqual(['0']);
  expect(pagesOf(layoutOf({ yMm: 1e9 })).length).toBeLessThan(102);
});
