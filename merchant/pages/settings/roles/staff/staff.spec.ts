import { expect, test } from '../../../../../e2e/fixtures';
import { faults } from '../../../../../services/core/faults';
import { outbox } from '../../../../../services/core/outbox';
import { SAMPLE_PASSWORD } from '../../../../../services/people';

const OWNER = 'rahima@honey.example';

test('a user is invited once, even if the response is lost', async ({ page, platform, enterCrm }) => {
  await enterCrm(OWNER, '/settings/roles');
  await page.getByRole('button', { name: 'Add user' }).click();
  const dialog = page.getByRole('dialog');
  const invite = dialog.getByRole('button', { name: 'Invite user' });
  await dialog.getByRole('textbox', { name: 'Email' }).fill('sadia@honey');
  await expect(dialog.getByText('Enter a valid email address')).toBeVisible();
  await expect(invite).toBeDisabled();
  await dialog.getByRole('textbox', { name: 'Email' }).fill(' sadia@honey.example ');

  platform.store.get(faults).add({ path: '/crm/api/v1/auth/invites/', method: 'POST', lost: true });
  await invite.click();
  await expect(page.getByText('Invite sent')).toBeVisible();
  await expect(page.getByRole('row', { name: 'sadia@honey.example' })).toHaveCount(1);
  const mails = platform.store.get(outbox).sent.filter(({ to }) => to === 'sadia@honey.example');
  expect(mails).toHaveLength(1);
});

test('an existing user can be added, and a CSV invite shows its result after a lost response', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/roles');
  await page.getByRole('button', { name: 'Add user' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByRole('tab', { name: 'Existing user' }).click();
  await dialog.getByLabel('Search accounts').fill('nabila');
  await dialog.getByRole('button', { name: 'Nabila Rahman' }).click();
  await dialog.getByRole('button', { name: 'Add user' }).click();
  await expect(page.getByText('User added (active)')).toBeVisible();
  await expect(dialog).toBeHidden();

  await page.getByRole('button', { name: 'Add user' }).click();
  await dialog.getByRole('tab', { name: 'Bulk CSV invite' }).click();
  await dialog
    .getByRole('textbox')
    .fill(
      'email,full_name,role\na@honey.example,Abdul Karim,user\nnobody@brimvale.example,Twice,user\nno address,X,user\n',
    );
  platform.store.get(faults).add({ path: '/crm/api/v1/auth/invites/bulk/', lost: true });
  await dialog.getByRole('button', { name: 'Bulk CSV invite' }).click();
  await expect(page.getByText('1 invites sent, 2 failed')).toBeVisible();

  await enterCrm('nobody@brimvale.example');
  await expect(page.getByRole('banner')).toBeVisible();
});

test('a user can be edited, and get an extra permission and a new email address', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/roles');
  const row = page.getByRole('row', { name: 'Arif Hossain' });
  await row.getByRole('button', { name: 'Edit' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByLabel('Full name')).toBeFocused();
  await dialog.getByRole('tab', { name: 'Permissions' }).click();
  const purchase = dialog.getByRole('switch', { name: 'Purchase' });
  await purchase.press('Space');
  await expect(purchase).toBeChecked();
  await expect(purchase).toHaveAccessibleDescription('override');
  await purchase.press('Space');
  await expect(purchase).toHaveAccessibleDescription('role default');

  await dialog.getByRole('tab', { name: 'Details' }).click();
  await dialog.getByRole('button', { name: 'Change email' }).click();
  await dialog.getByLabel('New email').fill('arif.h@honey.example');
  await dialog.getByLabel('Your current login password').fill('wrong');
  await dialog.getByRole('button', { name: 'Change email' }).click();
  await expect(dialog.getByText('Your current password is incorrect.')).toBeVisible();
  await dialog.getByLabel('Your current login password').fill(SAMPLE_PASSWORD);
  await dialog.getByRole('button', { name: 'Change email' }).click();
  await expect(dialog.getByText('Email updated.')).toBeVisible();

  await dialog.getByLabel('Department').fill('Night desk');
  const manager = dialog.getByRole('combobox', { name: 'Reporting manager' });
  await manager.fill('Nobody here');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(manager).toBeFocused();
  await manager.fill('poly');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog).toBeHidden();
  await expect(row).toContainText('arif.h@honey.example');
  await row.getByRole('button', { name: 'View' }).click();
  await expect(dialog).toContainText('Night desk');
});

test('a user can be suspended, reactivated and made owner', async ({ page, enterCrm }) => {
  await enterCrm(OWNER, '/settings/roles');
  const row = page.getByRole('row', { name: 'Arif Hossain' });
  await row.getByRole('button', { name: 'Suspend' }).click();
  await expect(row).toContainText('Suspended');
  await row.getByRole('button', { name: 'Reactivate' }).click();
  await expect(row).toContainText('Active');
  await row.getByRole('button', { name: 'Transfer ownership' }).click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(row).toContainText('Owner');
});

test('two users can be suspended without waiting for the first response', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/settings/roles');
  const rows = ['Arif Hossain', 'Poly Begum'].map((name) => page.getByRole('row', { name }));
  platform.store.get(faults).add({ path: '/crm/api/v1/auth/users/', method: 'POST', delay: 1500 });
  for (const row of rows) await row.getByRole('button', { name: 'Suspend' }).click();
  for (const row of rows) await expect(row).toContainText('Suspended');

  // Each error is shown in the visible area, also when scrolled down, and doesn't move the rows.
  await page.setViewportSize({ width: 390, height: 500 });
  for (const _ of rows) {
    platform.store.get(faults).add({ path: '/crm/api/v1/auth/users/', method: 'POST', status: 503 });
    const button = page
      .getByRole('row', { name: 'Arif Hossain' })
      .getByRole('button', { name: 'Reactivate' });
    await button.scrollIntoViewIfNeeded();
    const buttonBox = await button.boundingBox();
    await button.click();
    await expect(page.getByRole('alert')).toBeInViewport();
    expect(await button.boundingBox()).toEqual(buttonBox);
  }
});
