import type { Page } from '@playwright/test';
import { PORTAL_KEY, TOKEN_KEYS } from '../common/session/sharedKeys';
import type { Platform } from '../services/platform';
import { enterPortal, NUSRAT } from './consumer';
import { expect, fillSignIn, test } from './fixtures';
import { phoneTest } from './phone';

/** Switching between the programs, and what they share. */

const OWNER = 'rahima@honey.example';

test('one sign-in opens every product, and products link back to the hub', async ({ page }) => {
  await page.goto('/');
  await fillSignIn(page, OWNER);
  await expect(page.getByRole('heading', { name: 'My Apps' })).toBeVisible();

  for (const product of ['crm', 'erp', 'customer']) {
    await page.goto(`/account/products/${product}`);
    await page.getByRole('button', { name: 'Open', exact: true }).click();
    await expect(page).toHaveURL(new RegExp(`/${product}/$`));
  }
  await expect(page.getByRole('heading', { name: /Dashboard|Hello|Orders/ }).first()).toBeVisible();
  await page.getByRole('button', { name: 'Account menu' }).click();
  await page.getByRole('menuitem', { name: 'All products' }).click();
  await expect(page).toHaveURL(/\/account\/$/);

  await page.goto('/erp/');
  await page.getByRole('navigation').hover();
  await page.getByRole('link', { name: 'My Apps' }).click();
  await expect(page).toHaveURL(/\/account\/$/);
});

test('the CRM login page links to the hub for a forgotten password and for signing up', async ({ page }) => {
  await page.goto('/crm/login');
  await page.getByRole('link', { name: 'Forgot password?' }).click();
  await expect(page).toHaveURL(/\/account\/forgot-password$/);
  await page.goto('/crm/login');
  await page.getByRole('link', { name: 'Sign up' }).click();
  await expect(page).toHaveURL(/\/account\/signup\?product=crm$/);
});

test('each program shows its cached pages offline', async ({ page, enterCrm }) => {
  await enterCrm(OWNER);
  const pages = ['/account/', '/erp/', '/customer/', '/crm/orders/daily'];
  // A service worker's activation deletes the other programs' caches, so a second round is needed to fill all.
  for (const address of [...pages, ...pages]) {
    await page.goto(address);
    await page.evaluate(() => navigator.serviceWorker.ready);
    await page.waitForLoadState('networkidle');
  }
  await page.context().setOffline(true);
  for (const address of pages) {
    await page.goto(address);
    await expect(page.locator('#root'), address).toContainText(/\w/, { useInnerText: true });
  }
});

test('a click on a push notification opens its page', { tag: '@push' }, async ({ page, enterCrm }) => {
  await page.context().grantPermissions(['notifications']);
  await enterCrm(OWNER);
  await page.reload();
  // Notifications need an active service worker.
  await page.evaluate(async () => void (await navigator.serviceWorker.ready));
  const worker = page
    .context()
    .serviceWorkers()
    .find((one) => one.url().endsWith('/merchant/sw.js'));
  if (!worker) throw new Error('The CRM has no worker');
  const shown = await worker.evaluate(`(async () => {
    const data = JSON.stringify({ title: 'New order', url: '/crm/orders/daily' });
    self.dispatchEvent(new PushEvent('push', { data }));
    let notifications = [];
    for (let tries = 0; tries < 100 && notifications.length === 0; tries++) {
      await new Promise((resolve) => setTimeout(resolve, 100));
      notifications = await self.registration.getNotifications();
    }
    // Only a person's own click may bring a window to the front.
    WindowClient.prototype.focus = async function () { return this; };
    for (const notification of notifications) {
      self.dispatchEvent(new NotificationEvent('notificationclick', { notification }));
    }
    return notifications.map(({ title }) => title);
  })()`);
  expect(shown).toEqual(['New order']);
  await expect(page).toHaveURL(/\/crm\/orders\/daily$/);
});

phoneTest('logging out of any program ends all sessions', async ({ page, phone, platform, signIn }) => {
  const programs = [
    ['/merchant/index.html', 'crm', 'My account'],
    ['/customer/index.html', 'customer', 'Account menu'],
    ['/erp/index.html', 'erp', 'My Account'],
    ['/account/index.html', null, 'Account menu'],
  ] as const;
  for (const [address, product, menu] of programs) {
    await signIn(OWNER);
    await page.goto(address + (product ? await handoff(page, platform, product) : ''));
    if (menu) await page.getByRole('button', { name: menu }).click();
    await page
      .getByRole('button', { name: 'Log out' })
      .or(page.getByRole('menuitem', { name: 'Log out' }))
      .last()
      .click();
    await expect(page, address).toHaveURL(/\/index\.html\?logout=1$/);
    await expect(page.getByRole('button', { name: 'Continue' })).toBeVisible();
    const local = await page.evaluate(() => Object.keys(localStorage));
    for (const key of [PORTAL_KEY, ...Object.values(TOKEN_KEYS)]) {
      expect([...local, ...phone.kept.keys()], address).not.toContain(key);
    }
    await expect
      .poll(async () =>
        (await page.context().request.get(`${platform.origin}/api/link/suggestions`)).status(),
      )
      .toBe(401);
  }
});

phoneTest('reloading an order page shows the same order', async ({ page, platform }) => {
  await enterPortal(page, platform, NUSRAT);
  await page.getByRole('link', { name: /INV-/ }).first().click();
  await expect(page).toHaveURL(/\/customer\/orders\/\d+$/);
  const order = page.url();
  await page.reload();
  await expect(page).toHaveURL(order);
  await expect(page.getByRole('heading').first()).toBeVisible();
});

/** The query string with a one-time code for a product. */
async function handoff(page: Page, platform: Platform, product: string): Promise<string> {
  const answer = await page.context().request.post(`${platform.origin}/api/switch/${product}`, { data: {} });
  const { redirect_url: address } = (await answer.json()) as { redirect_url: string };
  return new URL(address).search;
}
