import AxeBuilder from '@axe-core/playwright';
import type { Browser, Page } from '@playwright/test';
import { expect, issueCrmLoginCode, test } from '../../../e2e/fixtures';
import { phoneTest } from '../../../e2e/phone';
import { type Order, orders } from '../../../services/crm/orders/orders';
import { shipments } from '../../../services/crm/orders/shipments';
import { trackingPath } from '../../../services/crm/orders/tracking';
import type { Platform } from '../../../services/platform';

/** From creating a funnel to tracking the parcel of an order. */

const OWNER = 'rahima@honey.example';
const BUYER = '01799000021';

const ordersOf = ({ store }: Platform): readonly Order[] => store.company(1).get(orders).byPhone(BUYER);

/** A phone without a session or stored data. */
async function openPhone(browser: Browser, address: string): Promise<Page> {
  const context = await browser.newContext({ viewport: { width: 360, height: 640 }, hasTouch: true });
  const page = await context.newPage();
  await page.goto(address);
  return page;
}

async function expectAccessible(page: Page) {
  const { violations } = await new AxeBuilder({ page }).analyze();
  expect(violations.map(({ id }) => id)).toEqual([]);
}

test('a customer can order from a funnel, get an upsell offer and track the parcel', async ({
  page,
  browser,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/funnels/new');
  await page.getByLabel('Name (Bangla)').fill('শীতের মধু');
  await page.getByLabel('Slug').fill('khalisha-honey');
  await page.getByRole('combobox', { name: 'Product' }).click();
  await page.getByRole('option', { name: /HNY-SUN/ }).click();
  await page.getByLabel('Landing headline').fill('Winter honey');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert')).toContainText('The address /f/khalisha-honey is taken.');
  await page.getByLabel('Slug').fill('winter-honey');
  await page.getByRole('button', { name: 'Save' }).click();
  const address = await page.getByRole('link', { name: '/f/winter-honey' }).getAttribute('href');

  const phone = await openPhone(browser, address ?? '');
  await expect(phone.getByRole('heading', { name: 'Winter honey' })).toBeVisible();
  await expect(phone.getByText('Sundarban Honey House')).toBeVisible();
  await expectAccessible(phone);
  const order = phone.getByRole('button', { name: 'Order now' });
  await phone.getByLabel('Name').fill('Nusrat Jahan');
  await phone.getByLabel('Phone').fill('০১৭৯৯০০০০২১');
  await expect(phone.getByLabel('Phone')).toHaveValue(BUYER);
  // A name and a phone number without an address are saved as an incomplete order.
  await expect.poll(() => ordersOf(platform).map(({ status_code }) => status_code)).toEqual(['incomplete']);
  await order.click();
  await expect(phone.getByRole('alert')).toContainText('Name, phone, and address are required');
  await expect(phone.getByLabel('Address')).toBeFocused();
  await phone.getByLabel('Address').fill('House 4, Road 7');
  await phone.getByLabel('Quantity').fill('1.5');
  await order.click();
  await expect(phone.getByRole('alert')).toContainText('Enter a whole number');
  await expect(phone.getByLabel('Quantity')).toBeFocused();
  await phone.getByLabel('Quantity').fill('2');

  // The response is lost, the page reloaded and the address corrected: the order is still placed only once.
  await phone.request.post(`${platform.origin}/_control/faults`, {
    data: { path: '/crm/api/v1/public/funnels/winter-honey/checkout/', lost: true },
  });
  await order.click();
  await expect(phone.getByRole('alert')).toContainText('cannot be reached');
  await phone.reload();
  await expect(phone.getByLabel('Address')).toHaveValue('House 4, Road 7');
  await phone.getByLabel('Address').fill('House 4, Road 8');
  await order.dblclick();
  await expect(phone.getByRole('heading', { name: 'Order received' })).toBeVisible();
  await expect(phone.getByText('This order may hold what you entered at first.')).toBeVisible();
  await expectAccessible(phone);
  const [placed, ...others] = ordersOf(platform);
  expect(others).toEqual([]);
  expect(placed).toMatchObject({ status_code: 'preorder', items: [{ product_id: 1, qty: 2 }] });
  // A reload keeps the receipt; opening the link again shows an empty form.
  await phone.reload();
  await expect(phone.getByRole('heading', { name: 'Order received' })).toBeVisible();
  await phone.goto('about:blank');
  await phone.goto(address ?? '');
  await expect(phone.getByLabel('Name')).toHaveValue('');

  await page.goto('/crm/upsell');
  const resolve = page.locator('form', { hasText: 'Resolve for cart' });
  await resolve.getByLabel('Trigger product IDs').fill('1, x');
  await resolve.getByRole('button', { name: 'Resolve' }).click();
  await expect(resolve.getByRole('status')).toContainText('litchi_with_khalisha');
  const accept = page.locator('form', { hasText: 'Accept offer on order' });
  await accept.getByLabel('Offer ID').fill('3');
  await accept.getByLabel('Order ID').fill(String(placed?.id));
  await accept.getByLabel('Accept UID').fill('call-1');
  await accept.getByRole('button', { name: 'Accept' }).click();
  await expect(accept.getByRole('alert')).toContainText('The offer gift_box is not live.');
  await accept.getByLabel('Offer ID').fill('1');
  await accept.getByRole('button', { name: 'Accept' }).click();
  await expect(accept.getByRole('status')).toContainText('revenue 450.00');
  await accept.getByRole('button', { name: 'Accept' }).click();
  await expect(accept.getByRole('button', { name: 'Accept' })).toBeEnabled();
  expect(placed?.items.map(({ product_id }) => product_id)).toEqual([1, 2]);

  await page.goto('/crm/upsell/tracking?from=2026-01-01&to=2030-12-31');
  await expect(page.getByRole('row', { name: /litchi_with_khalisha/ })).toContainText('checkout_bump');

  if (!placed) throw new Error('There is no order');
  const company = platform.store.company(1);
  company.get(shipments).add('SF', {
    order_id: placed.id,
    courier_id: 1,
    status: 'in_transit',
    booked_at: Date.now() - 86_400_000,
    last_sync_at: Date.now(),
    cod_amount: 0,
  });
  const track = `${platform.origin}/crm${trackingPath(platform.store, company, placed.contact_id)}`;
  await phone.request.post(`${platform.origin}/_control/faults`, {
    data: { path: '/crm/api/v1/public/track/', status: 502 },
  });
  await phone.goto(track);
  await phone.getByRole('button', { name: 'Retry' }).click();
  await expect(phone.getByText('Nusrat Jahan')).toBeVisible();
  await expect(phone.getByRole('listitem').last()).toContainText('In transit');
  await expectAccessible(phone);
  await phone.goto(`${track}x`);
  await expect(phone.getByRole('alert')).toContainText('Link not found');
});

test('a funnel link opens the customer page, even if the service worker of the CRM is active', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER);
  await page.evaluate(() => navigator.serviceWorker.ready);
  await page.reload();
  await page.goto('/crm/f/orders');
  await expect(page.getByRole('alert')).toContainText('Funnel not found');
  await page.context().setOffline(true);
  await page.goto('/crm/f/orders').catch(() => undefined);
  await expect(page.getByRole('banner')).toBeHidden();
});

phoneTest('a funnel link in the phone app opens the customer page', async ({ page, platform, browser }) => {
  await page.goto(`/merchant/index.html?code=${issueCrmLoginCode(platform, OWNER)}`);
  await page.getByRole('banner').waitFor();
  await page.evaluate(() => {
    history.pushState({}, '', '/merchant/funnels');
    dispatchEvent(new PopStateEvent('popstate'));
  });
  const address = await page.getByRole('link', { name: '/f/khalisha-honey' }).getAttribute('href');
  const phone = await openPhone(browser, address ?? '');
  await expect(phone.getByRole('button', { name: 'Order now' })).toBeVisible();
});
