import type { Page } from '@playwright/test';
import {
  CONSUMER_API_CACHE,
  LAST_ROUTE_KEYS,
  PORTAL_KEY,
  REFRESH_KEYS,
  TOKEN_KEYS,
} from '../common/session/sharedKeys';
import { expect, issueCrmLoginCode } from '../e2e/fixtures';
import { phoneTest as test } from '../e2e/phone';
import { faults } from '../services/core/faults';
import { outbox } from '../services/core/outbox';
import { tenants } from '../services/erp/tenants';
import { companies, SAMPLE_PASSWORD } from '../services/people';

/** Simulates a restart of the app, optionally with the web view's storage lost. */
async function restart(page: Page, losesStorage = false): Promise<void> {
  await page.evaluate((isLost) => {
    sessionStorage.clear();
    if (isLost) localStorage.clear();
  }, losesStorage);
  await page.goto('/');
}

/** Taps on the splash, if it is still there. */
const skipSplash = (page: Page) => page.evaluate(() => document.getElementById('intro')?.click());

/** Counts how often the login card is shown on the pages opened from now on. */
async function watchCard(page: Page): Promise<() => number> {
  let count = 0;
  await page.exposeFunction('cardShown', () => {
    count += 1;
  });
  await page.addInitScript(() => {
    new MutationObserver(() => {
      const card = document.getElementById('card');
      if (card && getComputedStyle(card).visibility === 'visible') {
        (window as unknown as { cardShown(): void }).cardShown();
      }
    }).observe(document, { attributes: true, childList: true, subtree: true });
  });
  return () => count;
}

test('a new consumer signs in with a code, and stays signed in when the phone loses the storage', async ({
  page,
  phone,
  platform,
}) => {
  await page.goto('/');
  await skipSplash(page);
  await page.getByRole('button', { name: 'Sign up' }).click();
  await page.getByRole('textbox', { name: 'Mobile number' }).fill('০১৮১৯০০০০০১');
  await page.keyboard.press('Enter');
  const code = page.getByRole('textbox', { name: '6-digit OTP' });
  await code.fill('12');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Wrong code.');
  await code.fill(platform.store.get(outbox).last('01819000001')?.code ?? '');
  await page.keyboard.press('Enter');
  await page.getByRole('button', { name: 'Not now' }).click();
  await expect(page).toHaveURL(/\/customer\//);
  expect(phone.kept.get('brimvale_portal')).toBe('customer');

  const cardsShown = await watchCard(page);
  await restart(page, true);
  await expect(page).toHaveURL(/\/customer\//);
  expect(cardsShown()).toBe(0);
  // The refresh token alone is enough. The card may be shown if the service takes longer than the splash.
  phone.kept.delete(TOKEN_KEYS.customer);
  await restart(page, true);
  await expect(page).toHaveURL(/\/customer\//);
});

test('staff can sign in with a second factor, and a restart opens the product used last', async ({
  page,
  phone,
  platform,
}) => {
  await page.goto('/');
  await skipSplash(page);
  await page.getByRole('button', { name: 'Business login' }).click();
  await page.getByRole('textbox', { name: 'Email' }).fill(' Mitu@Honey.example ');
  await page.getByRole('textbox', { name: 'Password' }).fill('wrong');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Wrong email or password.');
  await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: '6-digit OTP' }).fill('000000');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Wrong code.');
  await page.getByRole('button', { name: 'Use a backup code' }).click();
  await page.getByRole('textbox', { name: 'Backup code' }).fill('A1B2C3D4E5');
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/account\//);
  expect(phone.kept.get('brimvale.last_business_email')).toBe('mitu@honey.example');

  await page.goto(`/merchant/index.html?code=${issueCrmLoginCode(platform, 'mitu@honey.example')}`);
  const crm = page.getByRole('button', { name: 'My Account' });
  await expect(crm).toBeVisible();
  const cardsShown = await watchCard(page);
  await page.reload();
  await expect(crm).toBeVisible();
  await restart(page);
  await expect(crm).toBeVisible();
  expect(cardsShown()).toBe(0);
  // A lost token is replaced by means of the platform account's login.
  await page.evaluate((key) => localStorage.removeItem(key), TOKEN_KEYS.merchant);
  phone.kept.delete(TOKEN_KEYS.merchant);
  await restart(page);
  await expect(crm).toBeVisible();
});

test('a new business account gets one workspace in each product, also when responses are lost', async ({
  page,
  phone,
  platform,
}) => {
  const email = 'sabina@honey.example';
  await page.setViewportSize({ width: 360, height: 400 });
  await page.goto('/');
  await skipSplash(page);
  await page.getByRole('button', { name: 'Business login' }).click();
  await page.getByRole('button', { name: 'Create business account' }).click();
  await page.getByRole('textbox', { name: 'Full name *' }).fill('Sabina Yasmin');
  await page.getByRole('textbox', { name: 'Mobile number *' }).fill('01711000077');
  await page.getByRole('textbox', { name: 'Business name *' }).fill('Sabina Sweets');
  await page.getByRole('textbox', { name: 'Email *' }).fill('Rahima@honey.example');
  await page.getByRole('textbox', { name: 'Password (at least 10 characters) *' }).fill('mustard-fields');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('An account with this email already exists.');
  await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
  await page.getByRole('textbox', { name: 'Email *' }).fill(email);
  const lose = (path: string) => platform.store.get(faults).add({ path, lost: true });
  platform.store.get(faults).add({ path: '/api/auth/signup', html: true });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Something went wrong');
  lose('/api/auth/signup');
  await page.keyboard.press('Enter');
  await expect(page.getByText(`Enter the 6-digit code we emailed to ${email}`)).toBeVisible();
  await page
    .getByRole('textbox', { name: '6-digit OTP' })
    .fill(platform.store.get(outbox).last(email)?.code ?? '');
  lose('/api/auth/verify-otp');
  // The response to the sign-in that checks whether the code was accepted gets lost, too.
  lose('/api/auth/login');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('You are offline');
  await page.getByRole('button', { name: 'Resend code' }).click();
  await expect(page.getByLabel('Company name')).toHaveValue('Sabina Sweets');
  expect(phone.kept.get('brimvale.last_business_email')).toBe(email);

  lose('/api/provision/crm');
  await page.getByRole('button', { name: 'Continue to Brimvale CRM' }).click();
  await expect(page.getByRole('button', { name: 'My account' })).toBeVisible();
  // The owner of a CRM company has no ERP books yet.
  await page.goto('/account/index.html?open=%2Fproducts%2Ferp');
  await page.getByRole('button', { name: 'Sign up' }).click();
  lose('/api/provision/erp');
  await page.getByRole('button', { name: 'Continue to Brimvale ERP' }).click();
  await expect(page.getByRole('button', { name: 'My Account' })).toBeVisible();
  const isHers = ({ name }: { name: string }) => name === 'Sabina Sweets';
  expect(platform.store.get(companies).filter(isHers)).toHaveLength(1);
  expect(platform.store.get(tenants).filter(isHers)).toHaveLength(1);
});

test('a user who never verified their email gets a new code when signing in', async ({ page, platform }) => {
  const email = 'unverified@brimvale.example';
  await page.goto('/');
  await skipSplash(page);
  await page.getByRole('button', { name: 'Business login' }).click();
  await page.getByRole('textbox', { name: 'Email' }).fill(email);
  await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
  platform.store.get(faults).add({ path: '/api/auth/login', html: true });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Something went wrong');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toHaveText('Please verify your email before logging in.');
  await page.getByRole('button', { name: 'Resend code' }).click();
  await expect(page.getByRole('alert')).toContainText('Code sent again');
  const code = platform.store.get(outbox).last(email)?.code ?? '';
  await page.getByRole('textbox', { name: '6-digit OTP' }).fill(code);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Account menu' })).toBeVisible();
});

test('a user has to change a password set by somebody else before the product opens', async ({
  page,
  phone,
}) => {
  phone.kept.set(PORTAL_KEY, 'merchant');
  await page.goto('/');
  await skipSplash(page);
  await page.getByRole('button', { name: 'Business login' }).click();
  await page.getByRole('button', { name: 'Forgot?' }).click();
  await expect(page.getByRole('heading', { name: 'Reset password' })).toBeVisible();
  await page.getByRole('link', { name: 'Log in' }).click();

  await page.getByRole('button', { name: 'Business login' }).click();
  phone.kept.set(PORTAL_KEY, 'merchant');
  await page.evaluate((key) => localStorage.setItem(key, 'merchant'), PORTAL_KEY);
  await page.getByRole('textbox', { name: 'Email' }).fill('reset@honey.example');
  await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('heading', { name: 'Set a new password' })).toBeVisible();
});

test('signs in from another device, where the services are not on localhost', async ({ page, platform }) => {
  await page.goto(platform.phoneOrigin.replace('localhost', '127.0.0.1'));
  await skipSplash(page);
  await page.getByRole('button', { name: 'Business login' }).click();
  await page.getByRole('textbox', { name: 'Email' }).fill('rahima@honey.example');
  await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/account\//);
});

test('signing in deletes the cached data of the previous consumer', async ({ page }) => {
  await page.goto('/brand/logo.png');
  await page.evaluate(
    async ([token, route, cache]) => {
      localStorage.setItem(token, 'old');
      localStorage.setItem(route, '/orders/2029001');
      await (await caches.open(cache)).put('/customer/api/v1/orders/2029001/', new Response('{}'));
    },
    [TOKEN_KEYS.customer, LAST_ROUTE_KEYS.customer, CONSUMER_API_CACHE] as const,
  );
  await page.goto('/index.html?switch=1');
  await page.getByPlaceholder('Email or mobile number').fill('01711000002');
  await page.keyboard.press('Enter');
  await page.getByRole('textbox', { name: 'Password' }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page).toHaveURL(/\/customer\/$/);
  const isKept = await page.evaluate(
    async (cache) => Boolean(await (await caches.open(cache)).match('/customer/api/v1/orders/2029001/')),
    CONSUMER_API_CACHE,
  );
  expect(isKept).toBe(false);
});

test('signing out deletes all tokens from the device', async ({ page, phone, platform }) => {
  await page.context().request.post(`${platform.origin}/api/auth/login`, {
    data: { email: 'rahima@honey.example', password: SAMPLE_PASSWORD },
  });
  await page.goto('/brand/logo.png');
  const keys = [PORTAL_KEY, ...Object.values(TOKEN_KEYS), ...Object.values(REFRESH_KEYS)];
  await page.evaluate((names) => {
    for (const name of names) localStorage.setItem(name, 'merchant');
  }, keys);
  for (const name of keys) phone.kept.set(name, 'merchant');

  await page.goto('/index.html?logout=1');
  await expect(page.getByRole('button', { name: 'Continue' })).toBeVisible();
  expect(await page.evaluate(() => Object.keys(localStorage))).toEqual([]);
  expect([...phone.kept.keys()]).toEqual([]);
  await expect
    .poll(async () => (await page.context().request.get(`${platform.origin}/api/link/suggestions`)).status())
    .toBe(401);
});

test('an expired session leads to the login card, not into a reload loop', async ({ page, platform }) => {
  platform.store.get(faults).add({ path: '/', status: 401, times: 1_000 });
  let loads = 0;
  page.on('load', () => {
    loads += 1;
  });
  for (const portal of ['merchant', 'customer', 'account'] as const) {
    await page.goto('/brand/logo.png');
    const claims = btoa(JSON.stringify({ tenant_id: 1, user_id: 1, role: 'owner' }));
    await page.evaluate((stored) => Object.assign(localStorage, stored), {
      [PORTAL_KEY]: portal,
      [TOKEN_KEYS[portal]]: `x.${claims}.x`,
    });
    loads = 0;
    await restart(page);
    await expect(page).toHaveURL(/switch=1/);
    await expect(page.getByRole('button', { name: 'Continue' })).toBeVisible();
    await page.waitForLoadState();
    // The start page, the portal, the start page again.
    expect(loads, portal).toBe(3);
  }
});

test('the login card shows in time even when the main script fails', async ({ page }) => {
  await page.clock.install({ time: 0 });
  await page.clock.pauseAt(1_000);
  await page.route('**/*', async (route) => {
    const html = await (await route.fetch()).text();
    const start = html.lastIndexOf('<script>');
    await route.fulfill({
      contentType: 'text/html',
      body: `${html.slice(0, start)}<script>throw new Error()</script></body></html>`,
    });
  });
  await page.goto('/');
  await page.clock.runFor(4_900);
  await expect(page.getByRole('heading', { name: 'Welcome back' })).toBeHidden();
  await page.clock.runFor(100);
  await expect(page.getByRole('button', { name: 'Continue' })).toBeVisible();
});

test('an app update is not applied by itself while the user is typing', async ({ page, phone }) => {
  await page.goto('/');
  await skipSplash(page);
  const switches = () => phone.calls.filter(([name]) => name === 'BundleUpdater.switchTo').length;
  await page.getByPlaceholder('Email or mobile number').fill('0');
  await phone.emit('BundleUpdater', 'downloadProgress', { percent: 37.6 });
  await expect(page.getByRole('status')).toContainText('Downloading update… 38%');
  await phone.emit('BundleUpdater', 'downloadComplete', { bundle: { id: 'b2' } });
  await phone.emit('BundleUpdater', 'updateAvailable');
  await expect(page.getByRole('status')).toContainText('Update ready');
  expect(switches()).toBe(0);
  await page.getByRole('button', { name: 'Apply now' }).click();
  await expect.poll(switches).toBe(1);

  phone.answers['BundleUpdater.list'] = () => ({ bundles: [{ id: 'b3', status: 'pending' }] });
  await page.reload();
  await expect.poll(switches).toBe(2);
});

test('the app lock changes only after the user has confirmed it on the phone', async ({ page, phone }) => {
  await page.goto('/');
  await skipSplash(page);
  await page.getByRole('button', { name: '🔓' }).click();
  await expect(page.getByRole('alert')).toHaveText('App lock on — the phone asks to unlock next time');
  phone.answers['Biometrics.confirm'] = () => {
    throw new Error('cancelled');
  };
  await page.reload();
  await page.getByRole('button', { name: '🔒' }).click();
  await expect(page.getByRole('alert')).toContainText('Set a screen lock');
  expect(phone.kept.get('brimvale.app_lock')).toBe('1');
});
