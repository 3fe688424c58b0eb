import type { Page } from '@playwright/test';
import { enterPortal, NUSRAT, TANVIR } from '../../e2e/consumer';
import { expect, test } from '../../e2e/fixtures';
import { logins } from '../../services/core/logins';
import { SAMPLE_PASSWORD } from '../../services/people';

test('the next consumer sees no data of the previous one, online or offline, in any tab', async ({
  page,
  platform,
  context,
}) => {
  await enterPortal(page, platform, NUSRAT);
  // The service worker controls a page from its second load on.
  await page.evaluate(async () => void (await navigator.serviceWorker.ready));
  await page.reload();
  const order = page.getByText('INV-020290');
  await expect(order).toBeVisible();
  await page.waitForLoadState('networkidle');
  await context.setOffline(true);
  await expect(page.getByText('You are offline. What you see may be out of date.')).toBeVisible();
  await page.reload();
  await expect(order).toBeVisible();
  const otherTab = await context.newPage();
  await otherTab.goto('/customer/orders');
  await expect(otherTab.getByText('INV-020290')).toBeVisible();

  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page).toHaveURL('/customer/login?logout=1');
  await expect(otherTab).toHaveURL('/customer/login');

  await context.setOffline(false);
  await page.getByLabel('Email or mobile number').fill('saiful@mail.example');
  await page.getByLabel('Password', { exact: true }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
  await expect(page.getByText('saiful@mail.example')).toBeVisible();
  await expect(page.getByText('Recent orders')).toBeVisible();
  await expect(order).toHaveCount(0);
  await expect(otherTab.getByText('saiful@mail.example')).toBeVisible();
  await expect(otherTab.getByText('INV-020290')).toHaveCount(0);

  await context.setOffline(true);
  await page.goto('/customer/orders/2029001');
  await expect(page.getByTestId('query-error')).toBeVisible();
  await expect(order).toHaveCount(0);
});

async function logIn(page: Page, identifier: string) {
  await page.getByLabel('Email or mobile number').fill(identifier);
  await page.getByLabel('Password', { exact: true }).fill(SAMPLE_PASSWORD);
  await page.keyboard.press('Enter');
}

test('signing in as another consumer replaces the session in every tab', async ({
  page,
  platform,
  context,
}) => {
  await enterPortal(page, platform, NUSRAT, '/orders/2029001');
  await expect(page.getByRole('heading', { name: 'INV-020290' })).toBeVisible();
  const otherTab = await context.newPage();
  await enterPortal(otherTab, platform, TANVIR);
  await expect(page).toHaveURL('/customer/');
  await expect(page.getByText(TANVIR)).toBeVisible();
  await expect(page.getByText('nusrat@mail.example')).toHaveCount(0);
});

test('restores page and typed text after an expired session, but only for the same user', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT, '/orders/2029001');
  const message = page.getByRole('textbox', { name: 'Message merchant' });
  await message.fill('Please call first');
  const endLogins = async () => {
    // A pending request would otherwise redirect to the login page before the click.
    await page.waitForLoadState('networkidle');
    platform.store.get(logins).end(() => true);
  };
  await endLogins();
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByText('Your login has ended.')).toBeVisible();
  await logIn(page, 'nusrat@mail.example');
  await expect(page).toHaveURL('/customer/orders/2029001');
  await expect(message).toHaveValue('Please call first');

  await endLogins();
  await page.getByRole('button', { name: 'Send' }).click();
  await logIn(page, 'saiful@mail.example');
  await expect(page).toHaveURL('/customer/');
  await expect(page.getByText('saiful@mail.example')).toBeVisible();
  expect(await page.evaluate(() => JSON.stringify(localStorage))).not.toContain('Please call first');
});

test('an expired token is refreshed once per page, and an ended session leads to the login page', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT);
  // A pending request would otherwise renew the tokens, and lose them, during the reload.
  await page.waitForLoadState('networkidle');
  const renewals: string[] = [];
  page.on('request', (request) => {
    if (request.url().endsWith('/token/refresh/')) renewals.push(request.url());
  });
  platform.store.get(logins).expireAccessTokens();
  await page.reload();
  await expect(page.getByText('INV-020290')).toBeVisible();
  await expect(page.getByText('nusrat@mail.example')).toBeVisible();
  expect(renewals).toHaveLength(1);

  platform.store.get(logins).end(() => true);
  await page.getByRole('link', { name: 'Orders', exact: true }).click();
  await expect(page).toHaveURL('/customer/login');
});
