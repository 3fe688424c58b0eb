import type { Page } from '@playwright/test';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { orders } from '../../../../services/crm/orders/orders';
import { printTemplates } from '../../../../services/crm/print/printTemplates';

const OWNER = 'rahima@honey.example';
const LOGO = {
  name: 'logo.png',
  mimeType: 'image/png',
  buffer: Buffer.from(
    'iVBORw0KGgoAAAANSUhEUgAAAAEAAAABCAYAAAAfFcSJAAAADUlEQVR42mNk+M9QDwADhgGAWjR9awAAAABJRU5ErkJggg==',
    'base64',
  ),
};

/** Records the sheets that would be printed, instead of opening the print dialog. */
async function recordPrints(page: Page) {
  await page.addInitScript(() => {
    window.print = () => {
      const sheets = [...document.querySelectorAll<HTMLElement>('html > :not(head, body) [class*=sheet]')];
      const texts = sheets.map((sheet) => sheet.textContent);
      Object.assign(window, {
        printed: { title: document.title, texts, widths: sheets.map((one) => one.style.width) },
      });
    };
  });
}

interface Printed {
  title: string;
  texts: string[];
  widths: string[];
}

async function print(page: Page): Promise<Printed> {
  await page.evaluate(() => Object.assign(window, { printed: null }));
  await page.getByRole('dialog').getByRole('button', { name: 'Print', exact: true }).click();
  const printed = await page.waitForFunction(
    () => (window as unknown as { printed: Printed | null }).printed,
  );
  return printed.jsonValue() as Promise<Printed>;
}

async function choose(page: Page, select: string, option: string) {
  await page.getByRole('combobox', { name: select }).click();
  await page.getByRole('option', { name: option, exact: true }).click();
}

test('prints two hundred orders as invoices and labels', async ({ page, platform, enterCrm }) => {
  await recordPrints(page);
  await enterCrm(OWNER, '/orders?column=processing&page_size=200');
  await page.getByRole('checkbox', { name: 'All' }).click();
  const rule = { path: '/crm/api/v1/orders/print/', status: 500, times: 2 };
  platform.store.get(faults).add(rule);
  await page.getByRole('button', { name: 'Print', exact: true }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByText('200 orders selected')).toBeVisible();
  // Orders that couldn't be loaded can't be printed.
  await expect(dialog.getByRole('button', { name: 'Print', exact: true })).toBeDisabled();
  await dialog.getByRole('button', { name: 'Retry' }).click();

  await choose(page, 'Document type', 'Invoice + Sticker');
  const { title, texts, widths } = await print(page);
  expect(title).toMatch(/^brimvale-invoices-\d{4}-\d\d-\d\d$/);
  expect(widths).toHaveLength(400);
  expect(widths.slice(0, 2)).toEqual(['210mm', '101.6mm']);
  expect(texts[0]).toContain('Sundarban Honey');

  // A template that the user has chosen applies to all orders, also after closing the dialog. Meanwhile a colleague
  // deletes one of the orders.
  await choose(page, 'Invoice template', 'Plain invoice');
  await choose(page, 'Document type', 'Invoice');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await expect(dialog).toBeHidden();
  const [, deletedId] = /INV-0*(\d+)/.exec(texts[0] ?? '') ?? [];
  const all = platform.store.company(1).get(orders);
  all.remove(all.get(Number(deletedId)));
  await page.getByRole('button', { name: 'Print', exact: true }).click();
  await expect(dialog.getByRole('combobox', { name: 'Invoice template' })).toHaveValue('Plain invoice');
  await expect(dialog.getByText(`1 order no longer exists and is left out: ${deletedId}`)).toBeVisible();
  const again = await print(page);
  expect([again.widths.length, ...new Set(again.widths)]).toEqual([199, '148mm']);
});

test('choosing the template that is already shown applies it to every order', async ({
  page,
  platform,
  enterCrm,
}) => {
  const template = platform.store.company(1).get(printTemplates)[2];
  if (template) template.style.assignRules = [{ field: 'order.id', op: '=', value: '20995' }];
  await recordPrints(page);
  await enterCrm(OWNER, '/orders/20995');
  // Without the custom fields a product's label would be empty.
  platform.store.get(faults).add({ path: '/crm/api/v1/metadata/values/', cut: true });
  await page.getByRole('button', { name: 'Print', exact: true }).click();
  const retry = page.getByRole('dialog').getByRole('button', { name: 'Retry' });
  await expect(retry).toBeVisible();
  platform.store.get(faults).clear();
  await retry.click();
  await expect(retry).toBeHidden();
  expect((await print(page)).texts).toEqual([expect.stringContaining('Bill To')]);
  await choose(page, 'Invoice template', 'Sundarban invoice');
  expect((await print(page)).texts).toEqual([expect.not.stringContaining('Bill To')]);

  // The preview shows the full width of the paper, even on the smallest phones.
  await page.setViewportSize({ width: 360, height: 780 });
  await page.getByRole('button', { name: 'Show preview' }).click();
  const paper = page.getByRole('region', { name: 'Preview' }).locator('[data-designer-page]');
  const cutOff = await paper.evaluate((one) => one.clientWidth - (one.parentElement?.clientWidth ?? 0));
  expect(cutOff).toBe(0);
});

test('using a preset layout again creates a new template, also after a network error', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/print-templates?tab=gallery');
  const use = page.getByRole('button', { name: 'Use this template: Courier Label (4×6in)' });
  const layers = page.locator('[data-layer]');
  await use.click();
  await layers.first().click();
  await page.keyboard.press('Delete');
  await expect(layers).toHaveCount(8);
  await page.getByRole('button', { name: 'Save', exact: true }).click();
  await expect(page.getByText('Unsaved changes')).toBeHidden();

  await page.goto('/crm/settings/print-templates?tab=gallery');
  platform.store
    .get(faults)
    .add({ path: '/crm/api/v1/print-templates/', method: 'POST', cut: true, times: 1 });
  await use.click();
  await expect(page.getByRole('alert').filter({ hasText: 'Something went wrong' })).toBeVisible();
  await use.click();
  await expect(layers).toHaveCount(9);
});

test('the order page prints the current order, and offers only options that have an effect', async ({
  page,
  platform,
  enterCrm,
}) => {
  await recordPrints(page);
  await enterCrm(OWNER, '/orders/20995');
  const open = page.getByRole('button', { name: 'Print', exact: true });
  await open.click();
  expect((await print(page)).texts).toEqual([expect.stringContaining('INV-020995')]);
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toBeHidden();
  // A colleague corrects the address before the dialog is opened, and again while it is open.
  const { receiver } = platform.store.company(1).get(orders).get(20995);
  receiver.address = 'House 9, Road 4';
  await open.click();
  expect((await print(page)).texts).toEqual([expect.stringContaining('House 9, Road 4')]);
  receiver.address = 'House 9, Road 5';
  expect((await print(page)).texts).toEqual([expect.stringContaining('House 9, Road 5')]);

  const prices = page.getByRole('checkbox', { name: 'Prices' });
  await choose(page, 'Invoice template', 'Plain invoice');
  await page.getByRole('tab', { name: 'Fields' }).click();
  await expect(page.getByText('Visible fields are controlled by the selected template.')).toBeVisible();
  await expect(prices).toBeHidden();
  await page.getByRole('tab', { name: 'Document' }).click();
  await choose(page, 'Invoice template', 'Built-in default');
  await page.getByRole('tab', { name: 'Fields' }).click();
  await prices.click();
  const scale = page.getByLabel('Scale (%)');
  await scale.fill('0');
  await scale.press('Tab');
  await expect(scale).toHaveValue('100');
  expect((await print(page)).texts).toEqual([expect.not.stringContaining('Unit')]);

  // A template with a custom design is edited in the designer.
  await page.goto('/crm/settings/print-templates/1');
  await page.getByRole('link', { name: 'Designer' }).click();
  await expect(page).toHaveURL(/print-templates\/1\/designer$/);
});

test('offers a PDF from the server if the browser cannot print', async ({ page, platform, enterCrm }) => {
  // As in the web view of a phone's app.
  await page.addInitScript(() => Object.assign(window, { print: undefined }));
  await enterCrm(OWNER, '/orders/20995');
  await page.getByRole('button', { name: 'Print', exact: true }).click();
  const dialog = page.getByRole('dialog');
  const pdf = dialog.getByRole('button', { name: 'Server PDF' });
  platform.store.get(faults).add({ path: '/crm/api/v1/print-templates/1/pdf/', status: 500 });
  await pdf.click();
  await expect(dialog.getByRole('alert').filter({ hasText: 'Something went wrong' })).toBeVisible();
  const [file] = await Promise.all([page.waitForEvent('download'), pdf.click()]);
  expect(file.suggestedFilename()).toBe('Sundarban invoice-bulk-1.pdf');

  await expect(dialog.getByRole('button', { name: 'Print', exact: true })).toBeHidden();
  await choose(page, 'Invoice template', 'Built-in default');
  await dialog.getByRole('link', { name: 'Invoice & sticker templates' }).click();
  await page.getByRole('button', { name: 'Use this template: Courier Label (4×6in)' }).click();
  await expect(page).toHaveURL(/print-templates\/\d+\/designer$/);
});

test('saves the logo and the style of a template, and keeps its design', async ({
  page,
  platform,
  enterCrm,
}) => {
  const stored = () => platform.store.company(1).get(printTemplates);
  await recordPrints(page);
  await enterCrm(OWNER, '/settings/print-templates');
  const row = page.getByRole('row', { name: 'Plain invoice' }).first();
  await row.getByRole('link', { name: 'Customize' }).click();
  const chooser = page.waitForEvent('filechooser');
  await page.getByRole('button', { name: 'Upload logo' }).click();
  await (await chooser).setFiles(LOGO);
  await page.getByLabel('Business phone').fill('01800-112233');
  await choose(page, 'Border style', 'Dashed');
  await page.getByRole('checkbox', { name: 'Prices' }).click();
  await page.getByRole('checkbox', { name: /Set as default/ }).click();

  // A design that a colleague has saved at the same time is kept.
  const [designed, plain] = stored();
  if (plain) plain.style = { ...plain.style, designer: designed?.style.designer };
  platform.store.get(faults).add({ path: '/crm/api/v1/print-templates/2/', method: 'PATCH', status: 500 });
  const save = page.getByRole('button', { name: 'Save' });
  await save.click();
  await expect(page.getByRole('alert')).toBeInViewport();
  await expect(page.getByLabel('Business phone')).toHaveValue('01800-112233');
  await save.click();
  await expect(page.getByText('Template saved.')).toBeVisible();
  expect(stored()[1]).toMatchObject({
    is_default: true,
    logo_url: expect.stringContaining('/media/print-logos/'),
    field_selection: { prices: false },
    style: { businessPhone: '01800-112233', borderStyle: 'dashed', designer: designed?.style.designer },
  });
  expect(stored()[1]?.style).not.toHaveProperty('fontFamily');

  // Stickers have a border by default. A colour field that only had the focus isn't saved.
  await page.goto('/crm/settings/print-templates/5');
  await page.getByLabel('Text color').focus();
  await page.keyboard.press('Tab');
  await choose(page, 'Border style', 'None');
  await save.click();
  await expect.poll(() => stored()[4]?.style).toEqual({ borderStyle: 'none' });

  await page.goto('/crm/settings/print-templates');
  await expect(row.getByText('Default', { exact: true })).toBeVisible();
  platform.store.get(faults).add({ path: '/crm/api/v1/print-templates/2/', method: 'DELETE', status: 500 });
  await row.getByRole('button', { name: 'Delete' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Delete' }).click();
  await expect(dialog.getByRole('alert')).toBeVisible();
  await dialog.getByRole('button', { name: 'Delete' }).click();
  await expect(row).toBeHidden();
});
