import { expect, fillSignIn, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';

const EMAIL = 'rahima@honey.example';

test('a forgotten password can be reset with an emailed link, which works only once', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(EMAIL);
  await page.goto('/account/settings/security');
  await page.getByRole('link', { name: 'Forgot your current password?' }).click();
  await page.getByRole('textbox', { name: 'Email', exact: true }).fill(EMAIL);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('a reset link has been sent');

  const link = platform.store.get(outbox).last(EMAIL)?.link ?? '';
  const choose = async (password: string, again = password) => {
    await page.getByLabel('New password', { exact: true }).fill(password);
    await page.getByLabel('Confirm new password').fill(again);
    await page.keyboard.press('Enter');
  };
  await page.goto(link);
  await choose('mustard-fields', 'mustard-field');
  await expect(page.getByRole('alert')).toHaveText('Passwords do not match.');
  await choose('mustard');
  await expect(page.getByRole('alert')).toContainText('too short');
  platform.store.get(faults).add({ path: '/api/auth/reset-password', lost: true });
  await choose('mustard-fields');
  await expect(page.getByRole('alert')).toContainText('Password updated.');

  // This browser's own session has ended, too.
  await page.getByRole('link', { name: 'Log in' }).click();
  await fillSignIn(page, EMAIL, 'mustard-fields');
  await expect(page.getByRole('button', { name: 'Account menu' })).toBeVisible();

  await page.goto(link);
  await choose('mustard-flowers');
  await expect(page.getByRole('alert')).toHaveText('This link has already been used.');
  await page.getByRole('link', { name: 'Send reset link' }).click();
  await expect(page.getByLabel('Email')).toBeVisible();
});
