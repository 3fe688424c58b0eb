import type { Page } from '@playwright/test';
import { expect, fillSignIn, test } from '../../../../e2e/fixtures';
import { authenticatorCode } from '../../../../services/core/authenticator';
import { faults } from '../../../../services/core/faults';
import { outbox } from '../../../../services/core/outbox';
import { SAMPLE_PASSWORD } from '../../../../services/people';

const EMAIL = 'rahima@honey.example';
const SETTINGS = '/account/settings/security';

const card = (page: Page, title: string) =>
  page.locator('.mantine-Card-root', { has: page.getByRole('heading', { name: title }) });

test('an invited user has to set a password before any other page opens', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn('reset@honey.example');
  // A small phone with its on-screen keyboard open.
  await page.setViewportSize({ width: 360, height: 370 });
  await page.clock.install();
  await page.goto('/account/shop');
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Set a new password');
  await expect(page.getByRole('heading', { name: 'Delete account' })).toBeHidden();
  // Password managers store the new password for this username.
  await expect(page.locator('[autocomplete="username"]')).toHaveValue('reset@honey.example');
  const change = async (current: string) => {
    await page.getByLabel('Current password').fill(current);
    await page.getByLabel('New password', { exact: true }).fill('mustard-fields');
    await page.getByLabel('Confirm new password').fill('mustard-fields');
    await page.getByRole('button', { name: 'Update password' }).click();
  };
  await change('guess');
  await expect(page.getByText('Your current password is incorrect.')).toBeVisible();
  await expect(page.getByLabel('Current password')).toHaveValue('guess');
  // The response gets lost, but the ended session shows that the password was changed.
  platform.store.get(faults).add({ path: '/api/auth/change-password', lost: true });
  platform.store.get(faults).add({ path: '/api/auth/logout', status: 500 });
  await change(SAMPLE_PASSWORD);
  await expect(page.getByText('You have been signed out of all devices.')).toBeInViewport({ ratio: 1 });
  await page.clock.fastForward(2500);
  await fillSignIn(page, 'reset@honey.example', 'mustard-fields');
  await expect(page.getByRole('radio', { name: 'My Apps' })).toBeChecked();
});

test('two-factor authentication can be enabled, used to sign in, and disabled', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(EMAIL);
  await page.goto(SETTINGS);
  const section = card(page, 'Two-factor authentication (2FA)');
  await section.getByRole('button', { name: 'Enable 2FA' }).click();
  const secret = (await section.locator('pre').textContent()) ?? '';
  const cells = section.getByRole('textbox');
  await expect(cells.first()).toBeFocused();
  const type = async (code: string) => {
    await cells.first().click();
    await page.keyboard.type(code);
  };
  const confirm = section.getByRole('button', { name: 'Verify code & enable' });
  await type('00000');
  await expect(confirm).toBeDisabled();
  await page.keyboard.type('0');
  await confirm.click();
  await expect(section.getByRole('alert')).toHaveText('Wrong code.');
  await expect(cells.first()).toHaveValue('');
  await type(authenticatorCode(secret));
  await confirm.click();
  await expect(section).toContainText('shown only once');
  await expect(section.getByText('On', { exact: true })).toBeVisible();
  await section.getByRole('button', { name: 'I saved my codes' }).click();

  await page.getByRole('button', { name: 'Account menu' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await fillSignIn(page, EMAIL);
  const verify = page.getByRole('button', { name: 'Verify & log in' });
  await expect(verify).toBeDisabled();
  await page.keyboard.type(authenticatorCode(secret));
  await verify.click();
  await expect(page.getByRole('button', { name: 'Account menu' })).toBeVisible();

  await page.goto(SETTINGS);
  await section.getByLabel('Current password').fill(SAMPLE_PASSWORD);
  platform.store.get(faults).add({ path: '/api/auth/mfa/disable', lost: true });
  await section.getByRole('button', { name: 'Disable 2FA' }).click();
  await expect(section.getByText('Off', { exact: true })).toBeVisible();
});

test('two-factor authentication is shown as enabled when the response with the codes is lost', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(EMAIL);
  await page.goto(SETTINGS);
  const section = card(page, 'Two-factor authentication (2FA)');
  await section.getByRole('button', { name: 'Enable 2FA' }).click();
  const secret = (await section.locator('pre').textContent()) ?? '';
  platform.store.get(faults).add({ path: '/api/auth/mfa/verify-setup', lost: true });
  await section.getByRole('textbox').first().click();
  await page.keyboard.type(authenticatorCode(secret));
  await page.keyboard.press('Enter');
  await expect(section.getByRole('alert')).toContainText('its backup codes did not arrive');
  await expect(section.getByRole('button', { name: 'Disable 2FA' })).toBeVisible();
});

test('a user can revoke the session on another device, and then their own', async ({
  page,
  platform,
  request,
  signIn,
}) => {
  await signIn(EMAIL, request);
  await signIn(EMAIL);
  await page.goto(SETTINGS);
  const section = card(page, 'Active sessions');
  const revoke = section.getByRole('button', { name: 'Revoke' });
  await expect(revoke).toHaveCount(2);
  platform.store.get(faults).add({ path: '/api/auth/sessions/revoke', lost: true });
  await revoke.first().click();
  await expect(revoke).toHaveCount(1);
  await expect(section.getByRole('alert')).toHaveCount(0);
  expect((await request.get('/api/auth/sessions')).status()).toBe(401);
  await revoke.click();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
});

test('the login email changes when the link in the mail is opened', async ({ page, platform, signIn }) => {
  await signIn(EMAIL);
  await page.goto(SETTINGS);
  const section = card(page, 'Change email');
  await section.getByLabel('New email').fill('rahima@new.example');
  await section.getByLabel('Current password').fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(section.getByRole('alert')).toContainText('Confirmation email sent to rahima@new.example.');
  await expect(section.getByLabel('Current email')).toHaveValue(EMAIL);

  const link = platform.store.get(outbox).last('rahima@new.example')?.link ?? '';
  const mail = await page.context().newPage();
  await mail.goto(link);
  await expect(mail.getByRole('alert')).toHaveText('Your login email is now rahima@new.example.');
  await mail.close();
  await page.evaluate(() => document.dispatchEvent(new Event('visibilitychange')));
  await expect(section.getByLabel('Current email')).toHaveValue('rahima@new.example');
  await page.goto(link);
  await expect(page.getByRole('alert')).toHaveText('This link has already been used.');
  await page.getByRole('link', { name: 'Back to account' }).click();
  await page.getByRole('button', { name: 'Account menu' }).click();
  await expect(page.getByText('rahima@new.example')).toBeVisible();

  // The next response gets lost, but the used link shows that the address was changed.
  const data = { current_password: SAMPLE_PASSWORD, new_email: EMAIL };
  await page.request.post('/api/auth/change-email/request', { data });
  platform.store.get(faults).add({ path: '/api/auth/change-email/confirm', lost: true });
  await page.goto(platform.store.get(outbox).last(EMAIL)?.link ?? '');
  await expect(page.getByRole('alert')).toHaveText('Your login email has been changed.');
});

test('a notification switch goes back when saving fails', async ({ page, platform, signIn }) => {
  await signIn(EMAIL);
  await page.goto(SETTINGS);
  const channel = page.getByRole('group', { name: 'Invoice due' }).getByRole('switch', { name: 'Email' });
  platform.store.get(faults).add({ path: '/api/notification-preferences', method: 'POST', status: 500 });
  await channel.click();
  await expect(page.getByText('Something went wrong at Brimvale.')).toBeVisible();
  await expect(channel).toBeChecked();
  await channel.click();
  await expect(channel).not.toBeChecked();
  await page.reload();
  await expect(channel).not.toBeChecked();
});

test('a section that failed to load can be loaded again with "Retry"', async ({ page, platform, signIn }) => {
  await signIn(EMAIL);
  for (const path of ['/api/notification-preferences', '/api/auth/sessions']) {
    platform.store.get(faults).add({ path, status: 500, html: true });
  }
  await page.goto(SETTINGS);
  for (const [title, content] of [
    ['Notification preferences', 'Invoice due'],
    ['Active sessions', 'This device'],
  ] as const) {
    const section = card(page, title);
    await expect(section.getByRole('alert')).toContainText('Something went wrong at Brimvale.');
    await section.getByRole('button', { name: 'Retry' }).click();
    await expect(section.getByText(content)).toBeVisible();
    await expect(section.getByRole('alert')).toBeHidden();
  }
});

test('a deleted account can no longer sign in', async ({ page, signIn }) => {
  await signIn(EMAIL);
  await page.goto(SETTINGS);
  const section = card(page, 'Delete account');
  await section.getByRole('button', { name: 'I want to delete my account' }).click();
  await section.getByLabel('Current password').fill('guess');
  await page.keyboard.press('Enter');
  await expect(section.getByRole('alert')).toHaveText('Your current password is incorrect.');
  await section.getByLabel('Current password').fill(SAMPLE_PASSWORD);
  await section.getByRole('button', { name: 'Permanently delete' }).click();
  await fillSignIn(page, EMAIL);
  await expect(page.getByRole('alert')).toHaveText('Wrong email or password.');
});
