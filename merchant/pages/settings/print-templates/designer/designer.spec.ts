import { readFile } from 'node:fs/promises';
import { PDFiumLibrary } from '@hyzyla/pdfium';
import type { Page } from '@playwright/test';
import { expect, test } from '../../../../../e2e/fixtures';
import { faults } from '../../../../../services/core/faults';
import { printTemplates } from '../../../../../services/crm/print/printTemplates';
import { readCodes } from '../../../../shared/print/printed/readCodes';

const OWNER = 'rahima@honey.example';
/** The company's default label, 101.6 × 152.4 mm. */
const LABEL = '/settings/print-templates/4/designer';
const TEMPLATE = '/crm/api/v1/print-templates/4/';

async function drag(page: Page, from: { x: number; y: number }, right: number, down: number) {
  await page.mouse.move(from.x, from.y);
  await page.mouse.down();
  await page.mouse.move(from.x + right / 2, from.y + down / 2);
  await page.mouse.move(from.x + right, from.y + down);
  await page.mouse.up();
}

async function readPdf(file: Buffer) {
  const pdfium = await PDFiumLibrary.init();
  const document = await pdfium.loadDocument(file);
  const page = document.getPage(0);
  const text = page.getText();
  const { originalWidth, originalHeight } = page.getOriginalSize();
  const codes = await readCodes(await page.render({ scale: 3, render: 'bitmap' }));
  const size = [originalWidth, originalHeight].map((points) => Math.round((points / 72) * 25.4));
  return { text, codes, size, pageCount: document.getPageCount() };
}

test('a label can be designed, saved after an error, previewed and printed', async ({
  page,
  platform,
  enterCrm,
}) => {
  await page.addInitScript(() => {
    window.print = () => document.body.setAttribute('data-printed', '');
  });
  await enterCrm(OWNER, LABEL);
  const save = page.getByRole('button', { name: 'Save', exact: true });
  await expect(save).toBeDisabled();

  // Moved by mouse, resized by a handle, and positioned exactly by keyboard.
  await page.getByRole('button', { name: 'Text', exact: true }).click();
  const text = page.locator('[data-element]').filter({ hasText: /^Text$/ });
  const x = page.getByLabel('X (mm)');
  const y = page.getByLabel('Y (mm)');
  await expect(x).toHaveValue('8');
  const start = await text.boundingBox();
  if (!start) throw new Error('The new text is not on the paper');
  const scale = start.width / 40;
  await drag(page, { x: start.x + 20, y: start.y + 10 }, 12 * scale, 122 * scale);
  await expect(x).toHaveValue('20');
  await expect(y).toHaveValue('130');
  await drag(page, { x: start.x + 52 * scale, y: start.y + 126 * scale }, 10.3 * scale, 0);
  await expect(page.getByLabel('W (mm)')).toHaveValue('50');
  await page.keyboard.press('Shift+ArrowRight');
  await page.keyboard.press('ArrowUp');
  await expect(x).toHaveValue('25');
  await expect(y).toHaveValue('129');
  // After a click, typing replaces the number, including its minus sign.
  for (const typed of ['-5', '25']) {
    await x.click();
    await page.keyboard.type(typed);
    await page.keyboard.press('Tab');
    await expect(x).toHaveValue(typed);
  }

  // Typed text appears on the page, and the page's keyboard shortcuts don't apply in the field.
  const content = page.getByRole('textbox', { name: 'Content' });
  await content.fill('Handle with care!');
  await content.press('Backspace');
  await expect(page.getByText('Handle with care', { exact: true }).first()).toBeVisible();

  // A failed save keeps all changes.
  platform.store.get(faults).add({ path: TEMPLATE, method: 'PATCH', status: 500 });
  await save.click();
  await expect(page.getByRole('alert').filter({ hasText: 'Something went wrong' })).toBeVisible();
  await expect(page.getByText('Unsaved changes')).toBeVisible();
  await save.click();
  await expect(page.getByText('Unsaved changes')).toBeHidden();
  await expect(page.getByRole('alert').filter({ hasText: 'Something went wrong' })).toBeHidden();

  // Undo still works after saving.
  await page.getByRole('button', { name: 'Undo' }).focus();
  await page.keyboard.press('Control+z');
  await expect(content).toHaveValue('Handle with care!');
  await page.keyboard.press('Control+Shift+Z');
  await expect(content).toHaveValue('Handle with care');

  await page.getByRole('button', { name: 'Preview' }).click();
  const preview = page.getByRole('dialog', { name: 'Live preview' });
  const order = preview.getByLabel('Order ID');
  await expect(order).toBeFocused();
  await order.fill('five');
  await order.press('Enter');
  await expect(preview.getByRole('alert')).toContainText('Order ID must be a number');
  await order.fill('#5');
  await order.press('Enter');
  await expect(preview.getByText('INV-000005')).toBeVisible();
  await expect(preview.getByRole('alert')).toBeHidden();
  // The code that creates the PDF is loaded on first use, and again after a failure.
  const draw = preview.getByRole('button', { name: 'PDF', exact: true });
  await page.context().setOffline(true);
  await draw.click();
  await expect(preview.getByRole('alert')).toContainText('Check your internet connection');
  await page.context().setOffline(false);
  const downloading = page.waitForEvent('download');
  await draw.click();
  const download = await downloading;
  expect(download.suggestedFilename()).toBe('Courier label 4 × 6-INV-000005.pdf');
  expect(await readPdf(await readFile(await download.path()))).toMatchObject({
    size: [102, 152],
    codes: ['Code128 INV-000005', 'QRCode INV-000005'],
    pageCount: 1,
  });

  await preview.getByRole('button', { name: 'Close' }).click();

  // The template is saved, but the response is lost: the retry adds no second version to the history.
  platform.store.get(faults).add({ path: TEMPLATE, method: 'PATCH', lost: true });
  await save.click();
  await expect(save).toBeDisabled();
  await page.getByRole('button', { name: 'History' }).click();
  await expect(page.getByRole('button', { name: 'Restore' })).toHaveCount(2);

  // Prints from the list of orders.
  await page.goto('/crm/orders?column=all');
  await page.locator('tbody').getByRole('checkbox').first().click();
  await page.getByRole('button', { name: 'Print', exact: true }).click();
  const printing = page.getByRole('dialog');
  await printing.getByRole('combobox', { name: 'Document type' }).click();
  await page.getByRole('option', { name: 'Sticker', exact: true }).click();
  await printing.getByRole('button', { name: 'Print', exact: true }).click();
  await expect(page.locator('body[data-printed]')).toBeAttached();
  const printed = await readPdf(await page.pdf({ preferCSSPageSize: true }));
  expect(printed).toMatchObject({ size: [102, 152], pageCount: 1 });
  expect(printed.text).toContain('Handle with care');
});

test('unsaved changes are kept after a reload, and leaving the page asks for confirmation', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, LABEL);
  const layers = page.locator('[data-layer]');
  await expect(layers).toHaveCount(8);
  await layers.filter({ hasText: 'line' }).click();
  await page.getByLabel('Text color').focus();
  await page.keyboard.press('Tab');
  await expect(page.getByText('Unsaved changes')).toBeHidden();
  await layers.filter({ hasText: 'barcode' }).click();
  await page.keyboard.press('Delete');
  await expect(layers).toHaveCount(7);

  // The refetch after saving keeps changes that were made meanwhile.
  platform.store.get(faults).add({ path: TEMPLATE, method: 'PATCH', delay: 500 });
  const saved = page.waitForResponse((response) => response.request().method() === 'PATCH');
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await layers.filter({ hasText: 'qr' }).click();
  await page.keyboard.press('Delete');
  await saved;
  await expect(page.getByRole('button', { name: 'History' })).toBeVisible();
  await expect(layers).toHaveCount(6);

  page.on('dialog', (dialog) => dialog.accept());
  await page.reload();
  await expect(layers).toHaveCount(6);
  await expect(page.getByText('Unsaved changes')).toBeVisible();

  const question = page.getByRole('dialog', { name: 'Unsaved changes' });
  await page.getByRole('link', { name: 'Back' }).click();
  await question.getByRole('button', { name: 'Stay' }).click();
  await expect(layers).toHaveCount(6);
  await page.getByRole('link', { name: 'Back' }).click();
  await question.getByRole('button', { name: 'Leave' }).click();
  await expect(page).toHaveURL(/print-templates\?category=sticker$/);
  await page.goBack();
  await expect(layers).toHaveCount(7);
});

test('warns before overwriting a design that another user has changed', async ({
  page,
  platform,
  enterCrm,
}) => {
  const stored = () => platform.store.company(1).get(printTemplates)[3]?.style ?? {};
  function colleagueSaves(businessPhone: string) {
    const { designer } = stored();
    if (!designer) throw new Error('The label has no design');
    const elements = designer.elements.slice(1);
    Object.assign(stored(), { businessPhone, designer: { ...designer, elements } });
  }
  await enterCrm(OWNER, LABEL);
  const layers = page.locator('[data-layer]');
  await expect(layers).toHaveCount(8);
  await page.getByRole('link', { name: 'Back' }).click();

  colleagueSaves('01800-000001');
  await page.getByRole('row', { name: 'Courier label' }).getByRole('link', { name: 'Designer' }).click();
  await expect(layers).toHaveCount(7);

  colleagueSaves('01800-000002');
  await layers.filter({ hasText: 'barcode' }).click();
  await page.keyboard.press('ArrowUp');
  const save = page.getByRole('button', { name: 'Save', exact: true });
  await save.click();
  await expect(page.getByRole('alert').filter({ hasText: 'Somebody else has changed this' })).toBeVisible();
  expect(stored().designer?.elements).toHaveLength(6);
  await expect(async () => {
    await save.click();
    await expect(save).toBeDisabled({ timeout: 2000 });
  }).toPass();
  // The button is also disabled while saving.
  await expect.poll(() => stored().designer?.elements.length).toBe(7);
  expect(stored().businessPhone).toBe('01800-000002');
  expect(stored().designer_history?.[0]?.layout.elements).toHaveLength(6);
});

test('a new design shows the company name, and can be saved unchanged', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/print-templates/5/designer');
  await expect(page.locator('[data-page]').getByText('Sundarban Honey House')).toBeVisible();
  const save = page.getByRole('button', { name: 'Save', exact: true });
  await save.click();
  await expect(save).toBeDisabled();
  const template = platform.store.company(1).get(printTemplates)[4];
  await expect.poll(() => template?.style.designer?.elements.length).toBeGreaterThan(3);
});
