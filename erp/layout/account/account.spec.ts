import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { SAMPLE_MFA_CODE, SAMPLE_PASSWORD } from '../../../services/people';

test.beforeEach(async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example');
  await page.getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'My Account' }).click();
});

test('changes the password once the user is signed in to the platform account', async ({
  page,
  platform,
  signIn,
}) => {
  await page.getByRole('button', { name: 'Security' }).click();
  const save = async (current: string) => {
    await page.getByLabel('Current Password').fill(current);
    await page.getByLabel(/^New Password/).fill('bees-make-honey-7');
    await page.getByLabel('Confirm New Password').fill('bees-make-honey-7');
    await page.getByRole('button', { name: 'Save' }).click();
    // Moving the mouse away closes the menu, but not before the result is shown.
    await page.mouse.move(200, 600);
  };
  await save(SAMPLE_PASSWORD);
  await expect(page.getByText('Sign in to Brimvale Account first')).toBeVisible();
  await signIn('rahima@honey.example');
  // The response gets lost, but the change has ended the account's login.
  platform.store.get(faults).add({ path: '/api/auth/change-password', lost: true });
  await save(SAMPLE_PASSWORD);
  await expect(page.getByText('Password updated.')).toBeVisible();
});

test('enables and disables two-factor authentication', async ({ page }) => {
  await page.getByRole('button', { name: 'Security' }).click();
  await page.getByRole('tab', { name: 'Two-Factor Auth' }).click();
  await page.getByRole('button', { name: 'Enable 2FA' }).click();
  await expect(page.getByRole('img', { name: '2FA QR' })).toBeVisible();
  await page.getByLabel('6-digit code').fill('000000');
  await page.getByRole('button', { name: 'Confirm and enable' }).click();
  await expect(page.getByRole('alert')).toContainText('Wrong code.');
  await page.getByLabel('6-digit code').fill(` ${SAMPLE_MFA_CODE} `);
  await page.getByRole('button', { name: 'Confirm and enable' }).click();
  await page.getByRole('button', { name: 'Got it' }).click();
  await expect(page.getByText('8 backup codes remaining')).toBeVisible();
  await page.getByLabel('Authenticator/backup code').fill(SAMPLE_MFA_CODE);
  await page.getByRole('button', { name: 'Disable 2FA' }).click();
  await expect(page.getByRole('button', { name: 'Enable 2FA' })).toBeVisible();
});

test('saves the profile, and ends the current session after a confirmation', async ({ page, platform }) => {
  platform.store.get(faults).add({ path: '/erp/api/gateway/me', method: 'GET', status: 500, times: 9 });
  await page.reload();
  await page.getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'My Account' }).click();
  await page.getByRole('button', { name: 'Profile' }).click();
  const retry = page.getByRole('dialog').getByRole('button', { name: 'Retry' });
  await expect(retry).toBeVisible();
  platform.store.get(faults).clear();
  await retry.click();
  await page.getByRole('button', { name: 'Edit', exact: true }).click();
  await page.getByLabel('Name').fill('Rahima Khatun');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByText('Profile saved')).toBeVisible();
  await expect(page.getByRole('dialog').getByText('Rahima Khatun')).toBeVisible();

  await page.getByRole('button', { name: 'Active Sessions' }).click();
  await page.getByRole('listitem').filter({ hasText: 'Current session' }).getByRole('button').click();
  await page.getByRole('button', { name: 'Confirm' }).click();
  await expect(page).toHaveURL(/\/erp\/auth\?logout=1$/);
});
