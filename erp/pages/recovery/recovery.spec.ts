import { readFile } from 'node:fs/promises';
import { expect, fillSignIn, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';
import { SAMPLE_PASSWORD } from '../../../services/people';

test('pauses the business, and reactivates it with the recovery file', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/settings/business');
  await page.getByRole('textbox', { name: 'Current password' }).fill(SAMPLE_PASSWORD);
  await page.getByLabel('Confirmation').fill('pause');
  await page.getByRole('button', { name: 'Continue to OTP' }).click();
  await expect(page.getByText('Type PAUSE exactly to confirm.')).toBeVisible();
  await page.getByLabel('Confirmation').fill('PAUSE');
  await page.getByRole('button', { name: 'Continue to OTP' }).click();

  await page.getByRole('button', { name: 'Send OTP' }).click();
  await page.getByLabel('OTP code').waitFor();
  const code = platform.store.get(outbox).last('rahima@honey.example')?.code;
  await page.getByLabel('OTP code').fill(String(code));
  await page.getByRole('button', { name: 'Verify OTP' }).click();

  await page.getByRole('textbox', { name: 'File password', exact: true }).fill('modhu-ghor-26');
  await page.getByRole('textbox', { name: 'Confirm file password' }).fill('modhu-ghor-26');
  await page.getByRole('button', { name: 'Continue to download' }).click();
  platform.store.get(faults).add({ path: '/erp/api/account/pause/generate', lost: true });
  const saved = page.waitForEvent('download');
  await page.getByRole('button', { name: /Generate & download/ }).click();
  await saved;
  const other = await page.context().newPage();
  await other.goto('/erp/bank');
  await expect(other.getByRole('heading', { name: 'Reactivate your account' })).toBeVisible();
  await other.close();
  // The file can be saved again until the owner leaves, even if the layout and other tabs notice the pause.
  const again = page.waitForEvent('download');
  await page.getByRole('button', { name: 'Save the recovery file again' }).click();
  const path = await (await again).path();
  await page.getByRole('button', { name: 'Go to reactivation' }).click();

  await expect(page).toHaveURL(/\/erp\/reactivate$/);
  await page.locator('input[type=file]').setInputFiles({
    name: 'brimvale.pause',
    mimeType: 'application/octet-stream',
    buffer: await readFile(path),
  });
  await page.getByRole('textbox', { name: 'File password' }).fill('wrong');
  await page.getByRole('button', { name: 'Reactivate' }).click();
  await expect(page.getByRole('alert')).toContainText('Wrong password');
  await page.getByRole('textbox', { name: 'File password' }).fill('modhu-ghor-26');
  await page.getByRole('button', { name: 'Reactivate' }).click();
  await expect(page.getByText('Account reactivated. You can now log in again.')).toBeVisible();
  await page.getByRole('link', { name: 'Go to log in' }).click();
  await expect(page.getByRole('status')).toContainText('go on where you were');
  await fillSignIn(page, 'rahima@honey.example');
  await expect(page).toHaveURL(/\/erp\/settings\/business$/);
});

test('shows the status and the recovery password after the account is deleted', async ({
  page,
  platform,
  enterErp,
}) => {
  // Without animations, the menu's entries don't move under the mouse.
  await page.emulateMedia({ reducedMotion: 'reduce' });
  await enterErp('rahima@honey.example');
  await page.getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('button', { name: 'Security' }).click();
  await page.getByRole('tab', { name: 'Delete Account' }).click();
  await page.getByRole('button', { name: 'Delete my account' }).click();
  await page.getByRole('textbox', { name: 'Current password' }).fill(SAMPLE_PASSWORD);
  await page.getByLabel('Type DELETE to confirm').fill('DELETE');
  await page.getByRole('button', { name: 'Permanently delete' }).click();
  await expect(page.getByRole('heading', { name: 'Account deletion status' })).toBeVisible();
  await expect(page.getByRole('status')).toContainText(/Queued|Backing up/);
  await expect(page).toHaveURL(platform.store.get(outbox).last('rahima@honey.example')?.link ?? '');

  platform.store.get(faults).add({ path: '/erp/api/account/deletion-status/reveal', lost: true });
  await page.getByRole('button', { name: 'Show my recovery password' }).click({ timeout: 20_000 });
  const copy = page.getByRole('button', { name: 'Copy' });
  await expect(copy).toBeVisible();
  // The passwords are shown only once, so another user's login in a second tab must not close the page.
  const other = await page.context().newPage();
  await other.goto('/erp/auth');
  await fillSignIn(other, 'shirin@honey.example');
  await other.getByRole('button', { name: 'Log out' }).click();
  await expect(other.getByRole('button', { name: 'Log in' })).toBeVisible();
  await expect(copy).toBeVisible();
  await page.goto('/erp/');
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
});
