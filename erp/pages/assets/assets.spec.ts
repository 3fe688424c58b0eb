import { today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('adds an asset once after lost responses, and disposes of it once', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/assets');
  const dialog = page.getByRole('dialog');
  await page.getByRole('button', { name: 'New Asset' }).click();
  await dialog.getByLabel('Asset name').fill('Scale');
  await dialog.getByLabel('Cost').fill('12000');
  platform.store.get(faults).add({ path: '/erp/api/assets/', method: 'POST', lost: true, times: 2 });
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByRole('alert')).toBeVisible();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  await expect(page.getByRole('row', { name: /Scale/ })).toHaveCount(1);

  await page.getByRole('link', { name: 'Scale' }).click();
  await expect(page.getByRole('button', { name: 'Dispose' })).toBeVisible();
  const colleague = await page.context().newPage();
  await colleague.goto(page.url());
  await colleague.getByRole('button', { name: 'Dispose' }).click();
  await page.getByRole('button', { name: 'Dispose' }).click();
  await dialog.getByLabel('Proceeds', { exact: true }).fill('.5');
  await dialog.getByRole('button', { name: 'Dispose' }).click();
  await expect(dialog.getByText('Invalid amount')).toBeVisible();
  await dialog.getByLabel('Proceeds', { exact: true }).fill('9000');
  await dialog.getByRole('button', { name: 'Dispose' }).click();
  await expect(dialog.getByText('Choose where the money went.').first()).toBeVisible();
  await dialog.getByRole('combobox', { name: /Proceeds account/ }).click();
  await page.getByRole('option').first().click();
  await dialog.getByRole('button', { name: 'Dispose' }).click();
  await expect(page.getByText('Asset disposed')).toBeVisible();
  await expect(page.getByText(/Disposal JE/)).toBeVisible();
  await expect(page.getByRole('button', { name: 'Save' })).toBeHidden();
  const theirs = colleague.getByRole('dialog');
  await theirs.getByRole('button', { name: 'Dispose' }).click();
  await expect(colleague.getByText(/Disposal JE/)).toBeVisible();
  await expect(theirs.getByRole('alert')).toBeVisible();
});

test('posts depreciation once, even if the button is clicked until its dialog is gone', async ({
  page,
  enterErp,
}) => {
  const sent: string[] = [];
  page.on('request', (request) => request.method() === 'POST' && sent.push(request.url()));
  await enterErp('rahima@honey.example', '/assets');
  await page.getByRole('button', { name: 'Run Depreciation' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Fiscal period' }).click();
  await page.getByRole('option', { name: `${today().slice(0, 7)}-01` }).click();
  await dialog.getByRole('button', { name: 'Post' }).hover();
  while (await dialog.isVisible()) {
    await page.mouse.down();
    await page.mouse.up();
  }
  await expect(page.getByText(/Depreciation: \d+ entries posted/)).toHaveCount(1);
  expect(sent.filter((url) => url.includes('run-depreciation'))).toHaveLength(1);
});
