import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const STAFF = 'founder@brimvale.example';
const OWNER = 'rahima@honey.example';

test('only platform staff can open the staff pages', async ({ page, request, signIn }) => {
  await signIn(OWNER);
  const asked: string[] = [];
  page.on('request', (one) => asked.push(new URL(one.url()).pathname));
  for (const name of ['function-controller', 'badges', 'announcements']) {
    await page.goto(`/account/settings/${name}`);
    await expect(page.getByPlaceholder('Search products…')).toBeVisible();
  }
  expect(asked.filter((path) => /founder|function-controller\/$/.test(path))).toEqual([]);

  await signIn(OWNER, request);
  for (const path of ['function-controller', 'founder/badges', 'founder/announcements']) {
    expect((await request.get(`/api/${path}/`)).status(), path).toBe(403);
  }
});

test('staff can disable a function for all users after a confirmation', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(STAFF);
  await page.goto('/account/settings/function-controller');
  await page.getByPlaceholder('Search by name or key').fill('invoices');
  await expect(page.getByRole('row')).toHaveCount(2);
  const row = page.getByRole('row', { name: 'account.invoices' });
  const status = row.getByRole('combobox');
  await status.click();
  await page.getByRole('option', { name: 'OFF' }).click();
  const dialog = page.getByRole('dialog', { name: 'Disable for all users?' });
  await expect(dialog).toContainText('account.invoices: on → off');
  await dialog.getByRole('button', { name: 'Cancel' }).click();
  await expect(status).toHaveValue('ON');
  await expect(status).toBeFocused();

  await status.click();
  await page.getByRole('option', { name: 'OFF' }).click();
  platform.store
    .get(faults)
    .add({ path: '/api/function-controller/', method: 'PATCH', status: 403, body: { detail: 'Not today.' } });
  const confirm = dialog.getByRole('button', { name: 'Confirm' });
  await confirm.click();
  await expect(dialog.getByRole('alert')).toContainText('Not today.');
  await confirm.click();
  await expect(dialog).toBeHidden();
  await expect(status).toHaveValue('OFF');
  await expect(row).toContainText('Account #2');

  await signIn(OWNER);
  await page.goto('/account/');
  await expect(page.getByRole('link', { name: 'Shop' })).toBeVisible();
  await expect(page.getByRole('link', { name: 'Invoices' })).toBeHidden();
});

test('a changed price badge is shown on the product’s card', async ({ page, platform, signIn }) => {
  await signIn(STAFF);
  await page.goto('/account/settings/badges');
  const row = page.getByRole('row', { name: 'Garments' });
  platform.store.get(faults).add({ path: '/api/founder/badges/', method: 'PATCH', status: 500 });
  await row.getByRole('radio', { name: 'Free' }).press('Space');
  await expect(page.getByText('Could not update the badge.')).toBeVisible();
  await expect(row.getByRole('radio', { name: 'Paid' })).toBeChecked();
  await row.getByRole('radio', { name: 'Free' }).press('Space');
  await expect(row.getByRole('radio', { name: 'Free' })).toBeChecked();
  await page.goto('/account/');
  await expect(page.getByRole('button', { name: /^Garments/ })).toContainText('Free');
});

test('an announcement is shown in the hub and the CRM until staff hide it', async ({
  page,
  platform,
  signIn,
  enterCrm,
}) => {
  await signIn(STAFF);
  await page.goto('/account/settings/announcements');
  const publish = page.getByRole('button', { name: 'Publish' });
  await page.getByLabel('Title').fill('Eid holidays');
  await expect(publish).toBeDisabled();
  await page.getByLabel('Message').fill('Support is closed on Friday.');
  // It is published, but the response gets lost.
  platform.store.get(faults).add({ path: '/api/founder/announcements/', method: 'POST', lost: true });
  await publish.click();
  await expect(page.getByText('Announcement published')).toBeVisible();
  const item = page.getByRole('article', { name: 'Eid holidays' });
  await expect(item).toContainText('Pushed');
  await expect(page.getByRole('article')).toHaveCount(4);
  await page.getByRole('button', { name: 'Announcements', exact: true }).click();
  await expect(page.getByRole('dialog').getByText('Eid holidays')).toBeVisible();
  await page.keyboard.press('Escape');

  await enterCrm(OWNER);
  await page.getByTestId('header-announcements').click();
  await expect(page.getByRole('dialog').getByText('Eid holidays')).toBeVisible();

  await page.goto('/account/settings/announcements');
  await page.getByRole('switch', { name: 'Active: Eid holidays' }).click();
  await expect(item).toContainText('Hidden');
  await page.getByRole('button', { name: 'Announcements', exact: true }).click();
  await expect(page.getByRole('dialog').getByText('Couriers are closed')).toBeVisible();
  await expect(page.getByRole('dialog').getByText('Eid holidays')).toBeHidden();
});
