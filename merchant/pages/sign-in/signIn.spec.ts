import { expect, fillSignIn, issueCrmLoginCode, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { logins } from '../../../services/core/logins';
import { staff } from '../../../services/crm/staff/staff';
import { SAMPLE_PASSWORD } from '../../../services/people';

const OWNER = 'rahima@honey.example';

test('signing in opens the requested page, and the user stays signed in after a reload', async ({ page }) => {
  await page.goto('/crm/contacts?sub_status=vip');
  await page.getByLabel('Email').fill(` ${OWNER.toUpperCase()} `);
  await page.getByLabel('Password', { exact: true }).fill('wrong');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('Account API error (401)');

  await page.getByLabel('Password', { exact: true }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/crm\/contacts$/);
  await page.reload();
  await expect(page).toHaveURL(/\/crm\/contacts$/);
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();
});

test('another user can sign in during a session, and a wrong password does not end it', async ({ page }) => {
  const me = page.getByRole('button', { name: 'My Account' });
  const signIn = async (email: string, password?: string) => {
    await page.goto('/crm/login');
    await fillSignIn(page, email, password);
  };
  await signIn(OWNER);
  await expect(me).toHaveText('RA');
  await signIn('arif@honey.example', 'wrong');
  await expect(page.getByRole('alert')).toContainText('Account API error (401)');
  await page.goto('/crm/');
  await expect(me).toHaveText('RA');

  await signIn(OWNER);
  await expect(me).toHaveText('RA');
  await signIn('arif@honey.example');
  await expect(me).toHaveText('AH');
});

test('the account hub asks for the second factor, not for the password again', async ({ page, signIn }) => {
  // Another user is still signed in there.
  await signIn(OWNER);
  await page.goto('/crm/login');
  await page.getByLabel('Email').fill('mitu@honey.example');
  await page.getByLabel('Password', { exact: true }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/account\/login$/);
  await expect(page.getByLabel('Password', { exact: true })).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Verify' })).toBeVisible();
});

test('a user who is deactivated in one company can still open another one', async ({ page, platform }) => {
  const email = 'three@brimvale.example';
  const former = platform.store
    .company(1)
    .get(staff)
    .find((member) => member.email === email);
  Object.assign(former ?? {}, { status: 'inactive' });
  await page.goto('/crm/login');
  await fillSignIn(page, email);
  await expect(page.getByRole('alert')).toContainText('closed your access');
  await page.getByRole('link', { name: 'My Apps' }).click();
  const other = page.getByRole('listitem').filter({ hasText: 'Padma Crafts' });
  await other.getByRole('button', { name: 'Open' }).click();
  await expect(page.getByRole('banner').getByRole('button', { name: 'My Account' })).toBeVisible();
});

test('a sign-in code is sent only once, and cannot be used again', async ({ page, platform }) => {
  const redeemed: string[] = [];
  page.on('request', (request) => {
    if (request.url().includes('/api/v1/sso/consume')) redeemed.push(request.url());
  });
  const code = issueCrmLoginCode(platform, OWNER);
  await page.goto(`/merchant/index.html?code=${code}`);
  await expect(page).toHaveURL(/\/merchant\/$/);
  expect(redeemed).toHaveLength(1);

  await page.goto(`/crm/sso/consume?code=${code}`);
  await expect(page.getByRole('alert')).toContainText('already used');
  await page.getByRole('button', { name: 'Back to login' }).click();
  await expect(page.getByLabel('Email')).toBeVisible();
});

test('an expired token is refreshed once for several requests', async ({ page, platform, enterCrm }) => {
  await enterCrm(OWNER);
  let renewals = 0;
  page.on('request', (request) => {
    if (request.url().includes('/token/refresh/')) renewals += 1;
  });
  platform.store.get(logins).expireAccessTokens();
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Dashboard' })).toBeVisible();
  await page.goto('/crm/contacts');
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();
  expect(renewals).toBe(1);
});

test('a gateway error during a token refresh keeps the session, and a refused refresh ends it', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER);
  platform.store.get(logins).expireAccessTokens();
  platform.store.get(faults).add({ path: '/crm/api/v1/auth/token/refresh/', status: 404, html: true });
  await page.goto('/crm/contacts');
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();

  platform.store.get(logins).end(() => true);
  await page.goto('/crm/contacts');
  await expect(page).toHaveURL(/\/crm\/login$/);
  await expect(page.getByRole('link', { name: 'Forgot password?' })).toBeVisible();
  expect(await page.evaluate(() => localStorage.getItem('brimvale.crm.access_token'))).toBeNull();
});
