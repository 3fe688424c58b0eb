import type { Page } from '@playwright/test';
import { addMonths, monthEnd, monthStart, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

async function pick(page: Page, field: string, option: RegExp) {
  await page.getByRole('combobox', { name: field }).fill(option.source.slice(0, 12));
  await page.getByRole('option', { name: option }).click();
}

test('applies a new tax code to a document, which the monthly worksheet includes', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/tax');
  await page.getByRole('button', { name: 'New Tax Code' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByText('Code is required')).toBeVisible();
  await dialog.getByLabel('Code').fill('HONEY75');
  await dialog.getByLabel('Name').fill('Honey in bulk');
  await dialog.getByLabel('Rate (%)').fill('7.5');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog).toBeHidden();
  await expect(page.getByRole('row', { name: /HONEY75/ })).toContainText('7.5');

  await page.getByRole('tab', { name: 'Tax Documents' }).click();
  await page.getByRole('button', { name: 'Preview (simulate)' }).click();
  await expect(page.getByText('Select a tax code')).toBeVisible();
  await page.getByRole('combobox', { name: 'Party' }).click();
  await page.getByRole('option').first().click();
  await pick(page, 'Tax Code', /HONEY75/);
  await page.getByLabel('Unit price').fill('1000');
  await page.getByRole('button', { name: 'Preview (simulate)' }).click();
  await expect(page.getByRole('region', { name: /Simulation preview/ })).toContainText('75');

  await page.getByRole('tab', { name: 'Mushak Returns' }).click();
  await page.getByRole('button', { name: 'Compute Mushak worksheet' }).click();
  const sources = page.getByText(/INV \d+ · AP \d+ · TAX \d+/);
  const counted = Number(/TAX (\d+)/.exec(await sources.innerText())?.[1]);
  await page.getByLabel('Period start').fill(addMonths(monthStart(today()), -2));
  await expect(page.getByText(`still those of ${monthStart(today())} → ${monthEnd(today())}`)).toBeVisible();

  await page.getByRole('tab', { name: 'Tax Documents' }).click();
  await page.getByRole('combobox', { name: 'Party' }).click();
  await page.getByRole('option').first().click();
  await pick(page, 'Tax Code', /HONEY75/);
  await page.getByLabel('Unit price').fill('1000');
  await page.getByRole('button', { name: 'Post now' }).click();
  await expect(page.getByText(/Posted · tax 75/)).toBeVisible();

  await page.getByRole('tab', { name: 'Mushak Returns' }).click();
  await page.getByRole('button', { name: 'Compute Mushak worksheet' }).click();
  await expect(sources).toContainText(`TAX ${counted + 1}`);
  await page.getByRole('tab', { name: 'Sales register (6.2)' }).click();
  await expect(page.getByRole('row', { name: /@ 7.5/ })).toBeVisible();
});

test('a second click after a failed posting posts the same document', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/tax');
  const tab = page.getByRole('tab', { name: 'Tax Documents' });
  const price = page.getByLabel('Unit price');
  await tab.click();
  await page.getByRole('combobox', { name: 'Party' }).click();
  await page.getByRole('option').first().click();
  await pick(page, 'Tax Code', /VAT15/);
  await price.fill('200');
  await page.reload();
  await tab.click();
  await expect(price).toHaveValue('200');

  const createdRows: string[] = [];
  page.on('request', (request) => {
    if (request.method() === 'POST' && request.url().endsWith('/tax/documents'))
      createdRows.push(request.url());
  });
  platform.store.get(faults).add({ path: '/erp/api/tax/documents/', status: 500, times: 2 });
  await page.getByRole('button', { name: 'Post now' }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'Something went wrong' })).toBeVisible();
  await expect(page.getByText(/Draft · tax 30/)).toBeVisible();
  await page.getByRole('button', { name: 'Post now' }).click();
  await expect(page.getByText(/Posted · tax 30/)).toBeVisible();
  expect(createdRows).toHaveLength(1);
  // A posted document isn't restored, as it could be posted once more.
  await page.reload();
  await tab.click();
  await expect(price).toHaveValue('');
});

test('discards a cancelled edit of a fiscal position', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/tax');
  await page.getByRole('tab', { name: 'Fiscal Positions' }).click();
  const edit = page.getByRole('button', { name: 'Edit: EXPORT' });
  await edit.click();
  const dialog = page.getByRole('dialog');
  const name = dialog.getByLabel('Name');
  const stored = await name.inputValue();
  await name.fill('Something else');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await edit.click();
  await expect(name).toHaveValue(stored);
  await dialog.getByRole('button', { name: 'Remove' }).first().click();
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('row', { name: /EXPORT.*0.*0/s })).toBeVisible();
});
