import type { Locator } from '@playwright/test';
import { expect, test } from '../../../../e2e/fixtures';

const OWNER = 'rahima@honey.example';

async function drag(from: Locator, to: Locator) {
  const { mouse } = from.page();
  await from.hover();
  await mouse.down();
  await to.hover({ position: { x: 60, y: 60 } });
  await to.hover({ position: { x: 64, y: 64 } });
  await mouse.up();
}

test('a dashboard profile can be built, saved, reopened and deleted', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/analytics/dashboard-builder');
  const library = page.getByRole('complementary', { name: 'Widget library' });
  const canvas = page.getByRole('list', { name: 'Dashboard builder' });
  const cards = canvas.getByRole('listitem');
  await expect(cards).toHaveCount(4);

  await library.getByRole('button', { name: 'Add: ANA-06 Agents' }).click();
  await expect(cards.last()).toContainText('Agent performance');
  await drag(library.getByText('Pending COD'), cards.first());
  await expect(cards.first()).toContainText('Pending COD');
  await drag(cards.first().getByRole('button', { name: 'Drag to reorder' }), cards.nth(2));
  await expect(cards.nth(2)).toContainText('Pending COD');
  await cards.last().getByLabel('Columns').selectOption('4');
  await cards.nth(1).getByRole('button', { name: 'Remove' }).click();

  await page.getByLabel('Profile name').fill('Team');
  await page.getByRole('button', { name: 'Save profile' }).click();
  await expect(page.getByRole('button', { name: 'Delete profile' })).toBeVisible();
  await page.reload();
  await page.getByPlaceholder('Select a profile').click();
  await page.getByRole('option', { name: 'Team' }).click();
  await expect(cards).toHaveCount(5);
  await expect(cards.nth(1)).toContainText('Pending COD');
  await expect(cards.last().getByLabel('Columns')).toHaveValue('4');

  await page.getByRole('button', { name: 'Delete profile' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Confirm' }).click();
  await expect(page.getByLabel('Profile name')).toHaveValue('New profile');
  await expect(cards).toHaveCount(4);
});

test('saving a role template again updates it instead of creating a second one', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/analytics/dashboard-builder');
  await page.getByText('Role templates').click();
  const name = page.getByLabel('Profile name');
  const save = page.getByRole('button', { name: 'Save profile' });
  await expect(name).toHaveValue('admin default');
  await save.click();
  await expect(page.getByRole('button', { name: 'Delete profile' })).toBeVisible();
  const changed = page.waitForRequest((request) => request.method() === 'PATCH');
  await name.fill('For admins');
  await save.click();
  await changed;
  await page.getByRole('combobox', { name: 'Role' }).click();
  await page.getByRole('option', { name: 'Ops' }).click();
  await expect(name).toHaveValue('ops default');
  await page.getByRole('combobox', { name: 'Role' }).click();
  await page.getByRole('option', { name: 'Admin' }).click();
  await expect(name).toHaveValue('For admins');

  await enterCrm('mitu@honey.example', '/analytics');
  const mine = page.getByRole('region', { name: 'My dashboard' });
  await expect(mine).toContainText(/Total Orders.*Revenue.*Net Profit.*Estimated Profit/s);
  await expect(mine).not.toContainText('Delivered Orders');
});
