import { expect, test } from '../../../e2e/fixtures';

test('creates and deactivates an approval rule, and filters decisions by document', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/workflow');
  await page.getByRole('button', { name: 'New rule' }).click();
  const dialog = page.getByRole('dialog');
  const threshold = dialog.getByLabel('Threshold');
  await threshold.fill('.');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Threshold must be 0 or more')).toBeVisible();
  await threshold.fill('250.5');
  await dialog.getByRole('button', { name: 'Create' }).click();
  const rule = page.getByRole('row', { name: /vendor_bill.*250\.5000/ });
  await rule.getByRole('button', { name: 'Edit' }).click();
  const edit = page.getByRole('dialog', { name: 'Edit approval rule' });
  await edit.getByLabel('Active').uncheck({ force: true });
  await edit.getByRole('button', { name: 'Save' }).click();
  await expect(rule).toContainText('Inactive');

  const asked = page.waitForRequest(/wfl\/decisions/);
  await page.getByRole('tab', { name: 'Decisions' }).click();
  expect([...new URL((await asked).url()).searchParams.keys()]).toEqual(['company_id']);
  const filtered = page.waitForRequest(/wfl\/decisions.*doc_id=12$/);
  await page.getByLabel('Doc ID').fill('12x');
  await filtered;
  await expect(page.getByText('No approval decisions')).toBeVisible();
});
