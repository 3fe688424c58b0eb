import { PDFiumLibrary } from '@hyzyla/pdfium';
import { test as base, expect, type Page } from '@playwright/test';
import react from '@vitejs/plugin-react';
import { build, type Rolldown } from 'vite';
import type { PrintPageSetup } from '../../../api/print/printLayout';
import { PRINT_BLOCKS } from '../../../api/print/printTemplates';
import { createInitialLayout } from '../engine/createInitialLayout';
import { PRINT_LAYOUT_PRESETS } from '../engine/layoutPresets';
import { fromMm, INVOICE_PAPER_SIZES, PAPER_SIZES, STICKER_PAPER_SIZES } from '../engine/paper';
import { SAMPLE_ORDER, SAMPLE_PREVIEW_CONTEXT } from '../engine/sampleOrder';
import type { PrintSettings, TemplateOverride } from '../engine/settings';
import type { PrintableOrdersProps } from '../PrintableOrders';
import { readCodes } from './readCodes';

/** Tests the printed result: each test prints to a PDF and checks its pages. */

type Files = Map<string, string | Uint8Array>;
/** The props that can be serialized for a page. */
type Sendable = Omit<PrintableOrdersProps, 'ref' | 'resolveOverride'>;
type Print = (props: Partial<Sendable>, settings?: Partial<PrintSettings>) => Promise<Sheet[]>;

const test = base.extend<{ print: Print }, { files: Files }>({
  files: [
    // biome-ignore lint/correctness/noEmptyPattern: Playwright reads the required fixtures from this pattern
    async ({}, use) => {
      const built = await build({
        configFile: false,
        logLevel: 'warn',
        plugins: [react()],
        build: { write: false, rollupOptions: { input: 'merchant/shared/print/printed/printTrial.tsx' } },
      });
      const { output } = built as Rolldown.RolldownOutput;
      await use(
        new Map(output.map((file) => [`/${file.fileName}`, file.type === 'chunk' ? file.code : file.source])),
      );
    },
    { scope: 'worker' },
  ],
  print: async ({ page, files }, use) => {
    await openPrintPage(page, files);
    await use(async (props, settings) => {
      const defaults = {
        orders: [SAMPLE_ORDER],
        settings: { ...SAMPLE_PREVIEW_CONTEXT.settings, ...settings },
      };
      await page.evaluate((all) => window.printOrders(all), { ...defaults, ...props });
      return readPdf(await page.pdf({ preferCSSPageSize: true }));
    });
  },
});

/** Opens the test page in the dark theme and with an open dialog, as in real use. */
async function openPrintPage(page: Page, files: Files) {
  const names = [...files.keys()];
  const styles = names.filter((name) => name.endsWith('.css'));
  const script = names.find((name) => name.includes('printTrial') && name.endsWith('.js'));
  await page.route('http://print.test/**', (route) => {
    const { pathname } = new URL(route.request().url());
    const file = files.get(pathname);
    if (file) {
      const contentType = pathname.endsWith('.js') ? 'text/javascript' : undefined;
      return route.fulfill({ body: Buffer.from(file), contentType });
    }
    return pathname === '/'
      ? route.fulfill({
          contentType: 'text/html',
          body: `<!doctype html><html data-brimvale-theme="dark" data-mantine-color-scheme="dark">
            ${styles.map((name) => `<link rel="stylesheet" href="${name}">`).join('')}
            <body style="overflow: hidden !important; margin-right: 15px !important"><h1>Orders</h1>
            <script type="module" src="${script}"></script></body></html>`,
        })
      : route.fulfill({ status: 404 });
  });
  await page.goto('http://print.test/');
  await page.evaluate(() => {
    window.print = () => {};
  });
}

interface Sheet {
  /** In millimetres, as "210x297". */
  size: string;
  text: string;
  /** The codes that a scanner reads on it. */
  codes: string[];
  /** Its colours, such as "#f3f4f6", with the number of pixels per thousand. */
  colours: Record<string, number>;
}

async function readPdf(file: Buffer): Promise<Sheet[]> {
  const pdfium = await PDFiumLibrary.init();
  const document = await pdfium.loadDocument(file);
  const sheets: Sheet[] = [];
  for (const page of document.pages()) {
    const text = page.getText().replace(/\s+/g, ' ');
    const { originalWidth, originalHeight } = page.getOriginalSize();
    const picture = await page.render({ scale: 3, render: 'bitmap' });
    sheets.push({
      size: [originalWidth, originalHeight].map((points) => Math.round((points / 72) * 25.4)).join('x'),
      text,
      codes: await readCodes(picture),
      colours: coloursOf(picture.data),
    });
  }
  document.destroy();
  pdfium.destroy();
  return sheets;
}

function coloursOf(points: Uint8Array): Record<string, number> {
  const counts = new Map<string, number>();
  for (let at = 0; at < points.length; at += 4) {
    const colour = `#${Buffer.from(points.subarray(at, at + 3)).toString('hex')}`;
    counts.set(colour, (counts.get(colour) ?? 0) + 1);
  }
  const share = ([colour, count]: [string, number]) => [colour, (count / points.length) * 4000] as const;
  return Object.fromEntries([...counts].map(share).filter(([, thousandth]) => thousandth > 0.5));
}

/** The maximum number of pixels by which printed content extends beyond its paper. */
const overhang = (page: Page, what: string) =>
  page.evaluate((selector) => {
    const sheets = [...document.querySelectorAll('html > :not(head, body) [class*=sheet]')];
    const ends = sheets.flatMap((sheet) => {
      const edge = sheet.getBoundingClientRect();
      return [...sheet.querySelectorAll(selector)].map((one) => {
        const { right, bottom } = one.getBoundingClientRect();
        return Math.max(right - edge.right, bottom - edge.bottom);
      });
    });
    return Math.max(...ends);
  }, what);

/** The texts that are partly cut off. */
const findCutTexts = (page: Page) =>
  page.evaluate(() => {
    const isCut = (text: Node) => {
      let box = text.parentElement;
      while (box && getComputedStyle(box).overflowY !== 'hidden') box = box.parentElement;
      const edge = box?.getBoundingClientRect();
      const range = document.createRange();
      range.selectNodeContents(text);
      return [...range.getClientRects()].some(
        ({ right, bottom }) => edge && (right > edge.right + 2 || bottom > edge.bottom + 2),
      );
    };
    const sheets = [...document.querySelectorAll('html > :not(head, body) [class*=sheet]')];
    return sheets.flatMap((sheet) => {
      const texts = document.createTreeWalker(sheet, NodeFilter.SHOW_TEXT);
      const cut: (string | null)[] = [];
      while (texts.nextNode()) if (isCut(texts.currentNode)) cut.push(texts.currentNode.textContent);
      return cut;
    });
  });

const templateOf = (key: string, page: Partial<PrintPageSetup> = {}): TemplateOverride => {
  const preset = PRINT_LAYOUT_PRESETS.find((one) => one.key === key);
  if (!preset) throw new Error(`There is no layout ${key}`);
  const { layout, sizeKey } = preset;
  const designer = { ...layout, page: { ...layout.page, ...page } };
  return { sizeKey, style: { designer }, logoUrl: null, fieldSelection: {} };
};
const ordersOf = (count: number, itemCount = 2) =>
  Array.from({ length: count }, (_, index) => ({
    ...SAMPLE_ORDER,
    id: index + 1,
    invoice_no: `INV-${1001 + index}`,
    items: Array.from({ length: itemCount }, (_, id) => ({
      id,
      product_id: 1,
      variant_id: null,
      item_name: `মধু ${id + 1}`,
      qty: '1',
      unit_price: '10.00',
      line_total: '10.00',
    })),
  }));
const ONLY_INVOICE_NO = Object.fromEntries(PRINT_BLOCKS.map((block) => [block, block === 'invoiceNo']));
const blackOn = (sheet?: Sheet) => sheet?.colours['#000000'] ?? 0;
const sizesOf = (sheets: Sheet[]) => sheets.map(({ size }) => size);
/** Texts that are read from a PDF have spaces between shaped letters. */
const withoutSpaces = (text: string) => text.replaceAll(' ', '');

test.describe('the built-in documents', () => {
  for (const [documentType, sizes] of [
    ['invoice', ['210x297', '210x297']],
    ['sticker', ['100x70', '100x70']],
    ['both', ['210x297', '100x70', '210x297', '100x70']],
  ] as const) {
    test(`print as ${documentType}, each on paper of its own size`, async ({ print }) => {
      const sheets = await print({ orders: ordersOf(2) }, { documentType });
      expect(sizesOf(sheets)).toEqual(sizes);
      for (const { text, codes, colours } of sheets) {
        expect(withoutSpaces(text)).toContain('রোড৭,মিরপুর-১০,ঢাকা');
        expect(codes).toEqual([expect.stringMatching(/^QRCode INV-100[12]$/)]);
        expect(colours['#ffffff']).toBeGreaterThan(800);
      }
      // The background of the item table's header.
      if (documentType !== 'sticker') expect(sheets[0]?.colours).toHaveProperty('#f3f4f6');
    });
  }

  test('keep their paper size if the browser ignores the page name of the first sheet', async ({
    page,
    print,
  }) => {
    await print({}, { documentType: 'sticker' });
    await page.evaluate(() => {
      const sheet = document.querySelector<HTMLElement>('html > :not(head, body) [class*=sheet]');
      sheet?.style.removeProperty('page');
    });
    expect(sizesOf(await readPdf(await page.pdf({ preferCSSPageSize: true })))).toEqual(['100x70']);
  });

  test('fit on one sheet of every invoice paper size', async ({ page, print }) => {
    for (const { key, widthMm, heightMm } of INVOICE_PAPER_SIZES) {
      const invoiceOverride = {
        sizeKey: key,
        style: { marginMm: 3 },
        logoUrl: null,
        fieldSelection: ONLY_INVOICE_NO,
      };
      const size = `${Math.round(widthMm)}x${Math.round(heightMm)}`;
      expect(sizesOf(await print({ invoiceOverride }))).toEqual([size]);
      // Safari adds another sheet for a fraction of a pixel.
      const height = await page.locator('html > :not(head, body) [class*=sheet]').evaluate((one) => {
        return one.getBoundingClientRect().height;
      });
      expect(height, key).toBeLessThanOrEqual(Math.floor(fromMm(heightMm, 'px')));
    }
  });

  test('use as many sheets as the items need, without splitting a row', async ({ print }) => {
    const sheets = await print({ orders: ordersOf(1, 60) });
    expect(sheets.length).toBeGreaterThan(2);
    const text = withoutSpaces(sheets.map((sheet) => sheet.text).join(''));
    expect(text.match(/মধু\d+110\.00/g)).toHaveLength(60);
    expect(text).toContain('GrandTotal:1460.00');
  });

  test('keep their number of sheets when they are printed larger or smaller', async ({ print }) => {
    for (const scalePct of [85, 120]) {
      const sheets = await print({}, { documentType: 'both', scalePct });
      expect(sizesOf(sheets)).toEqual(['210x297', '100x70']);
      expect(sheets[0]?.text).toContain('Grand Total: 1460.00');
    }
  });

  test('fit every paper width, without shrinking the labels printed with them', async ({ page, print }) => {
    const [order] = ordersOf(1, 1);
    const item = { ...order?.items[0], id: 1, item_name: 'x'.repeat(80), line_total: '1234567.00' };
    const orders = [{ ...SAMPLE_ORDER, items: [item] }] as (typeof SAMPLE_ORDER)[];
    const stickerOverride = templateOf('courier_label');
    const [label] = await print({ stickerOverride }, { documentType: 'sticker' });
    for (const { key } of INVOICE_PAPER_SIZES) {
      for (const scalePct of [100, 130]) {
        const invoiceOverride = { sizeKey: key, style: {}, logoUrl: null, fieldSelection: {} };
        const sheets = await print(
          { orders, invoiceOverride, stickerOverride },
          { documentType: 'both', scalePct },
        );
        expect(await overhang(page, 'td, th, div'), `${key} at ${scalePct} %`).toBeLessThanOrEqual(1);
        if (scalePct === 100) expect(blackOn(sheets.at(-1))).toBeCloseTo(blackOn(label), 0);
      }
    }
  });

  test('show the complete phone number on every label size', async ({ page, print }) => {
    const orders = [{ ...SAMPLE_ORDER, ship_name: 'Mohammad Abdullah Al Mamun Chowdhury' }];
    for (const { key } of STICKER_PAPER_SIZES) {
      const stickerOverride = { sizeKey: key, style: {}, logoUrl: null, fieldSelection: {} };
      const [label] = await print({ orders, stickerOverride }, { documentType: 'sticker' });
      expect(label?.text, key).toContain(SAMPLE_ORDER.ship_phone);
      expect(await overhang(page, 'b'), key).toBeLessThan(0);
    }
  });
});

test.describe('designed documents', () => {
  test('keep all content when printed larger, as their paper grows with them', async ({ print }) => {
    const templates = {
      invoiceOverride: templateOf('classic_invoice'),
      stickerOverride: templateOf('courier_label'),
    };
    const normal = await print(templates, { documentType: 'both' });
    const large = await print(templates, { documentType: 'both', scalePct: 120 });
    expect(sizesOf(large)).toEqual(['252x356', '122x183']);
    expect(large.map(({ text, codes }) => [withoutSpaces(text), codes])).toEqual(
      normal.map(({ text, codes }) => [withoutSpaces(text), codes]),
    );
    expect(sizesOf(await print(templates, { scalePct: 80 }))).toEqual(['210x297']);
  });

  test('print barcodes and backgrounds, and continue on a second page', async ({ print }) => {
    const sheets = await print(
      {
        orders: ordersOf(1, 40),
        invoiceOverride: templateOf('classic_invoice'),
        stickerOverride: templateOf('product_sticker'),
        customFieldsByOrder: { 1: { product_name: 'সুন্দরবনের মধু', sku: 'HNY-5', price: 550 } },
      },
      { documentType: 'both' },
    );
    expect(sizesOf(sheets)).toEqual(['210x297', '210x297', '45x35']);
    expect(sheets[1]?.colours).toHaveProperty('#f3f4f6');
    expect(withoutSpaces(sheets[1]?.text ?? '')).toContain('40মধু40');
    expect(sheets[2]?.codes).toEqual(['Code128 HNY-5']);
    expect(withoutSpaces(sheets[2]?.text ?? '')).toContain('সুন্দরবনেরমধু');
  });

  test('keep every item within the page, however long its name is', async ({ page, print }) => {
    const [order] = ordersOf(1, 40);
    const item_name = `সুন্দরবনের খলিশা ফুলের মধু, in a glass jar with a wooden spoon ${'x'.repeat(50)}`;
    const orders = [{ ...SAMPLE_ORDER, items: order?.items.map((item) => ({ ...item, item_name })) }];
    for (const key of ['classic_invoice', 'thermal_receipt']) {
      await print({ orders, invoiceOverride: templateOf(key) });
      await expect(page.locator('html > :not(head, body) tbody tr')).toHaveCount(40);
      expect(await overhang(page, 'td')).toBeLessThanOrEqual(1);
    }
  });

  test('have scannable codes on the preset label and on new templates', async ({ print }) => {
    const orders = ordersOf(1);
    const draftOn = (sizeKey: string) => ({
      ...templateOf('courier_label'),
      style: { designer: createInitialLayout('sticker', sizeKey) },
    });
    const both = ['Code128 INV-1001', 'QRCode INV-1001'];
    for (const [stickerOverride, codes] of [
      [templateOf('courier_label'), both],
      [draftOn('custom'), both],
      [draftOn('45x35mm'), ['QRCode INV-1001']],
    ] as const) {
      const [label] = await print({ orders, stickerOverride }, { documentType: 'sticker' });
      expect(label?.codes).toEqual(codes);
    }
  });

  test('print several labels on each A4 sheet, before the invoices', async ({ print }) => {
    const sheet = { cols: 2, rows: 2, gapXMm: 4, gapYMm: 4, marginMm: 5 };
    const sheets = await print(
      { orders: ordersOf(5), stickerOverride: templateOf('customer_label', { sheet }) },
      { documentType: 'both' },
    );
    expect(sizesOf(sheets)).toEqual(Array(7).fill('210x297'));
    expect(sheets.slice(0, 2).map(({ codes }) => codes.length)).toEqual([4, 1]);
  });

  test('lose their colours but no text when printed in grayscale', async ({ print }) => {
    const template = templateOf('classic_invoice', { backgroundColor: '#ffd43b' });
    const [coloured] = await print({ invoiceOverride: template });
    const [grey] = await print({ invoiceOverride: template }, { grayscale: true });
    expect(coloured?.colours).toHaveProperty('#ffd43b');
    const isGrey = (colour: string) => /^#(..)\1\1$/.test(colour);
    expect(Object.keys(grey?.colours ?? {}).filter((colour) => !isGrey(colour))).toEqual([]);
    expect(grey?.text).toBe(coloured?.text);
  });
});

test('names, addresses and amounts are not cut off on any preset, new or built-in layout', async ({
  page,
  print,
}) => {
  await print({});
  const address =
    'House 22 (4th floor), Road 7, Block C, Section 10, beside the central mosque, Mirpur, Dhaka-1216';
  const bengali = `${'বাড়ি ২২, রোড ৭, ব্লক সি, '.repeat(5)}মিরপুর-১০, ঢাকা-১২১৬`;
  const builtIn = STICKER_PAPER_SIZES.map(({ key }) => ({ sizeKey: key, style: {}, logoUrl: null }));
  const templates = [
    ...PRINT_LAYOUT_PRESETS.map(({ key, category }) => ({ category, ...templateOf(key) })),
    ...PAPER_SIZES.map(({ key, category }) => ({
      category,
      ...templateOf('courier_label'),
      sizeKey: key,
      style: { designer: createInitialLayout(category, key) },
    })),
    ...builtIn.map((template) => ({ category: 'sticker' as const, ...template, fieldSelection: {} })),
  ];
  const receivers: [string, string, typeof SAMPLE_ORDER.items][] = [
    ['Tanvir Talukder', address, SAMPLE_ORDER.items],
    ['Mohammad Abdullah Al Mamun Chowdhury', address, []],
    ['মোহাম্মদ আব্দুল্লাহ আল মামুন চৌধুরী', bengali, []],
  ];
  for (const [name, ship_address, items] of receivers) {
    const order = { ...SAMPLE_ORDER, items, ship_name: name, customer_name: name, ship_address };
    for (const { category, ...template } of templates) {
      const props = {
        orders: [order],
        settings: { ...SAMPLE_PREVIEW_CONTEXT.settings, documentType: category },
        invoiceOverride: template,
        stickerOverride: template,
      };
      await page.evaluate((all) => window.printOrders(all), props);
      expect(await findCutTexts(page), `${name} on ${template.sizeKey}`).toEqual([]);
    }
  }
});

test('waits for a slow logo, and prints without a missing one', async ({ page, print }) => {
  const logo =
    '<svg xmlns="http://www.w3.org/2000/svg" width="60" height="60"><rect width="60" height="60" fill="#e64980"/></svg>';
  await page.route('**/media/slow.svg', async (route) => {
    await new Promise((resolve) => setTimeout(resolve, 1000));
    await route.fulfill({ contentType: 'image/svg+xml', body: logo });
  });
  const [slow] = await print({}, { logoUrl: '/media/slow.svg' });
  expect(slow?.colours).toHaveProperty('#e64980');
  const [missing] = await print({}, { logoUrl: '/media/missing.svg' });
  expect(missing?.text).toBe(slow?.text);
});

test('prepares two hundred orders for printing within ten seconds', async ({ page, print }) => {
  await print({});
  const props = {
    orders: ordersOf(200),
    settings: { ...SAMPLE_PREVIEW_CONTEXT.settings, documentType: 'both' as const },
    stickerOverride: templateOf('courier_label'),
  };
  // Takes about two seconds on an idle machine.
  expect(await page.evaluate((all) => window.printOrders(all), props)).toBeLessThan(10_000);
});
