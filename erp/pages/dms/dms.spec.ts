import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('uploads a file once after a lost response, finds it by entity ID and deactivates it', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/dms');
  await page.getByRole('button', { name: 'Upload' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('button', { name: 'Upload' }).click();
  await expect(dialog.getByText('Entity ID is required')).toBeVisible();
  await expect(dialog.getByText('Select a file')).toBeVisible();
  await dialog.getByLabel('Entity ID').fill('7');
  const choosing = page.waitForEvent('filechooser');
  await dialog.getByLabel('File').click();
  await (await choosing).setFiles({
    name: 'lease.pdf',
    mimeType: 'application/pdf',
    buffer: Buffer.from('x'),
  });
  platform.store.get(faults).add({ path: '/erp/api/dms/attachments', method: 'POST', lost: true });
  await dialog.getByRole('button', { name: 'Upload' }).click();
  await expect(page.getByText('File uploaded')).toBeVisible();
  await expect(page.getByText('1 attachments')).toBeVisible();

  const filter = page.getByRole('searchbox', { name: 'Entity ID' });
  await filter.fill('8');
  await expect(page.getByText('No attachments')).toBeVisible();
  await filter.fill('7');
  const row = page.getByRole('row', { name: /lease\.pdf/ });
  platform.store.get(faults).add({ path: '/erp/api/dms/attachments', method: 'POST', cut: true });
  await row.getByRole('button', { name: 'Deactivate' }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'cannot be reached' })).toBeVisible();
  platform.store.get(faults).clear();
  await row.getByRole('button', { name: 'Deactivate' }).click();
  await expect(row).toContainText('Inactive');
  await expect(row.getByRole('button')).toHaveCount(0);
});
