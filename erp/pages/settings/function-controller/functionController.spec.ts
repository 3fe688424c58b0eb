import { expect, test } from '../../../../e2e/fixtures';

test('platform staff can enable a function, and the history shows the change', async ({ page, enterErp }) => {
  await enterErp('founder@brimvale.example', '/settings/function-controller');
  await page.getByRole('searchbox', { name: 'Search' }).fill(' consolidation ');
  await expect(page.getByRole('combobox', { name: /^Status: / })).toHaveCount(1);
  await page.getByRole('combobox', { name: /^Status: Consolidation/ }).click();
  await page.getByRole('option', { name: 'On (all users)' }).click();
  await expect(page.getByText('Status updated')).toBeVisible();
  await expect(page.getByRole('region', { name: 'Status history' })).toContainText('Consolidation');
});

test('redirects users who are not platform staff to the dashboard', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/settings/function-controller');
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeVisible();
});
