import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('adds a user, limits them to one category and removes them', async ({ page, platform, enterErp }) => {
  await enterErp('rahima@honey.example', '/users');
  await page.getByRole('button', { name: 'Create user' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Full name').fill('Tania Sultana');
  await dialog.getByLabel('Email').fill('tania@honey.example');
  await dialog.getByRole('textbox', { name: 'Password' }).fill('modhu-2026');
  await dialog.getByRole('combobox', { name: 'Role' }).click();
  await page.getByRole('option').last().click();
  // The response gets lost, but the new user is found.
  platform.store.get(faults).add({ path: '/erp/api/users/invite', lost: true });
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog).toBeHidden();
  const row = page.getByRole('listitem').filter({ hasText: 'Tania Sultana' });
  await expect(row).toHaveCount(1);
  await expect(row).toContainText('Has not logged in yet');

  await row.getByRole('button', { name: 'Access' }).click();
  const drawer = page.getByRole('dialog', { name: /Access — Tania/ });
  await drawer.getByRole('radio', { name: 'Selected only' }).first().click();
  await drawer.getByRole('button', { name: 'Save limit' }).click();
  await expect(drawer.getByRole('alert')).toContainText('Choose at least one category');
  await drawer.getByRole('combobox', { name: 'Allowed Categories' }).click();
  await page.getByRole('option').first().click();
  await page.keyboard.press('Escape');
  await drawer.getByRole('button', { name: 'Save limit' }).click();
  await expect(page.getByText('Limit saved')).toBeVisible();
  await page.reload();
  await row.getByRole('button', { name: 'Access' }).click();
  await expect(drawer.getByRole('radio', { name: 'Selected only' }).first()).toBeChecked();
  await expect(drawer.getByRole('radio', { name: 'No restrictions' }).last()).toBeChecked();
  await page.keyboard.press('Escape');

  await row.getByRole('button', { name: /Actions/ }).click();
  await page.getByRole('menuitem', { name: /Remove from/ }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Remove' }).click();
  await expect(row).toHaveCount(0);
});

test('does not add a user with an unknown role, or one who is no longer listed', async ({
  page,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/users');
  await page.getByRole('button', { name: 'Add existing user' }).click();
  const dialog = page.getByRole('dialog');
  const search = dialog.getByRole('searchbox');
  await search.fill('Arif');
  await dialog
    .getByRole('button', { name: /Arif Hossain/ })
    .first()
    .click();
  const role = dialog.getByRole('combobox', { name: 'Role' });
  await role.fill('viewer');
  await role.press('Tab');
  await expect(role).toHaveValue('Viewer');
  await role.fill('nothing');
  await role.press('Tab');
  await dialog.getByRole('button', { name: 'Add to company' }).click();
  await expect(role).toBeFocused();
  await expect(role).toHaveValue('nothing');
  await search.fill('Karim');
  await expect(dialog.getByRole('button', { name: /Karim/ }).first()).toBeVisible();
  await expect(role).toBeHidden();
  await expect(dialog.getByRole('button', { name: 'Add to company' })).toBeDisabled();
});

test('shows access limits that another user has changed meanwhile', async ({ page, platform, enterErp }) => {
  await enterErp('rahima@honey.example', '/users');
  const row = page.getByRole('listitem').filter({ hasText: 'Shirin' });
  const drawer = page.getByRole('dialog', { name: /Access — Shirin/ });
  await row.getByRole('button', { name: 'Access' }).click();
  await expect(drawer.getByRole('radio', { name: 'No restrictions' }).first()).toBeChecked();
  await page.keyboard.press('Escape');
  const body = { category_ids: [1] };
  platform.store.get(faults).add({ path: '/erp/api/users/category-locks', method: 'GET', status: 200, body });
  await row.getByRole('button', { name: 'Access' }).click();
  await expect(drawer.getByRole('radio', { name: 'Selected only' }).first()).toBeChecked();
});
