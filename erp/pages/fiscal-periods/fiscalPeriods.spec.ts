import { today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';

test('a fiscal year is added, and one of its periods closed and reopened', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/fiscal-periods');
  await page.getByRole('button', { name: 'New fiscal year' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Label (optional)').fill('Given up');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await page.getByRole('button', { name: 'New fiscal year' }).click();
  await expect(dialog.getByLabel('Label (optional)')).toHaveValue('');
  await dialog.getByLabel('Start year').fill('1900');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Enter a valid year')).toBeVisible();
  await dialog.getByLabel('Start year').fill(today().slice(0, 4));
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByRole('alert')).toContainText('overlaps');
  await dialog.getByLabel('Start year').fill('2019');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('Fiscal year created')).toBeVisible();

  await page.getByRole('button', { name: /^2019/ }).click();
  await page.getByRole('button', { name: 'Close #3' }).click();
  await expect(page.getByText('Period #3 closed (closed)')).toBeVisible();
  await page.getByRole('button', { name: 'Reopen #3' }).click();
  await dialog.getByLabel('Reason').fill('  ');
  await dialog.getByRole('button', { name: 'Confirm reopen' }).click();
  await expect(dialog.getByText('Reason is required')).toBeVisible();
  await dialog.getByLabel('Reason').fill('Wrong month');
  await dialog.getByRole('button', { name: 'Confirm reopen' }).click();
  await expect(page.getByText('Period #3 reopened (open)')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Close #3' })).toBeVisible();
});
