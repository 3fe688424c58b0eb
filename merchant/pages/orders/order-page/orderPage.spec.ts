import type { Page } from '@playwright/test';
import { breakConnection } from '../../../../e2e/breakConnection';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { queueConfirmationCall } from '../../../../services/crm/orders/confirmQueue';
import { fraudChecks } from '../../../../services/crm/orders/fraud';
import { orders } from '../../../../services/crm/orders/orders';
import { paymentsOf } from '../../../../services/crm/orders/payments';
import { shipments } from '../../../../services/crm/orders/shipments';
import type { Platform } from '../../../../services/platform';

const OWNER = 'rahima@honey.example';

/** An order in the queue, whose customer has another order that is being delivered. */
function waitingOrder({ store }: Platform): number {
  const customerOrder = store.company(1).get(orders).byPhone('01711000001');
  return customerOrder.find(({ status_code }) => status_code === 'preorder')?.id ?? 0;
}

const panel = (page: Page, name: string) => page.getByRole('region', { name, exact: true });

test('an order can be confirmed, edited, paid, shipped and returned', async ({
  page,
  platform,
  enterCrm,
}) => {
  const id = waitingOrder(platform);
  const company = platform.store.company(1);
  const order = company.get(orders).get(id);
  queueConfirmationCall(company, order);
  await enterCrm(OWNER, `/orders/${id}`);
  const status = page.getByRole('status', { name: 'Status' });
  const changeStatus = panel(page, 'Change status');
  const items = panel(page, 'Items');
  const payments = panel(page, 'Payments');
  const shipping = panel(page, 'Shipping');
  const returns = panel(page, 'Returns (RTO)');
  const cod = shipping.getByLabel('COD amount');

  const completeCall = page.getByRole('button', { name: 'Complete call' });
  await expect(completeCall).toBeVisible();
  await changeStatus.getByRole('button', { name: 'Approved' }).click();
  await page.getByRole('button', { name: 'Proceed to confirm' }).click();
  await expect(status).toHaveText('Approved');
  await expect(completeCall).toBeHidden();

  const before = Number(await cod.inputValue());
  await items.getByRole('button', { name: 'Add item' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByRole('combobox', { name: 'Product' })).toBeFocused();
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByRole('alert')).toHaveText('product required');
  await dialog.getByRole('combobox', { name: 'Product' }).fill('GHE-COW');
  await page.getByRole('option', { name: 'GHE-COW-1KG' }).click();
  await dialog.getByLabel('Unit price').fill('100');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog).toBeHidden();
  await expect(cod).toHaveValue((before + 100).toFixed(2));
  await page.getByLabel('Discount').fill('30');
  // The courier would collect the total without this discount.
  await expect(shipping.getByText('Total: Not saved yet')).toBeVisible();
  await expect(shipping.getByRole('button', { name: 'Book & label' })).toBeDisabled();
  await page.keyboard.press('Control+Enter');
  await expect(cod).toHaveValue((before + 70).toFixed(2));

  await payments.getByLabel('Amount').first().fill('70');
  await payments.getByLabel('Txn ref').fill(' বিকাশ–৭৭১ ');
  await page.keyboard.press('Enter');
  await expect(payments.getByRole('cell', { name: '70.00' })).toBeVisible();
  await expect(cod).toHaveValue(before.toFixed(2));

  // A colleague's discount is included, though the page doesn't show it yet.
  order.discount += 20;
  await shipping.getByRole('button', { name: 'Book & label' }).click();
  await expect(status).toHaveText('RTS');
  expect(company.get(shipments).ofOrder(id)[0]?.cod_amount).toBe(before - 20);
  await cod.fill('');
  await cod.pressSequentially('10');
  await shipping.getByRole('button', { name: 'Book & label' }).click();
  await expect(shipping.getByRole('alert')).toContainText('already has a shipment with Shonar Fleet');
  await shipping.getByRole('button', { name: 'Book anyway' }).click();
  await expect(shipping.getByLabel('Shipment', { exact: true })).toBeVisible();
  await expect(shipping.getByText('10.00', { exact: true })).toBeVisible();
  // The typed amount only applied to that parcel.
  await expect(cod).not.toHaveValue('10');

  await shipping.getByRole('button', { name: 'Refresh tracking' }).click();
  await expect(status).toHaveText('Shipped');
  await expect(shipping.getByRole('cell', { name: 'Picked', exact: true })).toBeVisible();
  await expect(items.getByRole('button')).toHaveCount(0);

  const record = page.getByRole('row', { name: /^Brimvale/ });
  const success = await record.textContent();
  await returns.getByText('Initiate return').click();
  await returns.getByRole('button', { name: 'Start return' }).click();
  await expect(status).toHaveText('Return Pending');
  const line = (await returns.getByText('Order items:').textContent())?.match(/#\d+/)?.[0] ?? '';
  await returns.getByLabel('Order item').fill(line);
  await returns.getByRole('button', { name: 'Complete inspection' }).click();
  await expect(returns.getByRole('alert')).toContainText('Inspection committed atomically');
  await expect(status).toHaveText('Partial Return');
  await expect(record).not.toHaveText(success ?? '');
  await expect(panel(page, 'Status history').getByRole('row')).toHaveCount(7);
});

test('payments can be entered one after the other without waiting for the responses', async ({
  page,
  platform,
  enterCrm,
}) => {
  const id = waitingOrder(platform);
  const company = platform.store.company(1);
  const before = paymentsOf(company, id).length;
  const sums = () =>
    paymentsOf(company, id)
      .slice(before)
      .map((payment) => payment.amount);
  await enterCrm(OWNER, `/orders/${id}`);
  const payments = panel(page, 'Payments');
  const amount = payments.getByLabel('Amount').first();
  const { keyboard } = page;
  const answers = platform.store.get(faults);
  const path = '/crm/api/v1/payments/';
  answers.add({ path, method: 'POST', delay: 1000 });
  answers.add({ path, method: 'POST', delay: 500, status: 400, body: { detail: 'Not known to bKash.' } });
  answers.add({ path, method: 'POST', lost: true });

  await amount.click();
  for (const sum of ['100', '250', '70', '70']) {
    await keyboard.type(sum);
    await keyboard.press('Enter');
  }
  await keyboard.type('5');
  await expect.poll(sums).toEqual([100, 70, 70]);
  const refused = payments.getByRole('listitem').filter({ hasText: '250' });
  await expect(refused).toContainText('Not known to bKash.');
  await expect(amount).toHaveValue('5');

  // The started entry is kept while the failed one is edited, also over a reload.
  await refused.getByRole('button', { name: 'Edit' }).click();
  await expect(amount).toHaveValue('250');
  await page.reload();
  await expect(amount).toHaveValue('250');
  await amount.press('Enter');
  await expect.poll(sums).toEqual([100, 70, 70, 250]);
  await payments.getByRole('listitem').getByRole('button', { name: 'Edit' }).click();
  await expect(amount).toHaveValue('5');
});

test('a failed save keeps the input, and a retry saves it once', async ({ page, platform, enterCrm }) => {
  const order = `orders/${waitingOrder(platform)}/`;
  await enterCrm(OWNER, `/${order}`);
  const fail = (path: string, message: string) =>
    platform.store.get(faults).add({
      path: `/crm/api/v1/${path}`,
      method: 'POST',
      status: 503,
      body: { error: { code: 'unavailable', message } },
    });

  const payments = panel(page, 'Payments');
  const record = payments.getByRole('button', { name: 'Record payment' });
  const amount = payments.getByLabel('Amount');
  const courier = panel(page, 'Shipping').getByRole('combobox', { name: 'Courier' });
  const cod = panel(page, 'Shipping').getByLabel('COD amount');
  await courier.click();
  await page.getByRole('option', { name: /Jamuna/ }).click();
  await amount.fill('12.34567');
  await expect(record).toBeDisabled();
  for (const field of [amount, cod]) {
    await field.fill('1.250,50');
    // No error while typing.
    await expect(field).toHaveAccessibleDescription('');
    await field.blur();
    await expect(field).toHaveAccessibleDescription('Write it like 1250.50');
    await field.fill('Tk 1,250.');
    await field.blur();
    await expect(field).toHaveValue('1250');
  }
  await amount.fill('120');
  await payments.getByLabel('Txn ref').fill('9KD2X7Q');
  fail('payments/', 'The cashier is asleep.');
  await record.click();
  await expect(payments.getByRole('alert')).toHaveText('The cashier is asleep.');
  await payments.getByRole('listitem').getByRole('button', { name: 'Edit' }).click();
  platform.store.get(faults).add({ path: '/crm/api/v1/payments/', method: 'POST', delay: 1000 });
  await record.click();
  await amount.fill('30');
  await expect(payments.getByRole('cell', { name: '120.00' })).toHaveCount(1);
  await expect(payments.getByRole('alert')).toBeHidden();
  // The reference isn't kept for the next payment.
  await expect(payments.getByLabel('Txn ref')).toHaveValue('');
  await expect(amount).toHaveValue('30');

  await panel(page, 'Items').getByRole('button', { name: 'Swap' }).first().click();
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByRole('combobox', { name: 'Product' })).toBeFocused();
  await dialog.getByLabel('Qty').fill('3');
  // A reload restores the whole form, or the parcel would go to the wrong courier.
  await page.reload();
  await expect(cod).toHaveValue('1250');
  await expect(courier).toHaveValue(/Jamuna/);
  await expect(dialog.getByLabel('Qty')).toHaveValue('3');
  fail(`${order}items/`, 'The shelf is locked.');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(dialog.getByRole('alert')).toHaveText('The shelf is locked.');
  await dialog.getByRole('button', { name: 'Save' }).click();
  await expect(panel(page, 'Items')).toContainText('3 × ');

  const changeStatus = panel(page, 'Change status');
  await changeStatus.getByLabel('Reason').fill('Asked for Friday');
  fail(`${order}transition/`, 'The board is being cleaned.');
  await changeStatus.getByRole('button', { name: 'No Response' }).click();
  await expect(changeStatus.getByRole('alert')).toHaveText('The board is being cleaned.');
  await changeStatus.getByRole('button', { name: 'No Response' }).click();
  await expect(panel(page, 'Status history')).toContainText('Asked for Friday');

  // The change is saved, but the response is lost: the buttons are already those of the next step.
  const reconnect = await breakConnection(page, /\/api\/v1\/orders\//);
  await changeStatus.getByRole('button', { name: 'Processing' }).click();
  await expect(changeStatus.getByRole('alert')).toContainText('cannot be reached');
  await reconnect();
  // Refetches the order, like any other action.
  await page.getByRole('button', { name: 'Run fraud check' }).click();
  await expect(page.getByRole('status', { name: 'Status' })).toHaveText('Processing');
  await expect(changeStatus.getByRole('alert')).toBeHidden();
});

test('an order can be confirmed by keyboard, even if the customer has hundreds of orders', async ({
  page,
  platform,
  enterCrm,
}) => {
  const id = waitingOrder(platform);
  const book = platform.store.company(1).get(orders);
  const { id: _, ...order } = book.get(id);
  for (let count = 0; count < 400; count++) book.add({ ...order, status_code: 'delivered' });
  await enterCrm(OWNER, `/orders/${id}`);
  const focused = page.locator(':focus');
  await page.getByRole('button', { name: 'Phone search' }).press('Enter');
  const search = page.getByRole('dialog').getByLabel('Ship phone');
  await expect(search).toBeFocused();
  await expect(search).toHaveValue('01711000001');
  await page.keyboard.press('Escape');
  await expect(focused).toHaveText('Phone search');

  await panel(page, 'Change status').getByLabel('Reason').focus();
  await page.keyboard.type('Called her');
  while ((await focused.textContent()) !== 'Approved') await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(focused).toHaveText('Cancel');
  await expect(focused).toBeInViewport({ ratio: 1 });
  await page.keyboard.press('Tab');
  await page.keyboard.press('Enter');
  await expect(page.getByRole('status', { name: 'Status' })).toHaveText('Approved');
  await expect(page.getByRole('dialog')).toBeHidden();
  await page.keyboard.press('Tab');
  await expect(panel(page, 'Change status').locator(':focus')).toBeVisible();
});

test('rejecting a fraud check cancels the order', async ({ page, platform, enterCrm }) => {
  const [waiting] = fraudChecks(
    platform.store.company(1),
    ({ decision, signals }) => decision === 'needs_review' && signals.high_discount,
  );
  await enterCrm(OWNER, `/orders/${waiting?.order_id}`);
  // The first card of this name is about the customer.
  const check = panel(page, 'Fraud check').last();
  await expect(check.getByRole('alert')).toContainText('met or exceeded threshold');
  // A colleague has decided the check meanwhile.
  if (waiting) waiting.decision = 'approved';
  await check.getByRole('button', { name: 'Approve' }).click();
  await expect(check.getByRole('button', { name: 'Approve' })).toBeHidden();
  await expect(check.getByText('This check has been decided already.')).toBeVisible();
  await check.getByRole('button', { name: 'Run fraud check' }).click();
  await expect(check).toContainText('2 check(s) on record');

  await check.getByLabel('Review reason').fill('Nobody knows the address');
  await check.getByRole('button', { name: 'Reject' }).click();
  const dialog = page.getByRole('dialog');
  await expect(dialog).toContainText(`cancel order #${waiting?.order_id}`);
  await dialog.getByRole('button', { name: 'Reject' }).click();
  await expect(check).toContainText('manual_review: Nobody knows the address → rejected (u1)');
  await expect(check.getByRole('button', { name: 'Approve' })).toBeHidden();
  await expect(page.getByRole('status', { name: 'Status' })).toHaveText('Cancelled');
});

test('a new address clears all fields of the old one', async ({ page, platform, enterCrm }) => {
  const inCity = platform.store
    .company(1)
    .get(orders)
    .all.findLast(
      ({ status_code, receiver }) => status_code === 'preorder' && receiver.place.city_corporation,
    );
  await enterCrm(OWNER, `/orders/${inCity?.id}`);
  const customer = panel(page, 'Customer');
  // Where the button was, there is a field now. The second click must not select a word in it.
  await customer.getByRole('button', { name: 'Edit customer details' }).dblclick();
  await expect(customer.getByLabel('Address')).toBeVisible();
  await expect(customer.locator('input:focus')).toHaveCount(0);
  await customer.getByRole('combobox').fill('Shibchar Bandarkhola');
  await page.getByRole('option', { name: 'Bandarkhola' }).click();
  await customer.getByRole('button', { name: 'Save' }).click();
  await expect(customer).toContainText(
    'DivisionDhakaDistrictMadaripurCity Corporation—Thana / UpazilaShibchar',
  );
  expect(inCity?.receiver.place.city_corporation).toBe('');
});

test('warns before overwriting a price that another user has changed, and keeps the input', async ({
  page,
  platform,
  enterCrm,
}) => {
  const id = waitingOrder(platform);
  const order = platform.store.company(1).get(orders).get(id);
  await enterCrm(OWNER, `/orders/${id}`);
  const save = page.getByRole('button', { name: 'Save' });
  await page.getByLabel('Discount').fill('20');
  order.delivery_charge = 150;
  await save.click();
  await expect(save).toBeHidden();
  expect(order).toMatchObject({ discount: 20, delivery_charge: 150 });

  await page.getByLabel('Delivery charge').fill('80');
  order.delivery_charge = 90;
  await save.click();
  await expect(page.getByRole('main').getByRole('alert').filter({ hasText: 'Somebody else' })).toBeVisible();
  await expect(page.getByLabel('Delivery charge')).toHaveValue('80');
  await save.click();
  await expect(save).toBeHidden();
  expect(order).toMatchObject({ discount: 20, delivery_charge: 80 });
});
