import { readFile, writeFile } from 'node:fs/promises';
import { breakConnection } from '../../../e2e/breakConnection';
import { barcodeVideo } from '../../../e2e/cameraVideo';
import { expect, test } from '../../../e2e/fixtures';
import { findChromium } from '../../../scripts/chromium.mjs';
import { faults } from '../../../services/core/faults';
import { setStatus } from '../../../services/crm/orders/changes';
import { placeCustomerOrder } from '../../../services/crm/orders/ordering';
import { products } from '../../../services/crm/stock/products';
import { countStock } from '../../../services/crm/stock/stockChanges';
import { kits } from '../../../services/crm/stock/stockItems';
import { stockBook } from '../../../services/crm/stock/stockOrders';

const OWNER = 'rahima@honey.example';
const BARCODE = '8941100290224';
const STOCK_CALLS = '/crm/api/v1/inventory';

// Chromium uses the video as its camera.
test.use({
  launchOptions: {
    executablePath: findChromium() ?? '',
    args: [
      '--use-fake-ui-for-media-stream',
      '--use-fake-device-for-media-stream',
      `--use-file-for-fake-video-capture=${barcodeVideo(BARCODE)}`,
    ],
  },
});

test('stock history and valuation include a count, a transfer, an adjustment and a kit sale', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const combHoney = company.get(products).find(({ sku }) => sku === 'HNY-COM');
  if (!combHoney) throw new Error('There is no honeycomb');
  combHoney.barcode = BARCODE;
  const item = { product_id: combHoney.id, variant_id: 0 };
  const onHand = (warehouse: number) => stockBook(company).shelf(item, warehouse).on_hand;
  const faultList = platform.store.get(faults);
  // As on phones whose browser has a `BarcodeDetector`, but not the system services that it needs.
  await page.addInitScript(() =>
    Object.assign(window, {
      BarcodeDetector: class {
        detect = () => Promise.reject(new DOMException('Unavailable', 'NotSupportedError'));
      },
    }),
  );
  await enterCrm(OWNER, '/inventory');

  // Count over an unstable connection.
  await page.getByRole('button', { name: 'Scan', exact: true }).click();
  const scan = page.getByRole('dialog', { name: 'Scan an item' });
  await scan.getByRole('button', { name: 'Use camera' }).click();
  await expect(scan.getByText('HNY-COM — Honeycomb')).toBeVisible();
  await expect(scan.getByLabel('Barcode or SKU')).toHaveValue(BARCODE);
  const quantity = scan.getByLabel('Counted quantity');
  await expect(quantity).toBeFocused();
  await quantity.fill('109');
  faultList.add({ path: `${STOCK_CALLS}/adjust/`, cut: true });
  await scan.getByRole('button', { name: 'Save' }).click();
  await expect(scan.getByRole('alert')).toContainText('cannot be reached');
  await expect(quantity).toHaveValue('109');
  faultList.clear();
  await scan.getByRole('button', { name: 'Save' }).click();
  await expect(scan.getByText('Counted HNY-COM. Scan the next item.')).toBeVisible();
  await expect(scan.getByLabel('Barcode or SKU')).toBeFocused();
  expect(onHand(1)).toBe(109);
  await page.keyboard.press('Escape');

  // Transfer: too large a quantity is refused, and one with a lost response is booked only once.
  const row = page.getByRole('row', { name: /HNY-COM/ });
  await row.first().getByRole('button', { name: 'Transfer' }).click();
  const transfer = page.getByRole('dialog', { name: 'Transfer stock' });
  await transfer.getByLabel('To').click();
  await page.getByRole('option', { name: /UTT/ }).click();
  await transfer.getByLabel('Quantity').fill('500');
  await transfer.getByRole('button', { name: 'Transfer' }).click();
  await expect(transfer.getByRole('alert')).toHaveText(/^Only [\d.]+ available in MAIN\.$/);
  await transfer.getByLabel('Quantity').fill('40');
  await transfer.getByLabel('Note').fill('মঙ্গলবার');
  faultList.add({ path: `${STOCK_CALLS}/transfer/`, lost: true });
  await transfer.getByRole('button', { name: 'Transfer' }).click();
  await expect(transfer).toBeHidden();
  expect([onHand(1), onHand(2)]).toEqual([69, 40]);

  // Adjustment: two have gone bad.
  const adjust = page.getByRole('dialog', { name: 'Adjust stock count' });
  await page
    .getByRole('row', { name: /HNY-LIT/ })
    .first()
    .getByRole('button', { name: 'Adjust' })
    .click();
  await adjust.getByLabel('Counted quantity').fill('12');
  // The next dialog is opened while this one is still closing.
  await page.keyboard.press('Escape');
  await row.first().getByRole('button', { name: 'Adjust' }).click();
  await expect(adjust.getByLabel('Counted quantity')).toHaveValue('');
  await expect(adjust).toContainText('System says 69.00 on hand');
  await adjust.getByLabel('Counted quantity').fill('67');
  await adjust.getByLabel('Reason').click();
  await page.getByRole('option', { name: 'Lost / missing' }).click();
  // The list opens again, and must not cover the button.
  await adjust.getByLabel('Reason').fill('Damaged');
  await adjust.getByRole('button', { name: 'Save adjustment' }).click();
  await expect(adjust).toBeHidden();

  // A new kit holds three of them; two kits are sold and shipped.
  await page.getByRole('button', { name: 'Kits', exact: true }).click();
  await page.getByRole('button', { name: 'New kit' }).click();
  const kit = page.getByRole('dialog', { name: 'New kit' });
  const pick = async (place: number, text: string) => {
    await kit.getByRole('combobox', { name: 'Product' }).nth(place).fill(text);
    await page.getByRole('option', { name: new RegExp(text) }).click();
  };
  await pick(0, 'SED-FLX');
  await pick(1, 'HNY-COM');
  await kit.getByLabel('Quantity per kit').fill('3');
  await kit.getByRole('button', { name: 'Save kit' }).click();
  await expect(page.getByRole('row', { name: /SED-FLX.*3 × HNY-COM/ })).toBeVisible();
  const flaxSeeds = company.get(products).find(({ sku }) => sku === 'SED-FLX')?.id ?? 0;
  const buyer = { name: 'Nila', phone: '01711999888', address: 'Road 2, Dhaka' };
  const order = placeCustomerOrder(company, buyer, [{ product_id: flaxSeeds, qty: 2 }], { source: 'WEB' });
  setStatus(company, order, 'confirmed', { user: null, via: 'test' });
  setStatus(company, order, 'shipped', { user: null, via: 'test' });

  await page.getByRole('button', { name: 'History', exact: true }).click();
  await page.getByRole('combobox', { name: 'Product' }).fill('HNY-COM');
  await page.getByRole('option', { name: /HNY-COM/ }).click();
  const moves = page.getByRole('row');
  await expect(moves.nth(1)).toContainText(`order #${order.id}`);
  await expect(moves.nth(1)).toContainText(/Shipped out.*6\.00/);
  await expect(moves.nth(3)).toContainText(/Adjust −.*2\.00.*Damaged/);
  await expect(moves.nth(5)).toContainText(/Transfer out.*40\.00.*মঙ্গলবার/);

  await page.getByRole('button', { name: 'Valuation', exact: true }).click();
  const worth = page.getByRole('row', { name: /HNY-COM/ });
  await expect(worth.first()).toContainText(/MAIN.*61\.00.*589\.0000.*35929\.00/);
  await expect(worth.last()).toContainText(/UTT.*40\.00.*589\.0000.*23560\.00/);
});

test('a stock count changes only the warehouse whose quantity was shown', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const onHand = (product_id: number, variant_id: number) =>
    [1, 2].map((warehouse) => stockBook(company).shelf({ product_id, variant_id }, warehouse).on_hand);
  const [tracked, litchi] = [onHand(1, 1), onHand(2, 4)];
  await enterCrm(OWNER, '/inventory');
  const showroom = (code: RegExp) => page.getByRole('row', { name: code }).filter({ hasText: 'UTT' }).first();

  // Outside of the default warehouse only lots can be counted; other goods can only be transferred there.
  await showroom(/HNY-SUN-250G/)
    .getByRole('button', { name: 'Adjust' })
    .click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Lot to count' }).click();
  await page.getByRole('option').first().click();
  await dialog.getByLabel('Counted quantity').fill('3');
  await dialog.getByLabel('Reason').fill('Broken');
  await page.keyboard.press('Control+Enter');
  await expect(dialog).toBeHidden();
  expect(onHand(1, 1)).toEqual([tracked[0], 3]);
  await showroom(/HNY-LIT-500G/)
    .getByRole('button', { name: 'Adjust' })
    .click();
  await expect(dialog.getByRole('alert')).toContainText('Counts are saved for warehouse MAIN only.');
  await expect(dialog.getByLabel('Counted quantity')).toHaveCount(0);
  await dialog.getByRole('button', { name: 'Transfer stock' }).click();
  await expect(dialog).toContainText('From: UTT');
  await page.keyboard.press('Escape');

  // Barcode scanners type into the focused field.
  const scanner = async (code: string) => {
    await page.keyboard.type(code);
    await page.keyboard.press('Enter');
  };
  await page.getByRole('button', { name: 'Scan', exact: true }).click();
  await expect(dialog.getByLabel('Barcode or SKU')).toBeFocused();
  await scanner('0000');
  await expect(dialog.getByRole('alert')).toHaveText('No item has this code.');
  await scanner('HNY-LIT-500G');
  await expect(dialog).toContainText(`MAIN · On hand ${litchi[0]} `);
  const quantity = dialog.getByLabel('Counted quantity');
  await expect(quantity).toBeFocused();
  await page.keyboard.type('12', { delay: 120 });
  await scanner('HNY-COM');
  await expect(dialog.getByRole('status')).toHaveText('HNY-LIT-500G: 12 was not saved.');
  await expect(dialog).toContainText('HNY-COM — Honeycomb');
  await expect(quantity).toHaveValue('');
  expect(onHand(2, 4)).toEqual(litchi);

  // Enter submits typed numbers, too.
  await page.keyboard.type('64', { delay: 120 });
  await page.keyboard.press('Enter');
  await expect(dialog.getByRole('status')).toHaveText('Counted HNY-COM. Scan the next item.');
  expect(onHand(5, 0)[0]).toBe(64);

  // Numbers that are typed before the scanned item is shown are its quantity, not that of the previous item.
  const slow = { path: `${STOCK_CALLS}/lookup/`, delay: 800, times: 2 };
  platform.store.get(faults).add(slow);
  await scanner('HNY-COM');
  await page.keyboard.type('৬.');
  await expect(quantity).toBeFocused();
  await page.keyboard.type('5', { delay: 120 });
  await expect(quantity).toHaveValue('6.5');
  await scanner('SPC-TUR');
  await page.keyboard.type('33');
  await page.keyboard.press('Enter');
  await expect(dialog.getByRole('status')).toHaveText('HNY-COM: 6.5 was not saved.');
  await expect(quantity).toHaveValue('33');
  await page.keyboard.press('Enter');
  await expect(dialog.getByRole('status')).toHaveText('Counted SPC-TUR. Scan the next item.');
  expect([onHand(5, 0)[0], onHand(15, 0)[0]]).toEqual([64, 33]);

  // A code stays whole if the last count is saved while it is being scanned.
  await scanner('SPC-TUR');
  await expect(quantity).toBeFocused();
  platform.store.get(faults).add({ path: `${STOCK_CALLS}/adjust/`, delay: 500 });
  await page.keyboard.type('34', { delay: 120 });
  await page.keyboard.press('Enter');
  await page.keyboard.type('HNY-');
  await expect(dialog.getByRole('status')).toHaveText('Counted SPC-TUR. Scan the next item.');
  await scanner('COM');
  await expect(dialog).toContainText('HNY-COM — Honeycomb');

  // If a count fails after the next item is shown, the message names its item.
  const refusal = { delay: 800, status: 409, body: { detail: 'lot not found' } };
  platform.store.get(faults).add({ path: `${STOCK_CALLS}/adjust/`, ...refusal });
  await scanner('HNY-COM');
  await expect(quantity).toBeFocused();
  await page.keyboard.type('63', { delay: 120 });
  await page.keyboard.press('Enter');
  await scanner('OIL-COC');
  await expect(dialog).toContainText('OIL-COC');
  await expect(page.getByText('HNY-COM · 63: Lot not found.')).toBeVisible();

  // A refused count stays in the field, and the next code is typed after it.
  await scanner('HNY-SUN-250G');
  await expect(dialog).toContainText('HNY-SUN-250G');
  await expect(quantity).toBeFocused();
  await page.keyboard.type('30', { delay: 120 });
  await page.keyboard.press('Enter');
  await expect(dialog.getByRole('alert')).toHaveText('A lot number is required for this item.');
  await scanner('HNY-COM');
  await expect(dialog.getByRole('status')).toHaveText('HNY-SUN-250G: 30 was not saved.');
  await expect(dialog).toContainText('HNY-COM — Honeycomb');
});

test('a retried count keeps shipments made since, and an export lists no stock move twice', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const combHoney = company.get(products).find(({ sku }) => sku === 'HNY-COM')?.id ?? 0;
  const onHand = () => stockBook(company).shelf({ product_id: combHoney, variant_id: 0 }, 1).on_hand;
  const buyer = { name: 'Nila', phone: '01711999888', address: 'Road 2, Dhaka' };
  const ship = () => {
    const order = placeCustomerOrder(company, buyer, [{ product_id: combHoney, qty: 2 }], { source: 'WEB' });
    setStatus(company, order, 'shipped', { user: null, via: 'test' });
  };
  await enterCrm(OWNER, '/inventory');
  const count = async (press: () => Promise<void>, correct?: () => Promise<void>) => {
    const reconnect = await breakConnection(page, /\/inventory\//);
    await press();
    await expect(page.getByText('Brimvale cannot be reached.').last()).toBeVisible();
    await reconnect();
    ship();
    await correct?.();
    await press();
  };

  const dialog = page.getByRole('dialog');
  const counted = dialog.getByLabel('Counted quantity');
  const save = () => dialog.getByRole('button', { name: 'Save adjustment' }).click();
  for (const [correct, left] of [
    [undefined, 48],
    [() => counted.fill('45'), 45],
  ] as const) {
    await page
      .getByRole('row', { name: /HNY-COM/ })
      .first()
      .getByRole('button', { name: 'Adjust' })
      .click();
    await counted.fill('50');
    await dialog.getByLabel('Reason').fill('Year end');
    await count(save, correct);
    await expect(dialog).toBeHidden();
    expect(onHand()).toBe(left);
  }
  await page.getByRole('button', { name: 'Bulk count & transfer' }).click();
  await page.getByLabel('Reason for the count').fill('Once more');
  await page.getByLabel('Or paste lines').fill('HNY-COM,40');
  await count(() => page.getByRole('button', { name: 'Save', exact: true }).click());
  await expect(page.getByText('1 lines counted.')).toBeVisible();
  expect(onHand()).toBe(38);
  // A list that was never received isn't confused with a colleague's, which has other items but the same reason.
  await page.getByLabel('Or paste lines').fill('HNY-COM,30');
  const saveList = page.getByRole('button', { name: 'Save', exact: true });
  platform.store.get(faults).add({ path: `${STOCK_CALLS}/bulk-count/`, cut: true });
  await saveList.click();
  await expect(page.getByText('Brimvale cannot be reached.').last()).toBeVisible();
  const oil = company.get(products).find(({ sku }) => sku === 'OIL-COC')?.id ?? 0;
  countStock(company, stockBook(company), { product_id: oil, variant_id: 0 }, { counted: 7 }, 'Once more');
  platform.store.get(faults).clear();
  await saveList.click();
  await expect(page.getByText('1 lines counted.')).toBeVisible();
  expect(onHand()).toBe(30);

  await page.getByRole('button', { name: 'History', exact: true }).click();
  await page.getByRole('combobox', { name: 'Product' }).fill('HNY-COM');
  await page.getByRole('option', { name: /HNY-COM/ }).click();
  await expect(page.getByRole('row').nth(1)).toContainText('HNY-COM');
  const written = stockBook(company).moves.filter(({ product_id }) => product_id === combHoney).length;
  await page.route(/limit=200&offset=0$/, async (route) => {
    const response = await route.fetch();
    ship();
    await route.fulfill({ response });
  });
  const download = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Export CSV' }).click();
  const lines = (await readFile(await (await download).path(), 'utf8')).trim().split('\r\n');
  expect(lines).toHaveLength(1 + written);
});

test('warns before overwriting a kit that another user has changed', async ({ page, platform, enterCrm }) => {
  const part = platform.store.company(1).get(kits)[0]?.components[0];
  if (!part) throw new Error('There are no kits');
  await enterCrm(OWNER, '/inventory');
  await page.getByRole('button', { name: 'Kits', exact: true }).click();
  await page.getByRole('button', { name: 'Edit' }).first().click();
  const kit = page.getByRole('dialog');
  // The first quantity is focused and selected, so that typing replaces it.
  await expect(kit.getByLabel('Quantity per kit').first()).toBeFocused();
  await page.keyboard.type('5');
  part.qty = 4;
  const save = kit.getByRole('button', { name: 'Save kit' });
  await save.click();
  await expect(kit.getByRole('alert')).toHaveText(/^Somebody else has changed this meanwhile/);
  expect(part.qty).toBe(4);
  await save.click();
  await expect(kit).toBeHidden();
  expect(platform.store.company(1).get(kits)[0]?.components[0]?.qty).toBe(5);
});

test('2000 pasted lines can be checked and saved, and an error shows the line number', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const all = company.get(products);
  const [pattern] = all.filter(({ variants }) => variants.length === 0);
  if (!pattern) throw new Error('There is no product without variants');
  const codes = Array.from({ length: 2000 }, (_, index) => `JAR-${index + 1}`);
  all.push(...codes.map((sku, index) => ({ ...pattern, id: 5000 + index, sku })));
  await enterCrm(OWNER, '/inventory');
  await page.getByRole('button', { name: 'Bulk count & transfer' }).click();
  const lines = codes.map((sku) => `${sku},12`);
  // In one event, like a real paste: `fill` inserts line by line, which takes half a minute.
  const paste = (text: string[]) =>
    page.getByLabel('Or paste lines').evaluate(
      (field, pasted) => {
        Object.getOwnPropertyDescriptor(HTMLTextAreaElement.prototype, 'value')?.set?.call(field, pasted);
        field.dispatchEvent(new Event('input', { bubbles: true }));
      },
      ['sku,counted_qty', ...text].join('\n'),
    );
  await page.getByLabel('Reason for the count').fill('Month end');

  await paste(lines.with(1499, 'JAR-X,12'));
  // The list survives switching tabs and a reload.
  await page.getByRole('button', { name: 'Stock', exact: true }).click();
  await page.reload();
  await page.getByRole('button', { name: 'Bulk count & transfer' }).click();
  await page.getByRole('button', { name: 'Check and preview' }).click();
  await expect(page.getByRole('alert').filter({ hasText: '1 row(s) have problems.' })).toContainText(
    'Line 1501 (JAR-X): SKU not found.',
  );

  await paste(lines);
  await page.getByRole('button', { name: 'Check and preview' }).click();
  await expect(page.getByText('Preview - nothing saved yet')).toBeVisible();
  const written = stockBook(company).moves.length;
  const faultList = platform.store.get(faults);
  faultList.add({ path: `${STOCK_CALLS}/bulk-count/`, cut: true });
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(page.getByText('Brimvale cannot be reached.')).toBeVisible();
  await expect(page.getByLabel('Or paste lines')).toHaveValue(/JAR-2000,12$/);
  faultList.clear();
  faultList.add({ path: `${STOCK_CALLS}/bulk-count/`, lost: true });
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(page.getByText('2000 lines counted.')).toBeVisible();
  expect(stockBook(company).moves.length).toBe(written + 2000);

  // A list that is saved while another tab is open is cleared all the same.
  await paste(['JAR-1,11']);
  faultList.add({ path: `${STOCK_CALLS}/bulk-count/`, delay: 500 });
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await page.getByRole('button', { name: 'Stock', exact: true }).click();
  await page.getByRole('button', { name: 'Bulk count & transfer' }).click();
  await expect(page.getByLabel('Or paste lines')).toHaveValue('');
  expect(stockBook(company).moves.length).toBe(written + 2001);
});

test('a bulk transfer whose response was lost is not repeated by "Check and preview"', async ({
  page,
  platform,
  enterCrm,
}) => {
  const { moves } = stockBook(platform.store.company(1));
  const written = moves.length;
  await enterCrm(OWNER, '/inventory');
  await page.getByRole('button', { name: 'Bulk count & transfer' }).click();
  await page.getByText('Transfer', { exact: true }).click();
  await page.getByRole('combobox', { name: 'From warehouse' }).click();
  await page.getByRole('option', { name: /MAIN/ }).click();
  await page.getByRole('combobox', { name: 'To warehouse' }).click();
  await page.getByRole('option', { name: /UTT/ }).click();
  await page.getByLabel('Or paste lines').fill('sku,qty\nHNY-COM,3');
  const reconnect = await breakConnection(page, /\/inventory\/(moves|bulk-transfer)/);
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(page.getByText('Brimvale cannot be reached.')).toBeVisible();
  await reconnect();
  await page.getByRole('button', { name: 'Check and preview' }).click();
  await expect(page.getByText('1 lines transferred.')).toBeVisible();
  await expect(page.getByLabel('Or paste lines')).toHaveValue('');
  expect(moves).toHaveLength(written + 2);
});

test('opening stock is imported once if the page is reloaded during the request', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/inventory');
  const flaxSeeds = platform.store
    .company(1)
    .get(products)
    .find(({ sku }) => sku === 'SED-FLX');
  const onHand = () =>
    stockBook(platform.store.company(1)).shelf({ product_id: flaxSeeds?.id ?? 0, variant_id: 0 }, 1).on_hand;
  const before = onHand();
  const open = () => page.getByRole('button', { name: 'Add stock', exact: true }).click();
  const lines = page.getByLabel('Or paste lines');
  await open();
  const file = test.info().outputPath('stock.csv');
  // The same file again, corrected meanwhile.
  for (const content of ['SED-FLX,50,99', 'SED-FLX,4,99']) {
    await writeFile(file, content);
    const chooser = page.waitForEvent('filechooser');
    await page.getByLabel('CSV file').click();
    await (await chooser).setFiles(file);
    await expect(lines).toHaveValue(content);
  }
  const isUnchanged = await page.getByLabel('CSV file').evaluate((field) => {
    const dataTransfer = new DataTransfer();
    dataTransfer.items.add(new File(['SED-FLX,5,99'], 'stock.csv'));
    const drop = () => new DragEvent('drop', { dataTransfer, bubbles: true, cancelable: true });
    field.dispatchEvent(drop());
    return document.body.dispatchEvent(drop());
  });
  await expect(lines).toHaveValue('SED-FLX,5,99');
  // By default, browsers would open a dropped file in place of the page.
  expect(isUnchanged).toBe(false);
  platform.store.get(faults).add({ path: '/crm/api/v1/inventory/stock-import/', delay: 500 });
  const sent = page.waitForRequest(/stock-import/);
  await page.getByRole('button', { name: 'Import', exact: true }).click();
  await sent;
  await page.reload();
  await expect.poll(onHand).toBe(before + 5);
  await open();
  await expect(lines).toHaveValue('SED-FLX,5,99');
  await page.getByRole('button', { name: 'Import', exact: true }).click();
  await expect(lines).toHaveValue('');
  expect(onHand()).toBe(before + 5);
});

test('stock can be added by keyboard without waiting for slow responses', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const combHoney = company.get(products).find(({ sku }) => sku === 'HNY-COM');
  const onHand = () => stockBook(company).shelf({ product_id: combHoney?.id ?? 0, variant_id: 0 }, 1).on_hand;
  const before = onHand();
  await enterCrm(OWNER, '/inventory');
  const product = page.getByRole('combobox', { name: 'Product' });
  platform.store.get(faults).add({ path: `${STOCK_CALLS}/products/`, delay: 1000 });
  await product.fill('HNY-COM');
  await page.keyboard.press('Tab');
  await page.keyboard.type('2');
  await page.keyboard.press('Enter');
  await expect(page.getByText(/^COGS: 1178\.0000/)).toBeVisible();
  await expect(product).toHaveValue('HNY-COM · Honeycomb');
  await page.getByRole('button', { name: 'History', exact: true }).click();
  await page.getByRole('button', { name: 'Stock', exact: true }).click();
  await expect(product).toHaveValue('HNY-COM');

  await page.getByRole('button', { name: 'Add stock', exact: true }).click();
  await product.click();
  const book = async (quantity: string, key: string) => {
    await page.keyboard.type('HNY-COM');
    await page.keyboard.press('Tab');
    await page.keyboard.type(quantity);
    // The search for the product is still pending.
    await page.keyboard.press(key);
  };
  await book('5', 'Enter');
  await expect.poll(onHand).toBe(before + 5);
  await expect(product).toHaveValue('');
  await expect(product).toBeFocused();

  platform.store.get(faults).add({ path: `${STOCK_CALLS}/stock-in/`, delay: 1000 });
  const sent = page.waitForRequest(/stock-in/);
  await book('7', 'Control+Enter');
  await sent;
  // The same product and quantity again.
  await product.fill('HNY-COM');
  await page.keyboard.press('Tab');
  await page.keyboard.type('7');
  await expect.poll(onHand).toBe(before + 12);
  await expect(product).toHaveValue('HNY-COM · Honeycomb');
  const quantity = page.getByLabel('Qty');
  await expect(quantity).toHaveValue('7');

  // The response arrives between Tab and the first digit.
  platform.store.get(faults).add({ path: `${STOCK_CALLS}/stock-in/`, delay: 1000 });
  await page.keyboard.press('Enter');
  await product.fill('HNY-COM');
  await page.keyboard.press('Tab');
  await expect(quantity).toBeFocused();
  await expect(quantity).toHaveValue('1.0000');
  await page.keyboard.type('12');
  await expect(quantity).toHaveValue('12');

  // Typed without waiting: records that can't be booked are listed with their reason, and can be edited again.
  platform.store.get(faults).add({ path: `${STOCK_CALLS}/products/`, delay: 600 });
  await product.focus();
  for (const code of ['TEA-SRE-200G', 'TEA-SRE', 'HNY-SUN-250G', 'NO-SUCH', 'DAT-MED']) {
    for (const [text, key] of [
      [code, 'Tab'],
      ['7', 'Tab'],
      ['20', 'Tab'],
      ['blind', 'Enter'],
    ] as const) {
      await page.keyboard.type(text);
      await page.keyboard.press(key);
    }
  }
  const waiting = page.getByRole('list', { name: 'Not saved yet' }).getByRole('listitem');
  await expect(waiting.filter({ hasText: 'blind' })).toContainText([
    /TEA-SRE .*This product has variants/s,
    /HNY-SUN-250G .*A lot number is required/s,
    /NO-SUCH .*No item has this code/s,
  ]);
  const { moves } = stockBook(company);
  const booked = () =>
    moves
      .filter(({ note }) => note === 'blind')
      .map(({ product_id, variant_id }) => [product_id, variant_id]);
  const idsOf = (code: string) => {
    const one = company
      .get(products)
      .find(({ sku, variants }) => [sku, ...variants.map((variant) => variant.sku)].includes(code));
    return [one?.id, one?.variants.find(({ sku }) => sku === code)?.id ?? 0];
  };
  await expect.poll(booked).toEqual([idsOf('TEA-SRE-200G'), idsOf('DAT-MED')]);
  const edit = (code: string) =>
    waiting.filter({ hasText: code }).getByRole('button', { name: 'Edit' }).click();
  await edit('NO-SUCH');
  await expect(product).toHaveValue('NO-SUCH');
  await edit('HNY-SUN');
  await expect(product).toHaveValue(/^HNY-SUN-250G/);
  await expect(page.getByLabel('Lot / batch no.')).toBeFocused();
  await edit('TEA-SRE');
  await expect(product).toHaveValue(/^TEA-SRE /);
  await expect(page.getByRole('combobox', { name: 'Variant' })).toBeFocused();
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('ArrowDown');
  await page.keyboard.press('Enter');
  await page.keyboard.press('Control+Enter');
  await expect.poll(booked).toHaveLength(3);
});

test('users without the stock permission can view stock, but not change it', async ({ page, enterCrm }) => {
  await page.route('**/crm/api/v1/**', async (route) => {
    const answer = await route.fetch();
    const text = await answer.text();
    await route.fulfill({ response: answer, body: text.replaceAll('"feature.adjust_stock",', '') });
  });
  await enterCrm(OWNER, '/inventory');
  await expect(page.getByRole('row', { name: /HNY-COM/ }).first()).toBeVisible();
  await expect(page.getByRole('button', { name: 'Adjust' })).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Add stock' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Scan', exact: true }).click();
  const scan = page.getByRole('dialog', { name: 'Scan an item' });
  await scan.getByLabel('Barcode or SKU').fill(' HNY-SUN ');
  await page.keyboard.press('Enter');
  await scan.getByLabel('Variant').click();
  await page.getByRole('option', { name: /500G/ }).click();
  await expect(scan).toContainText('You can look items up, but changing stock needs the stock permission.');
  await expect(scan.getByRole('button', { name: 'Save' })).toHaveCount(0);
});

test('the error message of a failed row action does not move the rows', async ({
  page,
  platform,
  enterCrm,
}) => {
  page.on('dialog', (dialog) => dialog.accept());
  await enterCrm(OWNER, '/inventory');
  const tab = (name: string) => page.getByRole('button', { name, exact: true });
  const part = (name: string) => page.getByRole('main').locator('label', { hasText: name });
  const cases = [
    { way: [tab('Warehouses')], button: /^Make default$/ },
    { way: [tab('Kits')], button: /^Remove kit$/ },
    { way: [tab('Lots & expiry')], button: /^Turn off: / },
    { way: [tab('Purchasing'), part('Suppliers')], button: /^Deactivate$/ },
    { way: [part('Bills & payments')], button: /^Void$/ },
    { way: [part('Payments').last()], button: /^Void$/ },
  ];
  for (const { way, button } of cases) {
    for (const step of way) await step.click();
    const pressed = page.getByRole('main').getByRole('button', { name: button }).first();
    await pressed.scrollIntoViewIfNeeded();
    const buttonBox = await pressed.boundingBox();
    for (const method of ['POST', 'PUT', 'PATCH', 'DELETE'] as const) {
      platform.store
        .get(faults)
        .add({ path: '/crm/api/v1/', method, status: 409, body: { detail: 'Not now.' } });
    }
    await pressed.click();
    await expect(page.getByText('Not now.')).toBeInViewport({ ratio: 1 });
    expect(await pressed.boundingBox()).toEqual(buttonBox);
    platform.store.get(faults).clear();
  }
});
