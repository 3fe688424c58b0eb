import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { openBooks } from '../../../services/erp/books';
import { categories } from '../../../services/erp/categories';
import { tenants } from '../../../services/erp/tenants';

test('imports only missing starter categories, and adds, edits and deactivates others', async ({
  page,
  platform,
  enterErp,
}) => {
  const all = openBooks(platform.store.get(tenants)[0]?.store as never, 1).get(categories);
  const categoriesNamed = (name: string) => [...all.values()].filter((category) => category.name === name);
  all.delete(categoriesNamed('Leaflets and Banners')[0]?.id as number);
  await enterErp('rahima@honey.example', '/categories');
  const row = (name: string) => page.getByRole('row').filter({ hasText: name });

  await page.getByRole('button', { name: 'Import starter' }).click();
  const notice = page.getByText('Starter import: 1 categories, 0 accounts');
  await expect(notice).toBeVisible();
  // The notification must not cover the buttons.
  const [told, button] = await Promise.all([
    notice.boundingBox(),
    page.getByRole('button', { name: 'New Category' }).boundingBox(),
  ]);
  expect(told?.y).toBeGreaterThan((button?.y ?? Infinity) + (button?.height ?? 0));
  await expect(row('Leaflets and Banners')).toBeVisible();
  await page.getByRole('button', { name: 'Import starter' }).click();
  await expect(page.getByText('Starter categories already exist (nothing added)')).toBeVisible();

  await page.getByRole('button', { name: 'New Category' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('combobox', { name: 'Parent category' }).click();
  await page.getByRole('option', { name: 'বিজ্ঞাপন' }).click();
  await dialog.getByLabel('Name (EN)').fill('Radio');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  const names = await page.getByRole('row').allInnerTexts();
  const rowIndex = (name: string) => names.findIndex((text) => text.includes(name));
  expect(rowIndex('Radio')).toBeGreaterThan(rowIndex('Advertising'));
  expect(rowIndex('Radio')).toBeLessThanOrEqual(rowIndex('Advertising') + 3);

  await row('Radio').getByRole('button', { name: 'Edit' }).click();
  await dialog.getByLabel('Sort order').fill('2.5');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByText('Sort order must be an integer')).toBeVisible();
  await dialog.getByLabel('Sort order').fill('3');
  await dialog.getByLabel('Name (BN)').fill('রেডিও');
  await dialog.getByRole('checkbox', { name: 'Asset category' }).check();
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(row('রেডিও')).toContainText('Asset category');
  await expect(row('Radio').getByRole('button', { name: 'Edit' })).toBeFocused();

  await row('Radio').getByRole('switch').click();
  await expect(row('Radio').getByRole('switch', { name: /Inactive/ })).not.toBeChecked();
  expect(categoriesNamed('Radio')).toMatchObject([{ active: false, sort_order: 3, is_asset_khat: true }]);

  const refusal = { status: 403, body: { detail: 'You may not manage categories.' } };
  platform.store.get(faults).add({ path: '/erp/api/coa/categories', method: 'PATCH', ...refusal });
  await row('Radio').getByRole('switch').click();
  await expect(page.getByText('You may not manage categories.')).toBeVisible();
  await expect(page.getByRole('switch')).toHaveCount(0);
  await expect(page.getByRole('button', { name: /Edit|Import starter|New Category/ })).toHaveCount(0);
});
