import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';

test('keeps the typed company settings when saving fails', async ({ page, platform, enterErp }) => {
  await enterErp('rahima@honey.example', '/settings/company');
  await page.getByLabel('Legal name').fill('Sundarban Honey Ltd');
  platform.store.get(faults).add({ path: '/erp/api/org/companies/', cut: true });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert').first()).toBeVisible();
  await expect(page.getByLabel('Legal name')).toHaveValue('Sundarban Honey Ltd');

  platform.store.get(faults).clear();
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Company saved')).toBeVisible();
  await page.reload();
  await expect(page.getByLabel('Legal name')).toHaveValue('Sundarban Honey Ltd');
});

test('a deactivated company stays open and can be reactivated', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/settings/company');
  const name = page.getByRole('heading', { name: 'Sundarban Honey House' });
  await page.getByRole('button', { name: 'Deactivate' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Deactivate' }).click();
  await expect(page.getByText('Company saved')).toBeVisible();
  await expect(name).toBeVisible();
  await page.getByRole('button', { name: 'Reactivate' }).click();
  await expect(page.getByRole('button', { name: 'Deactivate' })).toBeVisible();
  await expect(name).toBeVisible();
});
