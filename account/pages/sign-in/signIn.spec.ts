import { expect, fillSignIn, test } from '../../../e2e/fixtures';
import { installPhone } from '../../../e2e/phone';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';
import { SAMPLE_MFA_CODE, SAMPLE_PASSWORD } from '../../../services/people';

test('signs in with the keyboard alone, stays signed in, and signs out', async ({ page }) => {
  await page.goto('/account/shop');
  await expect(page.getByLabel('Email')).toBeFocused();
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Brimvale Account');
  await page.keyboard.type('rahima@honey.example');
  await page.keyboard.press('Tab');
  await page.keyboard.type('wrong');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Wrong email or password.');

  await page.getByLabel('Password', { exact: true }).focus();
  await page.keyboard.press('Control+A');
  await page.keyboard.type(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'My Apps' })).toBeVisible();

  await page.reload();
  await expect(page.getByPlaceholder('Search products…')).toBeVisible();

  await page.getByRole('button', { name: 'Account menu' }).press('Enter');
  await page.getByRole('menuitem', { name: 'Log out' }).press('Enter');
  await expect(page).toHaveURL(/\/account\/login$/);
  await page.goto('/account/');
  await expect(page).toHaveURL(/\/account\/login$/);
});

test('accepts an authenticator code or an unused backup code as the second factor', async ({ page }) => {
  const verify = page.getByRole('button', { name: 'Verify & log in' });

  await page.goto('/account/login');
  await fillSignIn(page, 'mitu@honey.example');
  await expect(verify).toBeDisabled();
  await page.keyboard.type('000000');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Wrong code.');
  await expect(verify).toBeDisabled();
  await page.keyboard.type(SAMPLE_MFA_CODE);
  await verify.click();
  await expect(page.getByRole('heading', { name: 'My Apps' })).toBeVisible();

  await page.context().clearCookies();
  await page.goto('/account/login');
  await fillSignIn(page, 'mitu@honey.example');
  await page.getByRole('button', { name: 'Back to password' }).click();
  await expect(page.getByLabel('Email')).toHaveValue('mitu@honey.example');
  await page.getByRole('button', { name: 'Log in' }).click();
  await page.getByRole('button', { name: 'Use a backup code' }).click();
  await page.keyboard.type(' A1B2C3D4E5 ');
  await expect(page.getByPlaceholder('Backup code')).toHaveValue('a1b2c3d4e5');
  await verify.click();
  await expect(page.getByRole('heading', { name: 'My Apps' })).toBeVisible();
});

test('a sign-in started in a product continues here with the second factor', async ({ page, request }) => {
  const data = { email: 'mitu@honey.example', password: SAMPLE_PASSWORD };
  const { pre_token } = await (await request.post('/api/auth/login', { data })).json();
  await page.goto(`/login#pre_token=${pre_token}`);
  await expect(page.getByText('Enter the 6-digit code from your authenticator app.')).toBeVisible();
  expect(page.url()).not.toContain(pre_token);
  await page.keyboard.type(SAMPLE_MFA_CODE);
  await page.getByRole('button', { name: 'Verify & log in' }).click();
  await expect(page.getByRole('heading', { name: 'My Apps' })).toBeVisible();
});

test('the menu and the sign-out still work when a page fails to load', async ({ page, signIn }) => {
  await signIn('rahima@honey.example');
  await page.goto('/account/');
  await expect(page.getByPlaceholder('Search products…')).toBeVisible();
  await page.context().setOffline(true);
  await page.getByRole('link', { name: 'Job' }).click();
  await expect(page.getByRole('alert')).toContainText('This could not be loaded.');
  await page.context().setOffline(false);
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('alert')).toBeHidden();
  await page.getByRole('button', { name: 'Account menu' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await expect(page).toHaveURL(/\/account\/login$/);
});

test('a user with an unverified email can request a new verification email', async ({ page, platform }) => {
  await page.goto('/account/login');
  await fillSignIn(page, 'unverified@brimvale.example');
  await page.getByRole('button', { name: 'Resend verification email' }).click();
  await expect(page.getByText('If an unverified account exists')).toBeVisible();
  expect(platform.store.get(outbox).last('unverified@brimvale.example')?.link).toContain(
    '/verify-email?token=',
  );
});

test('a consumer can sign in to the consumer portal with a code sent to the phone', async ({
  page,
  platform,
}) => {
  await page.goto('/account/login');
  await page.getByRole('tab', { name: 'Personal' }).click();
  await page.getByLabel('Enter your mobile number').fill('+88 01711-000001');
  await page.keyboard.press('Enter');
  await expect(page.getByText('sent to 01711000001')).toBeVisible();
  // The phone discards the page while the code is read in another app.
  await page.reload();
  await page.getByLabel('sent to 01711000001').first().click();
  await page.keyboard.type(platform.store.get(outbox).last('01711000001')?.code ?? '');
  await page.getByRole('button', { name: 'Verify' }).click();
  await expect(page).toHaveURL(/\/customer\/(?!sso)/);
});

test('shows an error message with a reload button when the account service fails', async ({
  page,
  platform,
}) => {
  platform.store.get(faults).add({ path: '/api/link/suggestions', status: 401, html: true });
  await page.goto('/account/support');
  await expect(page.getByRole('alert')).toContainText('Unable to reach the account service');
  await page.getByRole('button', { name: 'Reload page' }).click();
  await expect(page.getByRole('heading', { name: 'Support' })).toBeVisible();
});

test('keeps the email and password in the form when the sign-in request fails', async ({
  page,
  platform,
}) => {
  await page.goto('/account/login');
  await expect(page.getByLabel('Email')).toBeFocused();
  platform.store.get(faults).add({ path: '/api/', cut: true });
  await fillSignIn(page, 'rahima@honey.example');
  await expect(page.getByRole('alert')).toContainText('Brimvale cannot be reached.');
  platform.store.get(faults).clear();
  await page.getByRole('button', { name: 'Log in' }).click();
  await expect(page.getByRole('heading', { name: 'My Apps' })).toBeVisible();
});

test('signing out in the phone app opens the start page’s log-out', async ({ page, signIn }) => {
  await signIn('rahima@honey.example');
  await installPhone(page);
  await page.goto('/account/');
  await page.getByRole('button', { name: 'Account menu' }).click();
  const left: string[] = [];
  page.on('request', (request) => {
    if (request.isNavigationRequest()) left.push(new URL(request.url()).search);
  });
  await page.getByRole('menuitem', { name: 'Log out' }).click();
  await expect.poll(() => left).toEqual(['?logout=1']);
});
