import type { Page } from '@playwright/test';
import { dayOf, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { orders } from '../../../services/crm/orders/orders';

/** The card that contains the given text. */
const card = (page: Page, name: string) =>
  page.getByRole('main').locator('.mantine-Card-root').filter({ hasText: name });

test("shows today's order figures, and an error for those that fail to load", async ({
  page,
  platform,
  enterCrm,
}) => {
  const all = platform.store.company(1).get(orders).all;
  const placed = all.filter(({ placed_at, recycled }) => !recycled && dayOf(placed_at) === today());
  const withStatus = (code: string) =>
    String(placed.filter(({ status_code }) => status_code === code).length);
  const unassigned = all.filter(({ assigned_user, recycled }) => !recycled && assigned_user === null);
  await enterCrm('rahima@honey.example');

  await expect(card(page, 'Orders today')).toContainText(String(placed.length));
  await expect(card(page, 'Processing')).toContainText(withStatus('preorder'));
  const confirmed = placed.filter(({ workflow_code }) => workflow_code === 'approved').length;
  await expect(card(page, 'Confirmed')).toContainText(String(confirmed));
  await expect(card(page, 'Delivered')).toContainText(withStatus('delivered'));
  await expect(card(page, 'Unassigned orders')).toContainText('500+');

  for (const order of unassigned.slice(7)) order.assigned_user = 3;
  platform.store
    .get(faults)
    .add({ path: '/crm/api/v1/queues/order_confirm/items/', status: 502, html: true, times: 2 });
  await page.reload();
  await expect(card(page, 'Unassigned orders')).toContainText('7');
  await expect(card(page, 'Pending confirmations')).toContainText('Something went wrong');
});

test('neither shows nor requests data without permission', async ({ page, enterCrm }) => {
  const requests: string[] = [];
  page.on('request', (request) => requests.push(new URL(request.url()).pathname));
  await enterCrm('arif@honey.example');
  await expect(page.getByRole('link', { name: 'Open unassigned' })).toBeVisible();
  await expect(page.getByText('Pending confirmations')).toBeHidden();
  await expect(page.getByRole('navigation', { name: 'Quick links' }).getByRole('link')).toHaveText([
    'Orders',
  ]);
  expect(requests).toContain('/crm/api/v1/orders/unassigned/');
  expect(requests).not.toContain('/crm/api/v1/queues/order_confirm/items/');
});
