import { expect, test } from '../../../e2e/fixtures';

test('creates a project, shows its details and closes it', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/projects');
  await page.getByRole('button', { name: 'New Project' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Name is required')).toBeVisible();
  await dialog.getByLabel('Name').fill('Eid boxes');
  await dialog.getByLabel('Contract value').fill('1500');
  await dialog.getByRole('button', { name: 'Create' }).click();

  // Without a cost estimate, no progress is shown.
  await page.getByRole('button', { name: 'Eid boxes', exact: true }).click();
  const details = page.getByRole('region', { name: 'Eid boxes — Project Details' });
  await expect(details.getByText('No P&L rows')).toBeVisible();
  await expect(details.getByText('Progress / WIP')).toBeHidden();
  await page.getByRole('button', { name: 'Winter honey fair', exact: true }).press('Enter');
  await expect(page.getByText('Progress / WIP')).toBeVisible();

  await page.getByRole('button', { name: 'Edit: Eid boxes' }).click();
  await expect(dialog.getByLabel('Contract value')).toHaveValue('1500');
  await dialog.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Closed' }).click();
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('row', { name: /Eid boxes/ })).toContainText('Closed');
  await page.getByRole('tab', { name: 'Compare' }).click();
  await expect(page.getByRole('row', { name: /Winter honey fair/ })).toBeVisible();
  await expect(page.getByRole('row', { name: /Eid boxes/ })).toBeHidden();
});

test('an allocation rule needs weights that sum to 100, and can be retired', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/projects');
  await page.getByRole('tab', { name: 'Allocation Rules' }).click();
  await page.getByRole('button', { name: 'New Allocation Rule' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Name').fill('Two shops');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Select at least one project')).toBeVisible();
  await dialog.getByRole('combobox', { name: 'Method' }).click();
  await page.getByRole('option', { name: /^Ratio/ }).click();
  await dialog.getByRole('combobox', { name: 'Projects' }).click();
  await page.getByRole('option', { name: 'Winter honey fair' }).click();
  await page.getByRole('option', { name: 'New shop in Uttara' }).click();
  await page.keyboard.press('Tab');
  await dialog.getByLabel('Weight % — Winter honey fair').fill('33.33');
  await dialog.getByLabel('Weight % — New shop in Uttara').fill('66.66');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByRole('alert')).toHaveText('Weights must sum to 100 (currently 99.99)');
  await dialog.getByLabel('Weight % — New shop in Uttara').fill('66.67');
  await dialog.getByRole('button', { name: 'Create' }).click();

  await page.getByRole('button', { name: 'Retire: Two shops' }).click();
  await expect(page.getByText('Rule retired')).toBeVisible();
  await expect(page.getByRole('cell', { name: 'Two shops' })).toBeHidden();
});

test('disables project management after the first 403', async ({ page, enterErp }) => {
  await enterErp('shirin@honey.example', '/projects');
  await page.getByRole('button', { name: 'New Project' }).click();
  await page.getByRole('dialog').getByLabel('Name').fill('Mine');
  await page.getByRole('dialog').getByRole('button', { name: 'Create' }).click();
  await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByText('Management disabled')).toBeVisible();
  await expect(page.getByRole('button', { name: /^(New Project|Edit:)/ })).toHaveCount(0);
});
