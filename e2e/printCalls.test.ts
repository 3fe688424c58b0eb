import { PDFiumLibrary } from '@hyzyla/pdfium';
import { type FetchQueryOptions, QueryClient } from '@tanstack/react-query';
import { afterAll, expect, test } from 'vitest';
import type { PrintTemplate } from '../merchant/api/print/printTemplates';
import { PRINT_LAYOUT_PRESETS } from '../merchant/shared/print/engine/layoutPresets';
import { faults } from '../services/core/faults';
import { startCrmApi } from './startCrmApi';

/** Runs the API functions for printing against the services. */

// Loaded before `window` is defined, or it would expect a browser.
const pdfium = await PDFiumLibrary.init();
afterAll(() => pdfium.destroy());
const platform = await startCrmApi();
const api = await import('../merchant/api/print/printTemplates');
const pdf = await import('../merchant/api/print/printPdf');

/** Fetches a query like a page, without a cache. */
const read = <Data>(query: { queryKey: readonly unknown[]; queryFn?: unknown }) =>
  new QueryClient().fetchQuery({ ...query, staleTime: 0 } as FetchQueryOptions<Data>);
const list = (category?: 'invoice' | 'sticker') =>
  read<PrintTemplate[]>(api.printTemplateQueries.list(category));

test('every ready-made layout can be saved, and one template at a time is the default', async () => {
  const { create, save, remove } = api.printTemplateChanges;
  for (const { category, sizeKey, name, layout } of PRINT_LAYOUT_PRESETS) {
    const template = {
      category,
      size_key: sizeKey,
      name,
      status: 'draft' as const,
      style: { designer: layout },
    };
    expect((await create.run(template)).answer.style.designer).toEqual(layout);
  }
  const stickers = await list('sticker');
  const last = stickers.at(-1)?.id ?? 0;
  await save.run({ id: last, opened: { is_default: false }, edited: { is_default: true } });
  expect((await list('sticker')).filter((one) => one.is_default).map(({ id }) => id)).toEqual([last]);
  await remove.run({ id: last });
  expect((await list()).some(({ id }) => id === last)).toBe(false);
});

test('the service’s PDF has a page of the template’s size for each order', async () => {
  const pagesOf = async (file: Blob) => {
    const document = await pdfium.loadDocument(new Uint8Array(await file.arrayBuffer()));
    return [...document.pages()].map((page) => {
      const { originalWidth, originalHeight } = page.getOriginalSize();
      const [width, height] = [originalWidth, originalHeight].map((side) => Math.round((side / 72) * 25.4));
      return `${width}x${height} ${/INV-\d+/.exec(page.getText())}`;
    });
  };
  expect(await pagesOf(await pdf.fetchTemplatePdfForOrder(1, 7, { scale: 85, grayscale: true }))).toEqual([
    '210x297 INV-000007',
  ]);
  expect(await pagesOf(await pdf.fetchTemplatePdfForOrders(4, [8, 9]))).toEqual([
    '102x152 INV-000008',
    '102x152 INV-000009',
  ]);
});

test('a failed PDF request shows the error message of the service, or a general one', async () => {
  await expect(pdf.fetchTemplatePdfForOrders(999, [1])).rejects.toThrow('Template not found');
  for (const fault of [{ status: 502 }, { html: true }]) {
    platform.store.get(faults).add({ path: '/crm/api/v1/print-templates/1/pdf/', ...fault });
    await expect(pdf.fetchTemplatePdfForOrder(1, 1)).rejects.toThrow('PDF render failed');
  }
});

test('reads the custom fields of orders, and none for an unknown order', async () => {
  const { readOrderCustomFields } = await import('../merchant/api/settings/customFields');
  const values = await readOrderCustomFields([3, 99_999_999]);
  expect(values).toEqual({
    3: expect.objectContaining({ sku: expect.any(String), gift_wrap: true }),
    99999999: {},
  });
});

test('orders loaded for printing have the fields that are only printed', async () => {
  const order = {
    confirm_rate: expect.any(Number),
    contact_address: expect.any(String),
    utm: expect.any(Object),
  };
  expect(await read(api.printOrdersQuery([1, 2]))).toMatchObject([order, order]);
});
