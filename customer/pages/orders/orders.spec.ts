import { enterPortal, NUSRAT, TANVIR } from '../../../e2e/consumer';
import { expect, test } from '../../../e2e/fixtures';
import { chatOrders } from '../../../services/consumer/identity';
import { faults } from '../../../services/core/faults';
import { liveSockets } from '../../../services/core/live';
import { setStatus } from '../../../services/crm/orders/changes';
import { orders } from '../../../services/crm/orders/orders';
import { consumerByPhone } from '../../../services/people';

test('orders can be searched and filtered, and a failed request is not shown as an empty list', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT, '/orders');
  const rows = page.getByRole('main').getByRole('link');
  await expect(rows).toHaveCount(4);
  const onItsWay = rows.filter({ hasText: 'In transit' });
  await expect(onItsWay).toHaveAttribute('data-unseen', 'true');
  await onItsWay.click();
  await expect(page.getByTestId('order-timeline')).toBeVisible();
  await page.getByRole('link', { name: 'Go back' }).click();
  await expect(onItsWay).not.toHaveAttribute('data-unseen');

  await page.getByRole('button', { name: 'Filters' }).click();
  await page.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Delivered' }).click();
  await expect(rows).toHaveCount(2);
  await page.getByLabel('Start date').fill('2099-01-01');
  await expect(page.getByText('No orders match this search.')).toBeVisible();

  const search = page.getByRole('searchbox', { name: 'Search orders' });
  await page.getByLabel('Start date').fill('');
  await search.fill('zzz');
  await expect(page.getByText('No orders match this search.')).toBeVisible();
  // The message belonged to the previous search.
  platform.store.get(faults).add({ path: '/customer/api/v1/orders/', delay: 1500 });
  await search.fill('INV');
  await expect(page.getByText('No orders match this search.')).toBeHidden();
  await expect(rows).toHaveCount(2);

  const brokenService = { status: 503, body: { detail: 'The order service did not answer in time.' } };
  platform.store.get(faults).add({ path: '/customer/api/v1/orders/', times: 2, ...brokenService });
  await search.fill('honey');
  await expect(page.getByTestId('query-error')).toContainText(brokenService.body.detail);
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(search).toHaveValue('honey');
});

test('a consumer without orders sees why the page is empty', async ({ page, platform }) => {
  await enterPortal(page, platform, TANVIR);
  const reason = 'No orders yet. Orders you place with Brimvale merchants will show up here.';
  await expect(page.getByText(reason)).toBeVisible();
  await page.getByRole('link', { name: 'Orders', exact: true }).click();
  await expect(page.getByText(reason)).toBeVisible();
  await page.goto('/customer/orders/2029001');
  await expect(page.getByText('Order not found.')).toBeVisible();
});

test('an open order page shows new statuses live, also after a lost connection', async ({
  page,
  platform,
}) => {
  const { store } = platform;
  const company = store.company(1);
  const order = company.get(orders).byPhone(NUSRAT).at(-1);
  if (!order) throw new Error('The sample consumer has no order');
  const move = (status: string) => setStatus(company, order, status, { user: null, via: 'board' });
  const connected = () => store.get(liveSockets).channels.size;

  await enterPortal(page, platform, NUSRAT, `/orders/${order.id}01`);
  const steps = page.getByTestId('order-timeline').getByRole('listitem');
  await expect(steps).toHaveText([/^Order placed/]);
  await expect.poll(connected).toBe(1);
  move('confirmed');
  await expect(steps).toHaveText([/^Confirmed/, /^Order placed/]);

  store.get(liveSockets).cut();
  await expect.poll(connected).toBe(0);
  move('rts');
  await expect(steps).toHaveText([/^Packed/, /^Confirmed/, /^Order placed/]);
  await expect.poll(connected).toBe(1);
  move('delivered');
  await expect(steps.first()).toHaveText(/^Delivered/);
  await expect(page.getByTestId('order-summary')).toContainText('In progress 1Delivered 3');
});

test('a consumer can follow an order for another recipient, also after its phone number was corrected', async ({
  page,
  platform,
}) => {
  const { store } = platform;
  const company = store.company(1);
  const book = company.get(orders);
  const order = book.byPhone(NUSRAT).at(-1);
  if (!order) throw new Error('The sample consumer has no order');
  store
    .get(chatOrders)
    .push({ consumer_id: consumerByPhone(store, NUSRAT).id, tenant_id: 1, order_id: order.id });
  book.setReceiver(order, { ...order.receiver, phone: '01711999999' });

  await enterPortal(page, platform, NUSRAT, `/orders/${order.id}01`);
  const latest = page.getByTestId('order-timeline').getByRole('listitem').first();
  await expect(latest).not.toHaveText(/^Cancelled/);
  await expect.poll(() => store.get(liveSockets).channels.size).toBe(1);
  setStatus(company, order, 'cancelled', { user: null, via: 'board' });
  await expect(latest).toHaveText(/^Cancelled/);
});

test('a message about an order opens its conversation, and stays in the field when sending fails', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT, '/orders/2029001');
  const message = page.getByRole('textbox', { name: 'Message merchant' });
  await message.fill('  Please call first');
  platform.store
    .get(faults)
    .add({ path: '/customer/api/v1/messages/', method: 'POST', html: true, status: 502 });
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('alert')).toContainText('Try again in a few minutes.');
  const refusal = { status: 400, body: { detail: 'Not now.' } };
  platform.store.get(faults).add({ path: '/customer/api/v1/messages/', method: 'POST', ...refusal });
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('alert')).toHaveText('Not now.');
  await expect(message).toHaveValue('  Please call first');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page).toHaveURL(/\/customer\/threads\/\d+$/);
});
