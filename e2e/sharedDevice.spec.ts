import type { Page } from '@playwright/test';
import { PENDING_LOGOUTS_KEY } from '../common/session/pendingLogouts';
import { PORTAL_KEY, TOKEN_KEYS } from '../common/session/sharedKeys';
import { pushDevices } from '../services/areas/account/push';
import { devices } from '../services/areas/consumer/notifications';
import { accountLogins } from '../services/core/accountLogins';
import { faults } from '../services/core/faults';
import { handoffs } from '../services/core/handoffs';
import { logins } from '../services/core/logins';
import { accountByEmail, SAMPLE_PASSWORD } from '../services/people';
import type { Platform } from '../services/platform';
import { enterPortal, NUSRAT, TANVIR } from './consumer';
import { expect, fillSignIn, issueCrmLoginCode, openInPage, test } from './fixtures';
import { phoneTest } from './phone';

/** Several users on one phone or shop computer. */

const OWNER = 'rahima@honey.example';
const OTHER = 'poly@honey.example';

const hubLoginsOf = ({ store }: Platform, email: string) =>
  store.get(accountLogins).list(accountByEmail(store, email)?.id ?? 0).length;

async function logOutOfHub(page: Page) {
  await page.getByRole('button', { name: 'Account menu' }).click();
  await page.getByRole('menuitem', { name: 'Log out' }).click();
}

async function expectHubOf(page: Page, email: string) {
  await page.getByRole('button', { name: 'Account menu' }).click();
  await expect(page.getByText(email)).toBeVisible();
  await page.keyboard.press('Escape');
}

phoneTest(
  'a log-out without a connection is completed when the phone is online again',
  async ({ page, phone, platform, signIn }) => {
    const { store } = platform;
    // A consumer has allowed notifications; then a business account signs in on the same phone.
    await enterPortal(page, platform, NUSRAT);
    await page.getByLabel('Notifications').click();
    await expect.poll(() => store.get(devices).size).toBe(1);
    await signIn(OWNER);
    await page.goto('/account/index.html');
    await expectHubOf(page, OWNER);
    for (const path of ['/api/', '/customer/', '/consumer/', '/crm/'])
      store.get(faults).add({ path, cut: true });
    await logOutOfHub(page);
    await expect(page.getByRole('button', { name: 'Continue' })).toBeVisible();
    expect(phone.kept.has(PENDING_LOGOUTS_KEY)).toBe(true);
    for (const key of Object.values(TOKEN_KEYS)) expect(phone.kept.has(key)).toBe(false);
    // The phone closes the app, and the web view loses its storage.
    await page.evaluate(() => {
      localStorage.clear();
      sessionStorage.clear();
    });

    store.get(faults).clear();
    await page.goto('/index.html?switch=1');
    await expect(page.getByRole('button', { name: 'Continue' })).toBeVisible();
    await expect.poll(() => store.get(devices).size).toBe(0);
    expect(hubLoginsOf(platform, OWNER)).toBe(0);
    await expect.poll(() => phone.kept.has(PENDING_LOGOUTS_KEY)).toBe(false);
  },
);

phoneTest(
  'push notifications end with the user’s session, also when the web view’s storage was lost',
  async ({ page, phone, platform, signIn }) => {
    const { store } = platform;
    const restart = async () => {
      await page.evaluate(() => {
        localStorage.clear();
        sessionStorage.clear();
      });
      await page.goto('/');
    };
    await enterPortal(page, platform, NUSRAT);
    await page.getByLabel('Notifications').click();
    await expect.poll(() => store.get(devices).size).toBe(1);
    phone.kept.set(PORTAL_KEY, 'customer');
    // This time the phone gets no push token.
    phone.answers['PushNotifications.register'] = () => undefined;
    await restart();
    await page.getByLabel('Open navigation').click();
    await page.getByRole('button', { name: 'Log out' }).click();
    await expect.poll(() => store.get(devices).size).toBe(0);
    // Waits until the log-out was sent, or it would end the next login, which is made by request.
    await expect(page.getByRole('button', { name: 'Business login' })).toBeVisible();
    await expect.poll(() => phone.kept.has(PENDING_LOGOUTS_KEY)).toBe(false);

    phone.answers['PushNotifications.register'] = () =>
      void phone.emit('PushNotifications', 'registration', { value: 'phone-token' });
    await signIn(OWNER);
    await page.goto(`/merchant/index.html?code=${issueCrmLoginCode(platform, OWNER)}`);
    await page.getByRole('button', { name: 'My Account' }).click();
    await page.getByRole('button', { name: 'Enable new-order alerts' }).click();
    await expect.poll(() => store.get(pushDevices).size).toBe(1);
    store.get(logins).end(() => true);
    phone.kept.delete(PORTAL_KEY);
    await restart();
    await expect(page.getByRole('button', { name: 'Business login' })).toBeVisible();
    await signIn(OTHER);
    await page.goto(`/merchant/index.html?code=${issueCrmLoginCode(platform, OTHER)}`);
    await expect.poll(() => store.get(pushDevices).size).toBe(0);
  },
);

test('logging out works even when its request fails', async ({ page, platform, signIn }) => {
  await signIn(OWNER);
  await page.goto('/account/');
  platform.store.get(faults).add({ path: '/api/auth/logout', status: 502, html: true, times: 50 });
  await logOutOfHub(page);
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  await page.reload();
  await expect(page.getByRole('button', { name: 'Log in' })).toBeVisible();
  await fillSignIn(page, OTHER);
  await expectHubOf(page, OTHER);
  // The previous account's pending log-out must not end this login.
  platform.store.get(faults).clear();
  await page.reload();
  await expectHubOf(page, OTHER);
});

test('logging out of the hub signs the user out of every program in every tab', async ({
  page,
  platform,
  context,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/contacts/new');
  await page.getByLabel('Full name').fill('Mousumi');
  // Simulates switching to another tab.
  await page.evaluate(() => dispatchEvent(new Event('pagehide')));
  const typed = () => page.evaluate(() => JSON.stringify({ ...sessionStorage }));
  expect(await typed()).toContain('Mousumi');
  const portal = await context.newPage();
  await enterPortal(portal, platform, TANVIR);
  const hub = await context.newPage();
  await hub.request.post('/api/auth/login', { data: { email: OWNER, password: SAMPLE_PASSWORD } });
  await hub.goto('/account/');
  await logOutOfHub(hub);
  await expect(page.getByRole('button', { name: 'Sign in' })).toBeVisible();
  await expect(portal.getByRole('button', { name: 'Log in' })).toBeVisible();
  await expect.poll(() => platform.store.get(logins).list(() => true).length).toBe(0);
  const kept = await hub.evaluate(() => JSON.stringify({ ...localStorage }));
  expect(kept).not.toMatch(/token|person|access/);
  expect(await typed()).not.toContain('Mousumi');
});

for (const [program, asked] of [
  ['crm', '/crm/contacts'],
  ['erp', '/erp/entries/new'],
] as const) {
  test(`after logging out of the ${program}, "Back" shows neither the old page nor the sign-in data`, async ({
    page,
    platform,
    context,
  }) => {
    await page.goto('/account/support');
    await page.goto(asked);
    await fillSignIn(page, OWNER);
    await expect(page).toHaveURL(asked);
    const hub = await context.newPage();
    await hub.goto('/account/invoices');
    await expect(hub.getByRole('heading', { name: 'Invoices' })).toBeVisible();
    // The previous account's page is hidden even if the service can't be reached.
    platform.store.get(faults).add({ path: '/api/link/suggestions', cut: true });
    await page.getByRole('button', { name: 'My Account' }).click();
    await page.getByRole('dialog').getByRole('button', { name: 'Log out' }).click();
    await expect(hub.getByRole('button', { name: 'Log in' })).toBeVisible();
    platform.store.get(faults).clear();

    await expect(page.getByLabel('Password', { exact: true })).toBeVisible();
    await page.goBack();
    await expect(page).toHaveURL('/account/support');
    await page.goForward();
    await fillSignIn(page, 'founder@brimvale.example');
    await expect(page).toHaveURL(`/${program}/`);
  });
}

for (const [program, path, owners] of [
  ['crm', '/contacts/new', [1, 2]],
  ['customer', '/account/profile', [NUSRAT, TANVIR]],
] as const) {
  test(`text typed in ${program} is restored only for the same company or user`, async ({
    page,
    platform,
    context,
    signIn,
  }) => {
    const email = 'three@brimvale.example';
    const personId = accountByEmail(platform.store, email)?.id ?? 0;
    async function enter(window: Page, owner: number | string) {
      if (typeof owner === 'string') return enterPortal(window, platform, owner);
      const code = platform.store.get(handoffs).issue({ product: 'crm', personId, tenantId: owner });
      await window.goto(`/crm/sso/consume?code=${code}`);
      await window.getByRole('banner').waitFor();
    }
    await signIn(email);
    await page.goto('/account/');
    await expectHubOf(page, email);
    await enter(page, owners[1]);
    await enter(page, owners[0]);
    // Without a reload, which would check the account again.
    await openInPage(page, `/${program}${path}`);
    const field = page.getByLabel('Full name');
    await field.fill('Mousumi');
    const pages: string[] = [];
    page.on('framenavigated', (frame) => pages.push(new URL(frame.url()).pathname));

    const other = await context.newPage();
    await enter(other, owners[1]);
    await expect.poll(() => pages).toContain(`/${program}/`);
    await page.goto(`/${program}${path}`);
    await expect(field).toHaveValue('');
    expect(pages).not.toContain(`/${program}/login`);

    await enter(other, owners[0]);
    await expect(page).toHaveURL(`/${program}/`);
    await page.goto(`/${program}${path}`);
    await expect(field).toHaveValue('Mousumi');
  });
}

test('an unsaved record is still there after switching to another company and back', async ({
  page,
  platform,
  signIn,
}) => {
  const email = 'three@brimvale.example';
  const personId = accountByEmail(platform.store, email)?.id ?? 0;
  const amount = page.getByLabel('Amount');
  const waiting = page.getByRole('list', { name: 'Not saved yet' });
  async function enter(tenantId: number) {
    const code = platform.store.get(handoffs).issue({ product: 'crm', personId, tenantId });
    await page.goto(`/crm/sso/consume?code=${code}`);
    await page.getByRole('banner').waitFor();
    await openInPage(page, '/crm/accounting/ad-spend');
    await expect(amount).toBeVisible();
  }
  page.on('dialog', (question) => question.accept());
  await signIn(email);
  await page.goto('/account/');
  await expectHubOf(page, email);
  await enter(1);
  await amount.fill('1o');
  await amount.press('Enter');
  await expect(waiting).toContainText('1o');
  await enter(2);
  await expect(waiting).toBeHidden();
  await enter(1);
  await expect(waiting).toContainText('1o');
});

test('a page left open by one user can’t save anything for the next one', async ({
  page,
  platform,
  context,
  signIn,
}) => {
  // Simulates a frozen background tab, which gets no storage events.
  await page.addInitScript(() => {
    window.addEventListener('storage', (event) => event.stopImmediatePropagation(), { capture: true });
  });
  await signIn(OWNER);
  await page.goto('/account/settings/security');
  await page.getByLabel('Recovery email').fill('mine@mail.example');
  const other = await context.newPage();
  await other.goto('/account/');
  await logOutOfHub(other);
  await fillSignIn(other, OTHER);
  await expectHubOf(other, OTHER);

  await page.getByRole('button', { name: 'Save recovery email' }).click();
  await expect(page).toHaveURL('/account/');
  await expectHubOf(page, OTHER);
  for (const email of [OWNER, OTHER]) {
    expect(accountByEmail(platform.store, email)?.recovery_email).not.toBe('mine@mail.example');
  }
});
