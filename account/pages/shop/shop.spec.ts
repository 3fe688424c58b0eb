import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('checkout creates one order and one payment, also when responses are lost', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(OWNER);
  await page.goto('/account/shop');
  platform.store.get(faults).add({ path: '/api/shop/cart', method: 'POST', lost: true });
  await page.getByRole('button', { name: 'Add to cart' }).first().click();
  await expect(page.getByText('Label printer added to cart')).toBeVisible();
  await page.getByTestId('cart-button').click();
  const drawer = page.getByRole('dialog');
  const quantity = drawer.getByLabel(/^Quantity/);
  await expect(quantity).toHaveValue('1');
  for (const [typed, kept] of [
    ['1.5', '1'],
    ['120', '99'],
    ['0', '99'],
  ] as const) {
    await quantity.fill(typed);
    await quantity.blur();
    await expect(quantity).toHaveValue(kept);
  }
  await quantity.press('ControlOrMeta+A');
  // The first digit is saved before the second one is typed.
  await quantity.pressSequentially('2');
  await expect(drawer).toContainText('23000.00 BDT');
  await page.keyboard.press('5');
  await expect(drawer).toContainText('287500.00 BDT');
  await page.keyboard.press('Backspace');
  await expect(drawer).toContainText('23000.00 BDT');

  // The request for 25 is delayed, and the field is corrected to 2 meanwhile.
  await page.route(
    '**/api/shop/cart/items/*',
    async (route) => {
      await page.keyboard.press('Backspace');
      await page.waitForTimeout(500);
      await route.continue();
    },
    { times: 1 },
  );
  const changes: unknown[] = [];
  page.on('response', (response) => {
    const request = response.request();
    if (request.method() === 'PATCH') changes.push(request.postDataJSON());
  });
  await page.keyboard.press('5');
  await expect.poll(() => changes).toEqual([{ qty: 25 }, { qty: 2 }]);
  await expect(drawer).toContainText('23000.00 BDT');

  platform.store.get(faults).add({ path: '/api/shop/checkout', method: 'POST', lost: true });
  await page.getByTestId('checkout-button').click();
  await expect(page.getByText('Delivery in progress')).toBeVisible();
  const invoice = page.url();
  await page.goto('/account/invoices');
  await expect(page.getByRole('row', { name: /23000.00/ })).toHaveCount(1);

  await page.goto(invoice);
  await page.getByRole('combobox', { name: 'Payment method' }).click();
  await page.getByRole('option', { name: 'Card' }).click();
  await page.getByTestId('pay-now').click();
  const gateway = page.getByRole('link', { name: 'Pay' });
  await gateway.waitFor();
  // The payment was made, but its verification fails: the page must not offer to pay again.
  platform.store.get(faults).add({ path: '/api/billing/invoices/', method: 'POST', cut: true, times: 1 });
  await gateway.click();
  await expect(page.getByTestId('pay-now')).toHaveCount(0);
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByText('Payment received')).toBeVisible();
  await page.reload();
  await expect(page.getByText('Delivered')).toBeVisible();
  await expect(page.getByTestId('pay-now')).toHaveCount(0);
});

test('checkout stops when the cart has changed, and a retried order is not mixed up with another', async ({
  page,
  platform,
  request,
  signIn,
}) => {
  await signIn(OWNER);
  await signIn(OWNER, request);
  const total = (amount: string) => page.getByRole('row', { name: new RegExp(amount) });
  await page.goto('/account/shop');
  await page.getByRole('button', { name: 'Add to cart' }).first().click();
  await page.getByTestId('cart-button').click();
  const order = page.getByTestId('checkout-button');
  await expect(page.getByRole('dialog')).toContainText('11500.00 BDT');
  await request.post('/api/shop/cart', { data: { product_id: 5, variant_id: null, qty: 3 } });
  // The page gets the added product with the response to the new quantity, after the click.
  platform.store.get(faults).add({ path: '/api/shop/cart/items/', delay: 500 });
  await page
    .getByRole('dialog')
    .getByLabel(/^Quantity/)
    .fill('2');
  await order.click();
  await expect(page.getByRole('alert').filter({ hasText: 'Your cart has changed meanwhile.' })).toBeVisible();
  await expect(page.getByRole('dialog')).toContainText('30200.00 BDT');
  await order.click();
  await expect(total('30200.00')).toBeVisible();

  // The printer's order never arrives. The scanner's order, made after it, must not be taken for it.
  await page.goto('/account/shop/label-printer');
  platform.store.get(faults).add({ path: '/api/shop/order-now', cut: true, times: 1 });
  await page.getByTestId('order-now').click();
  await expect(page.getByRole('alert')).toContainText('Brimvale cannot be reached.');
  await request.post('/api/shop/order-now', { data: { product_id: 5, variant_id: null, qty: 1 } });
  await page.getByTestId('order-now').click();
  await expect(total('Total 11500.00')).toBeVisible();
});

test('an order placed right after typing quantities contains them, or isn’t placed if one can’t be saved', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(OWNER);
  const put = (product_id: number) =>
    page.request.post('/api/shop/cart', { data: { product_id, variant_id: null, qty: 1 } });
  await put(1);
  await put(5);
  await page.goto('/account/shop');
  await page.getByTestId('cart-button').click();
  const drawer = page.getByRole('dialog');
  const printers = drawer.getByLabel('Quantity: Label printer');
  const scanners = drawer.getByLabel('Quantity: Barcode scanner');
  const order = async (quantity: string) => {
    await printers.fill(quantity);
    await scanners.fill('2');
    await page.getByTestId('checkout-button').click();
  };
  const changed = drawer.getByRole('alert').filter({ hasText: 'Your cart has changed meanwhile.' });
  const items = '/api/shop/cart/items/';
  // Only the second quantity is saved.
  platform.store.get(faults).add({ path: `${items}1`, delay: 500, cut: true });
  await order('4');
  await expect(changed).toBeVisible();
  await expect(printers).toHaveValue('1');

  platform.store.get(faults).clear();
  platform.store.get(faults).add({ path: items, delay: 500 });
  await order('7');
  await expect(page.getByRole('row', { name: 'Total 85300.00 BDT' })).toBeVisible();
  await page.goto('/account/invoices');
  await expect(page.getByRole('row', { name: /85300.00/ })).toHaveCount(1);
  await expect(page.getByRole('row', { name: /BV-/ })).toHaveCount(3);
});

test('a failed "Add to cart" can be retried after another product was added', async ({
  page,
  platform,
  signIn,
}) => {
  await signIn(OWNER);
  await page.goto('/account/shop');
  const add = page.getByRole('button', { name: 'Add to cart' });
  platform.store.get(faults).add({ path: '/api/shop/cart', method: 'POST', cut: true, times: 1 });
  await add.first().click();
  await expect(page.getByText('Brimvale cannot be reached.')).toBeVisible();
  await add.nth(3).click();
  await expect(page.getByText('Barcode scanner added to cart')).toBeVisible();
  await add.first().click();
  await expect(page.getByText('Label printer added to cart')).toBeVisible();
  await page.getByTestId('cart-button').click();
  await expect(page.getByRole('dialog')).toContainText('13900.00 BDT');
});

test('an invoice can be paid by link without signing in, and a bank transfer stays pending', async ({
  page,
  platform,
  browser,
  signIn,
}) => {
  await signIn(OWNER);
  await page.goto('/account/invoices/2');
  await page.getByRole('combobox', { name: 'Payment method' }).click();
  await page.getByRole('option', { name: 'Bank transfer' }).click();
  await page.getByTestId('pay-now').click();
  const promise = page.getByText('We will confirm the payment once the transfer is verified.');
  await expect(promise).toBeVisible();
  await page.getByRole('combobox', { name: 'Payment method' }).click();
  await page.getByRole('option', { name: 'Card' }).click();
  await expect(promise).toBeHidden();

  const copied = page.evaluate(
    () =>
      new Promise<string>((resolve) => {
        document.addEventListener('copy', ({ target }) => resolve((target as HTMLTextAreaElement).value));
      }),
  );
  await page.getByRole('button', { name: 'Copy pay link' }).click();
  const link = await copied;
  await expect(page.getByRole('button', { name: 'Copied' })).toBeVisible();
  const stranger = await (await browser.newContext()).newPage();
  await stranger.goto(link);
  await stranger.getByRole('combobox', { name: 'Payment method' }).click();
  await stranger.getByRole('option', { name: 'Mobile wallet' }).click();
  const verification = `${new URL(link).pathname.replace('/account/', '/api/billing/')}/verify`;
  platform.store.get(faults).add({ path: verification, lost: true });
  await stranger.getByTestId('pay-now').click();
  await expect(stranger.getByText('Paid', { exact: true })).toBeVisible();
});
