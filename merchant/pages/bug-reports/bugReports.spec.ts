import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';
const AGENT = 'arif@honey.example';

test('staff can submit a bug report again after an error, but not update reports', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(AGENT, '/bug-reports');
  await expect(page.getByRole('button', { name: 'Update' })).toHaveCount(0);
  await page.getByRole('button', { name: 'Report a problem' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Title').fill('Labels are cut off');
  await dialog.getByLabel('What went wrong?').fill('The last line is missing.');
  platform.store.get(faults).add({ path: '/crm/api/v1/bug-reports/', method: 'POST', status: 503 });
  await dialog.getByRole('button', { name: 'Submit report' }).click();
  await expect(dialog.getByRole('alert')).toBeVisible();
  await dialog.getByRole('button', { name: 'Submit report' }).click();
  await expect(page.getByRole('row', { name: 'Labels are cut off' })).toHaveCount(1);
});

test('a website can be added without typing https://, and removed', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/websites');
  await page.getByRole('button', { name: 'Add website' }).click();
  await page.getByLabel('Name').fill('Blog');
  await page.getByLabel('Website URL').fill('blog.example');
  await page.keyboard.press('Enter');
  const row = page.getByRole('row', { name: 'Blog' });
  await expect(row).toContainText('Not checked yet');
  await expect(row.getByRole('link')).toHaveAttribute('href', 'https://blog.example');
  await row.getByRole('button', { name: 'Remove' }).click();
  await expect(row).toHaveCount(0);
});
