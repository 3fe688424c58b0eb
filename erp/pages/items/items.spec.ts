import { expect, test } from '../../../e2e/fixtures';
import { openBooks } from '../../../services/erp/books';
import { items } from '../../../services/erp/stock';
import { tenants } from '../../../services/erp/tenants';

test('adds an item, shows its low stock and deactivates it', async ({ page, platform, enterErp }) => {
  const all = openBooks(platform.store.get(tenants)[0]?.store as never, 1).get(items);
  const stored = () => [...all.values()].find(({ name }) => name.startsWith('Glass jar'));
  await enterErp('rahima@honey.example', '/items');
  const row = (name: string) => page.getByRole('row').filter({ hasText: name });
  await expect(row('Gift basket')).toHaveCount(0);

  await page.getByRole('button', { name: 'New Item' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Name').fill('Glass jar');
  await dialog.getByLabel('Unit').fill(' ');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Category is required')).toBeVisible();
  await expect(dialog.getByText('Unit is required')).toBeVisible();
  await dialog.getByLabel('Unit').fill('pcs');
  await dialog.getByLabel('Low-stock qty').fill('20,5');
  await dialog.getByLabel('Low-stock qty').fill('20.5x');
  await dialog.getByRole('combobox', { name: 'Category' }).fill('প্যাকেজিং');
  await page.getByRole('option', { name: 'প্যাকেজিং (Expense)' }).click();
  await dialog.getByRole('switch').check();
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByLabel('Low-stock qty')).toBeFocused();
  await expect(dialog.getByText('Write it like 1250.50')).toBeVisible();
  await dialog.getByLabel('Low-stock qty').fill('20.5');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(row('Glass jar').getByText('Low stock')).toBeVisible();
  expect(stored()).toMatchObject({ low_stock_qty: 20_500, is_inventoriable: true });
  await expect(dialog).toBeHidden();

  await row('Glass jar').getByRole('button', { name: 'Edit' }).click();
  await expect(dialog.getByLabel('Low-stock qty')).toHaveValue('20.5');
  await dialog.getByLabel('Low-stock qty').clear();
  await dialog.getByRole('switch', { name: 'Active' }).uncheck();
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(row('Glass jar')).toHaveCount(0);
  expect(stored()).toMatchObject({ low_stock_qty: null, active: false });
  await page.getByRole('switch', { name: 'Show inactive' }).check();
  await expect(row('Glass jar')).toContainText('Inactive');
  await page.getByRole('combobox', { name: 'Category' }).fill('প্যাকেজিং');
  await page.getByRole('option', { name: 'প্যাকেজিং (Expense)' }).click();
  await expect(page.getByRole('row')).toHaveCount(2);
});
