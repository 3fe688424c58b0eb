import { expect, test } from '../../e2e/fixtures';
import { releases } from '../../services/areas/crm/settings/gates';
import { faults } from '../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('a page opens once the permissions have loaded, and closes when they are revoked', async ({
  page,
  platform,
  enterCrm,
}) => {
  await page.clock.install();
  await enterCrm(OWNER);
  platform.store.get(faults).add({ path: '/crm/api/v1/me/menu/', status: 503 });
  await page.goto('/crm/contacts');
  await expect(page.getByText('Loading…').first()).toBeVisible();
  await page.clock.fastForward(1500);
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();

  platform.store.get(releases).set('menu.CRM', 'off');
  await page.clock.fastForward(20_000);
  await page.evaluate(() => window.dispatchEvent(new Event('visibilitychange')));
  await expect(page.getByText('CRM — blocked in Function Controller: off')).toBeVisible();
  await expect(page.getByTestId('header-tabs')).toBeHidden();
});

test('shows a network error with "Retry" if the permissions cannot be loaded', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER);
  platform.store.get(faults).add({ path: '/crm/api/v1/me/menu/', cut: true });
  await page.goto('/crm/contacts');
  const alert = page.getByRole('alert').filter({ hasText: 'Brimvale cannot be reached.' });
  await expect(alert).toBeVisible();
  platform.store.get(faults).clear();
  await alert.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();
  await expect(alert).toBeHidden();
});

test('shows the error message with "Retry" if the permissions are refused', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER);
  const refusal = { error: { code: 'forbidden', message: 'Your account is suspended.' } };
  platform.store.get(faults).add({ path: '/crm/api/v1/me/permissions/', status: 403, body: refusal });
  await page.goto('/crm/contacts');
  const alert = page.getByRole('alert').filter({ hasText: 'Your account is suspended.' });
  await alert.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('heading', { name: 'Contacts' })).toBeVisible();
  await expect(alert).toBeHidden();
});

test('an agent sees only permitted pages, and the reason why another one is blocked', async ({
  page,
  enterCrm,
}) => {
  await enterCrm('arif@honey.example', '/contacts');
  await expect(page.getByText('CNT — hidden in Menu Visibility')).toBeVisible();
  await expect(page.getByTestId('header-tabs').getByRole('link')).toHaveText(['Order Queue']);
  await expect(page.getByRole('link', { name: 'Create Order' })).toBeVisible();
});
