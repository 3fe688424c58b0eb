import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';
import { tenants } from '../../../services/erp/tenants';
import { accountByEmail, companies } from '../../../services/people';

test('links the CRM workspace found by email, and opens it', async ({ page, platform, signIn }) => {
  await signIn('match@padma.example');
  await page.goto('/account/products/crm');
  const main = page.getByRole('button', { name: 'Link this account' }).last();
  platform.store
    .get(faults)
    .add({ path: '/api/link/crm/confirm', status: 409, body: { detail: 'Try later.' } });
  await main.click();
  await expect(page.getByRole('alert')).toHaveText('Try later.');
  platform.store.get(faults).add({ path: '/api/link/crm/confirm', lost: true });
  await main.click();
  const open = page.getByRole('button', { name: 'Open' });
  await expect(open).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
  await open.click();
  await page.waitForURL(/\/crm\/$/);
});

test('links the consumer account with a code sent to the phone', async ({ page, platform, signIn }) => {
  await signIn('match@padma.example');
  await page.goto('/account/products/customer');
  await page.getByRole('button', { name: 'Link this account' }).click();
  await expect(page.getByPlaceholder('SMS code')).toBeFocused();
  await page.keyboard.type('  ');
  await expect(page.getByRole('button', { name: 'Confirm link' })).toBeDisabled();
  await page.keyboard.type(`${platform.store.get(outbox).last('01711000003')?.code} `);
  platform.store.get(faults).add({ path: '/api/link/customer/confirm', lost: true });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Open' })).toBeVisible();
  await expect(page.getByRole('alert')).toHaveCount(0);
});

test('creates only one workspace when the response is lost and the user retries', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn('nobody@brimvale.example');
  await page.goto('/account/products/crm');
  await page.getByRole('button', { name: 'Sign up' }).click();
  await expect(page.getByLabel('Company name')).toBeFocused();
  await page.reload();
  await page.getByLabel('Company name').fill('Nabila Sweets');
  // The workspace is created, but the response gets lost.
  platform.store.get(faults).add({ path: '/api/provision/crm', lost: true });
  platform.store.get(faults).add({ path: '/api/switch/crm', status: 504 });
  await page.keyboard.press('Enter');
  await expect(page.getByRole('alert')).toContainText('Brimvale cannot be reached.');
  await page.getByRole('button', { name: 'Continue to Brimvale CRM' }).click();
  await page.waitForURL(/\/crm\/$/);
  expect(platform.store.get(companies).filter(({ name }) => name === 'Nabila Sweets')).toHaveLength(1);
});

test('an ERP user without a business can set one up', async ({ page, platform, signIn }) => {
  accountByEmail(platform.store, 'poly@honey.example')?.links.push('erp');
  await signIn('poly@honey.example');
  await page.goto('/account/products/erp');
  await page.getByRole('button', { name: 'Open' }).click();
  await page.getByRole('link', { name: 'Set up a business' }).click();
  await page.getByLabel('Company name').fill('Poly Sweets');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'My Account' })).toBeVisible();
  expect(platform.store.get(tenants).map(({ name }) => name)).toContain('Poly Sweets');
});

test.describe('on a small phone with its keyboard open', () => {
  test.use({ viewport: { width: 360, height: 360 } });

  test('shows the error message above the button', async ({ page, platform, signIn }) => {
    await signIn('match@padma.example');
    await page.goto('/account/products/customer');
    const main = page.getByRole('button', { name: 'Link this account' });
    platform.store.get(faults).add({ path: '/api/link/customer/request-otp', status: 500 });
    await main.click();
    await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
    await main.click();
    await page.getByPlaceholder('SMS code').fill('000000');
    await page.keyboard.press('Enter');
    await expect(page.getByRole('alert')).toHaveText('Wrong code.');
    await expect(page.getByRole('alert')).toBeInViewport({ ratio: 1 });
    await expect(page.getByPlaceholder('SMS code')).toBeInViewport({ ratio: 1 });
    await expect(page.getByRole('button', { name: 'Confirm link' })).toBeInViewport({ ratio: 1 });
  });
});

test('shows a message when there is no account to link, or no such product', async ({ page, signIn }) => {
  await signIn('nobody@brimvale.example');
  await page.goto('/account/products/customer');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await expect(page.getByText('No linked account yet')).toBeVisible();
  await page.goto('/account/products/unheard-of');
  await expect(page.getByText('Product not found.')).toBeVisible();
});
