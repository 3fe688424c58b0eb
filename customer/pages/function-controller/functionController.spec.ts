import { enterPortal, NUSRAT } from '../../../e2e/consumer';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { setReleaseStatus } from '../../../services/functionCatalog';
import { accounts, consumerOf } from '../../../services/people';

test('platform staff can disable a part of the portal for all users', async ({ page, platform }) => {
  const { store } = platform;
  const founder = store.get(accounts).find(({ is_platform_staff }) => is_platform_staff);
  if (!founder) throw new Error('There is no platform staff');
  const history = '/customer/api/v1/function-controller/audits/';
  store.get(faults).add({ path: history, status: 500 });
  await enterPortal(page, platform, consumerOf(store, founder).phone, '/function-controller');
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByText('No status changes yet.')).toBeVisible();
  // Changed in the account hub meanwhile.
  setReleaseStatus(store, 'menu.CONSUMER.COMPANIES', 'founder_only', founder.id);
  await page.getByRole('searchbox', { name: 'Search' }).fill('MESSAGES');
  await page.getByRole('combobox', { name: 'Status of Messages' }).click();
  store.get(faults).add({ path: '/customer/api/v1/function-controller/', method: 'PATCH', lost: true });
  await page.getByRole('option', { name: 'Off (nobody)' }).click();
  await expect(page.getByText('Status updated')).toBeVisible();
  await expect(page.getByRole('row', { name: /THREADS On → Off/ })).toContainText(founder.full_name);
  await expect(page.getByRole('row', { name: /COMPANIES On → Founder only/ })).toContainText(
    founder.full_name,
  );

  await enterPortal(page, platform, NUSRAT, '/threads');
  await expect(page.getByText('Feature not released')).toBeVisible();
  await page.goto('/customer/function-controller');
  await expect(page).toHaveURL(/\/customer\/$/);
});
