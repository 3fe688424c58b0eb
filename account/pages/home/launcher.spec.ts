import type { Page } from '@playwright/test';
import { expect, test } from '../../../e2e/fixtures';

const myApps = async (page: Page) => {
  await page.goto('/account/');
  await page.getByText('My Apps').click();
};

test('opens the CRM without a choice when the user has one workspace', async ({ page, signIn }) => {
  await signIn('karim@padma.example');
  await myApps(page);
  await page.getByRole('button', { name: /^CRM/ }).click();
  await page.waitForURL(/\/crm\/$/);
});

test('keeps the search text when the user switches tabs', async ({ page, signIn }) => {
  await signIn('nobody@brimvale.example');
  await page.goto('/account/');
  await page.getByPlaceholder('Search products…').fill('relationships');
  await page.getByText('My Apps').click();
  await expect(page.getByText('have any products yet')).toBeVisible();
  await expect(page.getByRole('heading', { level: 1 })).toHaveText('Home');
  await page.getByText('All', { exact: true }).click();
  await expect(page.locator('main').getByRole('button', { name: /Paid|Free/ })).toHaveText(/^CRM/);
});

test('lets a user with three workspaces choose one, and unlink one', async ({ page, signIn }) => {
  await signIn('three@brimvale.example');
  await myApps(page);
  await page.getByRole('button', { name: /^CRM/ }).click();
  await expect(page.getByText('3 linked')).toBeVisible();

  const honey = page.getByRole('listitem').filter({ hasText: 'Sundarban Honey House' });
  await honey.getByRole('button', { name: 'Unlink' }).click();
  await honey.getByRole('button', { name: 'Confirm unlink' }).click();
  await expect(page.getByText('2 linked')).toBeVisible();

  const entered = page.waitForRequest('**/api/v1/sso/consume?code=*');
  await page
    .getByRole('listitem')
    .filter({ hasText: 'Meghna Organics' })
    .getByRole('button', { name: 'Open' })
    .click();
  const tokens = await (await (await entered).response())?.json();
  const claims = JSON.parse(Buffer.from(tokens.access_token.split('.')[1], 'base64url').toString());
  expect(claims.tenant_id).toBe(3);
});

test('a user has to verify their email before opening a product', async ({ page, signIn }) => {
  await signIn('invited@honey.example');
  await myApps(page);
  await expect(page.getByText('Please verify your email to keep full access')).toBeVisible();
  await page.getByRole('button', { name: /^ERP/ }).click();
  await expect(page).toHaveURL(/\/verify-email\?email=invited%40honey\.example$/);
});

test('stays in Bengali after a reload', async ({ page, signIn }) => {
  await signIn('nobody@brimvale.example');
  await page.goto('/account/');
  await page.getByRole('button', { name: 'Account menu' }).click();
  await page.getByRole('menuitemradio', { name: 'বাংলা' }).click();
  await expect(page.getByPlaceholder('প্রোডাক্ট খুঁজুন…')).toBeVisible();
  await page.reload();
  await expect(page.getByPlaceholder('প্রোডাক্ট খুঁজুন…')).toBeVisible();
  await expect(page.locator('html')).toHaveAttribute('lang', 'bn');
});

test('on a phone the account menu has a link to the jobs page', async ({ page, signIn }) => {
  await page.setViewportSize({ width: 390, height: 800 });
  await signIn('karim@padma.example');
  await page.goto('/account/');
  await page.getByRole('button', { name: 'Account menu' }).click();
  await page.getByRole('menuitem', { name: 'Job' }).click();
  await expect(page.getByPlaceholder('Search jobs…')).toBeVisible();
});
