import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('shows a new API key once, and an error message when revoking it fails', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/integrations');
  await page.getByRole('button', { name: 'New API key' }).click();
  await page.getByRole('dialog').getByLabel('Label').fill('Till in Uttara');
  await page.keyboard.press('Enter');
  const secret = page.getByRole('alert').filter({ hasText: 'API key (one-time)' });
  await expect(secret).toContainText('Till in Uttara');
  // During the dialog's closing animation, a click may have no effect.
  await expect(page.getByRole('dialog')).toBeHidden();
  await secret.getByRole('button', { name: 'Close' }).click();
  await expect(secret).toBeHidden();

  const row = page.getByRole('row', { name: /Till in Uttara/ });
  platform.store.get(faults).add({ path: '/erp/api/api-keys/', method: 'POST', status: 500 });
  await row.getByRole('button', { name: /Revoke/ }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'Something went wrong' })).toBeVisible();
  await expect(row).toContainText('Active');
  await row.getByRole('button', { name: /Revoke/ }).click();
  await expect(row).toContainText('Revoked');
});
