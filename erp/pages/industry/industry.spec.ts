import { expect, test } from '../../../e2e/fixtures';

test('rejects a daily closing whose payments do not add up to the sales total', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/industry');
  await page.getByRole('tab', { name: 'POS Closing' }).click();
  await page.getByRole('button', { name: 'New daily closing' }).first().click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Sales total').fill('1000');
  await dialog.getByLabel('Cash').fill('600');
  await dialog.getByRole('button', { name: 'Save draft' }).click();
  await expect(dialog.getByRole('alert')).toContainText('do not add up');
  await dialog.getByLabel('Mobile').fill('400');
  await dialog.getByRole('button', { name: 'Save draft' }).click();
  await expect(dialog).toBeHidden();
  const row = page.getByRole('row', { name: /Mobile 400/ });
  await row.getByRole('button', { name: 'Post' }).click();
  await expect(row).toContainText(/Posted JE#\d+/);
});
