import { TOKEN_KEYS } from '../../common/session/sharedKeys';
import { enterPortal, NUSRAT } from '../../e2e/consumer';
import { expect } from '../../e2e/fixtures';
import { phoneTest as test } from '../../e2e/phone';
import { devices } from '../../services/areas/consumer/notifications';
import { faults } from '../../services/core/faults';

test('an expired sign-in link shows an error message and keeps the current session', async ({
  page,
  phone,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT);
  const token = phone.kept.get(TOKEN_KEYS.customer);
  await page.goto('/customer/index.html?code=used%20before');
  await expect(page.getByRole('alert')).toHaveText('This sign-in link has expired or was already used.');
  expect(phone.kept.get(TOKEN_KEYS.customer)).toBe(token);
  await page.getByRole('button', { name: 'Back to login' }).click();
  await expect(page.getByRole('button', { name: 'Sign up' })).toBeVisible();
});

test('tapping a push notification opens its order, and logging out unregisters the phone', async ({
  page,
  phone,
  platform,
}) => {
  const { store } = platform;
  await enterPortal(page, platform, NUSRAT);
  await expect(page.getByLabel('Notifications')).toHaveText('1');
  expect(phone.calls.map(([name]) => name)).not.toContain('PushNotifications.requestPermissions');
  await page.getByLabel('Notifications').click();
  await expect.poll(() => [...store.get(devices).keys()]).toEqual(['phone-token']);

  await phone.emit('PushNotifications', 'pushNotificationActionPerformed', {
    notification: { data: { url: '/orders/2029001', nid: '1' } },
  });
  await expect(page.getByRole('heading', { name: 'INV-020290' })).toBeVisible();
  await expect(page.getByLabel('Notifications')).toHaveText('');

  await page.getByLabel('Open navigation').click();
  await page.goBack();
  await expect(page.getByRole('heading', { name: 'INV-020290' })).toBeVisible();
  await expect(page.getByRole('button', { name: 'Log out' })).toBeHidden();

  await page.getByLabel('Open navigation').click();
  store.get(faults).add({ path: '/customer/api/v1/auth/logout/', cut: true });
  await page.getByRole('button', { name: 'Log out' }).click();
  await expect(page.getByRole('button', { name: 'Sign up' })).toBeVisible();
  expect(store.get(devices).size).toBe(0);
  expect(phone.kept.has(TOKEN_KEYS.customer)).toBe(false);
});
