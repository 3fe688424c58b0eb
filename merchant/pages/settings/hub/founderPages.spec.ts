import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';

const OWNER = 'rahima@honey.example';
const FOUNDER = 'founder@brimvale.example';

test('showing a menu entry also shows its group, and hiding this settings page can be undone', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/menu');
  // The switches on the cards still work while the cards can be dragged.
  await page.getByRole('switch', { name: 'Edit layout' }).press('Space');
  const followUps = page.getByRole('switch', { name: /^FUP (visible|hidden)$/ });
  await followUps.press('Space');
  await expect(followUps).not.toBeChecked();
  await expect(page.getByRole('switch', { name: /^FUP/ }).first()).toHaveAccessibleName('FUP hidden');

  await page.getByRole('textbox', { name: 'Search menus' }).fill('follow');
  await page.getByRole('switch', { name: /^HELP.FUP/ }).press('Space');
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('Follow-ups');
  await dialog.getByRole('button', { name: 'Confirm' }).click();
  await expect(followUps).toBeChecked();
  await expect(page.getByRole('switch', { name: /^HELP.FUP/ })).toBeChecked();

  await page.getByRole('textbox', { name: 'Search menus' }).fill('business');
  await page.getByRole('switch', { name: /^BUSINESS_SETTINGS/ }).press('Space');
  await expect(page.getByText('You do not have access to this page')).toBeVisible();
  await page.getByRole('button', { name: 'Undo' }).click();
  await expect(page.getByRole('heading', { name: 'Menu visibility' })).toBeVisible();
});

test('a founder can switch off a function and publish updates', async ({ page, platform, enterCrm }) => {
  await enterCrm(FOUNDER, '/settings');
  await page.getByRole('link', { name: /^Function Controller/ }).click();
  await page.getByLabel('Search by name or key').fill('menu.INB');
  await page.getByRole('combobox', { name: 'Status: Inbox' }).click();
  await page.getByRole('option', { name: 'OFF' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText('menu.INB: on → off');
  platform.store.get(faults).add({ path: '/crm/api/v1/function-controller/', method: 'PATCH', status: 503 });
  await dialog.getByRole('button', { name: 'Confirm' }).click();
  await expect(dialog.getByRole('alert')).toContainText('Could not update status');
  await dialog.getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByText('menu.INB → off')).toBeVisible();
  await page.getByRole('button', { name: 'Status change history' }).click();
  await expect(page.getByRole('dialog')).toContainText('ON → OFF');

  await page.goto('/crm/settings/new-update');
  await page.getByLabel('Scanner reads damaged labels').check();
  await page.getByRole('button', { name: 'Publish selected (1)' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Publish' }).click();
  await expect(page.getByRole('dialog', { name: 'Published' })).toContainText('4c1d2e7');
  await expect(page.getByText('Function Controller reminder')).toBeVisible();
});
