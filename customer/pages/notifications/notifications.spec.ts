import { enterPortal, NUSRAT } from '../../../e2e/consumer';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { setStatus } from '../../../services/crm/orders/changes';
import { orders } from '../../../services/crm/orders/orders';

test('notifications can be marked as read one by one or all at once, and older ones loaded', async ({
  page,
  platform,
}) => {
  const company = platform.store.company(1);
  const order = company.get(orders).byPhone(NUSRAT).at(-1);
  if (!order) throw new Error('The sample consumer has no order');
  for (let change = 0; change < 60; change += 1) {
    setStatus(company, order, change % 2 ? 'confirmed' : 'rts', { user: null, via: 'board' });
  }
  await enterPortal(page, platform, NUSRAT, '/notifications');
  const rows = page.getByTestId(/^notification-/);
  const unread = rows.filter({ hasText: 'New' });
  const count = page.getByRole('link', { name: 'Notifications' }).last();
  await expect(rows).toHaveCount(50);
  await page.getByRole('button', { name: 'Show older notifications' }).click();
  await expect(unread).toHaveCount(61);
  await expect(page.getByRole('button', { name: 'Show older notifications' })).toBeHidden();
  // The scroll position is kept.
  await expect(rows.nth(49)).toBeInViewport();

  await unread.first().click();
  await expect(page).toHaveURL(new RegExp(`/orders/${order.id}01$`));
  await page.goBack();
  await expect(rows.first()).not.toContainText('New');
  const path = '/customer/api/v1/notifications/read-all/';
  platform.store.get(faults).add({ path, status: 500 });
  await page.getByRole('button', { name: 'Mark all read' }).click();
  await expect(page.getByRole('alert')).toContainText('Try again in a few minutes.');
  platform.store.get(faults).add({ path, lost: true });
  await page.getByRole('button', { name: 'Mark all read' }).click();
  await expect(unread).toHaveCount(0);
  await expect(page.getByRole('alert')).toHaveCount(0);
  await expect(page.getByRole('button', { name: 'Mark all read' })).toBeHidden();
  await expect(count).not.toContainText(/\d/);
});
