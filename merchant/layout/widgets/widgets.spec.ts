import type { Page } from '@playwright/test';
import { expect, test } from '../../../e2e/fixtures';
import { announcements } from '../../../services/areas/account/announcements';
import { pushDevices } from '../../../services/areas/account/push';
import { notifications, notify } from '../../../services/areas/crm/settings/notifications';
import { faults } from '../../../services/core/faults';
import { SAMPLE_PASSWORD } from '../../../services/people';

const OWNER = 'rahima@honey.example';

test('shows announcements as new until the user has seen them', async ({ page, platform, enterCrm }) => {
  const [first, second] = platform.store.get(announcements);
  if (!first || !second) throw new Error('Two announcements are needed');
  second.link_url = 'javascript:alert(1)';
  second.created_at = 'soon';
  await enterCrm(OWNER);
  const banner = page.getByTestId('announcement-banner');
  const header = page.getByRole('banner');
  const list = page.getByRole('dialog', { name: 'Announcements' });

  await expect(banner).toContainText(first.title);
  await banner.getByRole('button', { name: 'Dismiss' }).click();
  await expect(banner).toContainText(second.title);
  await expect(banner.getByRole('link')).toHaveCount(0);

  await header.getByRole('button', { name: 'Announcements' }).click();
  await expect(list.getByText('NEW', { exact: true })).toHaveCount(2);
  await expect(list.getByRole('link')).toHaveAttribute('rel', 'noopener noreferrer');
  await page.keyboard.press('Escape');
  await expect(banner).toBeHidden();

  platform.store.get(faults).add({ path: '/api/announcements/', status: 500 });
  await page.reload();
  await header.getByRole('button', { name: 'Announcements' }).click();
  await expect(list.getByRole('alert')).toHaveText('Something went wrong');
  await page.reload();
  await header.getByRole('button', { name: 'Announcements' }).click();
  await expect(list.getByText(first.title)).toBeVisible();
  await expect(list.getByText('NEW', { exact: true })).toHaveCount(0);
});

test('closing the notifications marks them as read, and retries after an error', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  for (let number = 1; number <= 118; number++) notify(company, [1], `অর্ডার ${number}`);
  await enterCrm(OWNER);
  const button = page.getByTestId('header-staff-notifications');
  const list = page.getByRole('dialog', { name: 'Notifications' });
  const unread = () =>
    company.get(notifications).filter(({ user_id, read }) => user_id === 1 && !read).length;
  await expect(page.getByText('99+')).toBeVisible();

  platform.store.get(faults).add({ path: '/crm/api/v1/me/notifications/read/', status: 503 });
  await button.click();
  await expect(list.getByRole('listitem').first()).toContainText('অর্ডার 118');
  await list.press('Escape');
  await expect(page.getByRole('alert')).toBeVisible();
  expect(unread()).toBe(120);

  // The error notification covers the button.
  await button.press('Enter');
  await list.press('Escape');
  await expect(page.getByText('99+')).toBeHidden();
  expect(unread()).toBe(0);
});

test('the calculator works by keyboard', async ({ page, enterCrm }) => {
  await enterCrm(OWNER);
  await page.getByRole('button', { name: 'Calculator' }).press('Enter');
  const calculator = page.getByRole('dialog', { name: 'Calculator' });
  const press = async (keys: string) => {
    for (const key of keys) await calculator.getByRole('button', { name: key, exact: true }).press('Enter');
  };
  const display = calculator.getByRole('status');

  await press('7+=');
  await expect(calculator.getByRole('alert')).toHaveText('Invalid expression');
  await expect(display).toHaveText('7+');
  await press('5×2=');
  await expect(display).toHaveText('17');
  await press('3÷4=');
  await expect(display).toHaveText('43.25');

  await calculator.getByRole('tab', { name: 'Calc' }).press('ArrowRight');
  await calculator.getByRole('textbox', { name: 'Price' }).fill('1200');
  await calculator.getByRole('textbox', { name: 'Discount' }).pressSequentially('15');
  await expect(calculator).toContainText('Final price1,020');
  await page.keyboard.press('Escape');
  await expect(calculator).toBeHidden();
  await page.getByRole('button', { name: 'Calculator' }).press('Enter');
  await expect(display).toHaveText('0');
});

/** Replaces the browser's push service. Only accepts a valid server key, and remembers its subscription. */
function replacePushService() {
  const KEY = 'test.push-subscription';
  const subscription = {
    endpoint: 'https://push.example/device-1',
    toJSON: () => ({
      endpoint: subscription.endpoint,
      keys: { p256dh: `B${'A'.repeat(86)}`, auth: 'A'.repeat(22) },
    }),
    unsubscribe: async () => localStorage.removeItem(KEY),
  };
  const replaced = {
    getSubscription: async () => (localStorage.getItem(KEY) ? subscription : null),
    subscribe: async ({ applicationServerKey: key }: { applicationServerKey: BufferSource }) => {
      await crypto.subtle.importKey('raw', key, { name: 'ECDH', namedCurve: 'P-256' }, false, []);
      localStorage.setItem(KEY, '1');
      return subscription;
    },
  };
  Object.assign(PushManager.prototype, replaced);
}

const openAccount = (page: Page) => page.getByRole('button', { name: 'My Account' }).click();

test('order alerts are switched on and off for this browser', { tag: '@push' }, async ({
  page,
  context,
  platform,
  enterCrm,
}) => {
  await context.grantPermissions(['notifications']);
  await page.addInitScript(replacePushService);
  await enterCrm(OWNER);
  await openAccount(page);
  const message = page.getByTestId('push-opt-in-message');
  const devices = () => [...platform.store.get(pushDevices).values()];

  await page.getByRole('button', { name: 'Enable new-order alerts' }).click();
  await expect(message).toHaveText('Sign in to Brimvale Account first, then try again.');
  // A subscription that was left behind would count as enabled alerts next time.
  expect(await page.evaluate(() => localStorage.getItem('test.push-subscription'))).toBeNull();
  await page.request.post('/api/auth/login', { data: { email: OWNER, password: SAMPLE_PASSWORD } });
  await page.getByRole('button', { name: 'Enable new-order alerts' }).click();
  await expect(message).toHaveText('New-order alerts enabled.');
  expect(devices()).toMatchObject([{ address: 'https://push.example/device-1', product: 'crm' }]);

  // Blocking notifications in the browser removes the subscription.
  await page.evaluate(() => localStorage.removeItem('test.push-subscription'));
  await page.reload();
  await openAccount(page);
  await page.getByRole('button', { name: 'Enable new-order alerts' }).click();
  await expect(message).toHaveText('New-order alerts enabled.');

  await page.reload();
  await openAccount(page);
  await page.getByRole('button', { name: 'Disable alerts' }).click();
  await expect(message).toHaveText('Alerts turned off on this device.');
  expect(devices()).toEqual([]);
});

test('a language sets the text direction, and is stored if the start page supports it', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER);
  await openAccount(page);
  const choose = async (language: string) => {
    await page.getByTestId('language-switcher').click();
    await page.getByRole('option', { name: language }).click();
  };
  const html = page.locator('html');

  await choose('اردو');
  await expect(html).toHaveAttribute('dir', 'rtl');
  expect(await page.evaluate(() => localStorage.getItem('brimvale.lang'))).toBeNull();
  await choose('বাংলা');
  await expect(html).toHaveAttribute('dir', 'ltr');
  await page.reload();
  await expect(html).toHaveAttribute('lang', 'bn');
});

test('"Retry" loads the texts of a language that failed to load', async ({ page, enterCrm }) => {
  await enterCrm(OWNER);
  await openAccount(page);
  const bengali = /\/merchant\/assets\/bn-/;
  await page.context().route(bengali, (route) => route.abort());
  await page.getByTestId('language-switcher').click();
  await page.getByRole('option', { name: 'বাংলা' }).click();
  const failure = page.getByRole('alert').filter({ hasText: 'This could not be loaded.' });
  await expect(failure).toBeVisible();
  await page.context().unroute(bengali);
  await failure.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('button', { name: 'লগ-আউট' })).toBeVisible();
  await expect(failure).toBeHidden();
});
