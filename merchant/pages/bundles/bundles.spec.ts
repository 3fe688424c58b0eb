import { expect, test } from '../../../e2e/fixtures';

test('a bundle needs a product with a variant, shows its savings and can be deleted', async ({
  page,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/bundles/new');
  const save = page.getByRole('button', { name: 'Save' });
  await page.getByLabel('Bundle name').fill('দুই মধু');
  await save.click();
  await expect(page.getByText('Name and price are required')).toBeVisible();
  await page.getByLabel('Bundle price').fill('700');
  await save.click();
  await expect(page.getByText('At least one product/variant is required')).toBeVisible();
  await page.getByRole('combobox', { name: 'Product' }).click();
  await page.getByRole('option', { name: /HNY-LIT/ }).click();
  await expect(page.getByText('Each product needs a variant')).toBeVisible();
  await save.click();
  await expect(page.getByRole('combobox', { name: 'Variant' })).toBeFocused();
  await page.getByRole('combobox', { name: 'Variant' }).click();
  await page.getByRole('option', { name: 'HNY-LIT-500G — 450.00' }).click();
  await page.getByLabel('Qty').fill('2');
  // Empty rows are ignored, but a product without a variant is an error.
  await page.getByRole('button', { name: 'Add item' }).click();
  await page.getByRole('combobox', { name: 'Product' }).nth(1).fill('HNY-COM');
  await save.click();
  await expect(page.getByText('Each product needs a variant')).toBeVisible();
  await page.getByRole('button', { name: 'Remove' }).nth(1).click();
  await page.getByRole('button', { name: 'Add item' }).click();
  await expect(page.getByRole('button', { name: 'Remove' })).toHaveCount(2);
  await save.click();

  const row = page.getByRole('row', { name: 'দুই মধু' });
  await expect(row.getByRole('cell').nth(3)).toHaveText('1');
  await page.goto('/crm/bundles/performance');
  await expect(page.getByRole('row', { name: 'দুই মধু' })).toContainText('200.00 (22.2%)');
  await expect(page.getByRole('alert')).toContainText('500.00 (20.1%)');

  await page.goto('/crm/bundles');
  await row.getByRole('button', { name: 'Delete' }).click();
  const confirm = page.getByRole('dialog').getByRole('button', { name: 'Confirm' });
  await page.request.post('/_control/faults', {
    data: { path: '/crm/api/v1/bundles/', method: 'DELETE', status: 502 },
  });
  await confirm.click();
  await expect(page.getByRole('alert')).toContainText('Something went wrong');
  await row.getByRole('button', { name: 'Delete' }).click();
  await confirm.click();
  await expect(row).toBeHidden();
});
