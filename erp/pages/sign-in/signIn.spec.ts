import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';

const EMAIL = 'shirin@honey.example';

test('resets a forgotten password, even if the response is lost', async ({ page, platform }) => {
  await page.goto('/erp/auth');
  await page.getByRole('button', { name: 'Forgot password' }).click();
  await page.getByLabel('Email').fill(EMAIL);
  await page.keyboard.press('Enter');
  await expect(page.getByText(`sent to ${EMAIL}`)).toBeVisible();
  await page.keyboard.type(platform.store.get(outbox).last(EMAIL)?.code ?? '');
  await page.getByLabel('New password', { exact: true }).fill('bees-make-honey-7');
  await page.getByLabel('Confirm new password').fill('bees-make-honey-7');
  platform.store.get(faults).add({ path: '/erp/api/gateway/reset-password', lost: true });
  await page.getByRole('button', { name: 'Set new password' }).click();
  await expect(page.getByRole('button', { name: 'My Account' })).toBeVisible();
});
