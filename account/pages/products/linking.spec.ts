import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';

test('links the CRM workspace found under the e-mail, and enters it', async ({ page, platform, signIn }) => {
  await signIn('match@padma.example');
  await page.goto('/account/products/crm');
  const main = page.getByRole('button', { name: 'Link this account' }).last();
  platform.store
    .get(faults)
    .add({ path: '/api/link/crm/confirm', status: 409, body: { detail: 'Try later.' } });
  await main.click();
  await expect(page.getByRole('alert')).toHaveText('Try later.');
  await main.click();
  await page.getByRole('button', { name: 'Open' }).click();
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
  await page.keyboard.press('Enter');
  await expect(page.getByRole('button', { name: 'Open' })).toBeVisible();
});

test('says what is missing when there is nothing to link', async ({ page, signIn }) => {
  await signIn('nobody@brimvale.example');
  await page.goto('/account/products/erp');
  await page.getByRole('button', { name: 'Sign in' }).click();
  await expect(page.getByText('No linked account yet')).toBeVisible();
  await page.goto('/account/products/unheard-of');
  await expect(page.getByText('Product not found.')).toBeVisible();
});
