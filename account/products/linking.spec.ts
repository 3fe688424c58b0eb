import type { Page } from '@playwright/test';
import { expect, test } from '../../e2e/fixtures';
import { faults } from '../../services/core/faults';
import { outbox } from '../../services/core/outbox';
import { SAMPLE_PASSWORD } from '../../services/people';

const openProductPage = async (page: Page, email: string, code: string) => {
  await page.request.post('/api/auth/login', { data: { email, password: SAMPLE_PASSWORD } });
  await page.goto(`/account/products/${code}`);
};

test('links the CRM workspace found under the e-mail, and enters it', async ({ page, platform }) => {
  await openProductPage(page, 'match@padma.example', 'crm');
  const main = page.getByRole('button', { name: 'Link this account' }).last();
  platform.store
    .get(faults)
    .add({ path: '/api/link/crm/confirm', status: 409, body: { detail: 'Try later.' } });
  await main.click();
  await expect(page.getByRole('alert')).toHaveText('Try later.');
  await main.click();
  await page.getByRole('button', { name: 'Open' }).click();
  await expect(page).toHaveURL(/\/crm\/$/);
});

test('links the consumer account with a code sent to the phone', async ({ page, platform }) => {
  await openProductPage(page, 'match@padma.example', 'customer');
  await page.getByRole('button', { name: 'Link this account' }).click();
  await expect(page.getByPlaceholder('SMS code')).toBeFocused();
  await page.keyboard.type('  ');
  await expect(page.getByRole('button', { name: 'Confirm link' })).toBeDisabled();
  await page.keyboard.type(`${platform.store.get(outbox).last('01711000003')?.code} `);
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Open' })).toBeVisible();
});

test('says what is missing when there is nothing to link', async ({ page }) => {
  await openProductPage(page, 'nobody@brimvale.example', 'erp');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await expect(page.getByText('No linked account yet')).toBeVisible();
  await page.goto('/account/products/unheard-of');
  await expect(page.getByText('Product not found.')).toBeVisible();
});
