import type { Locator } from '@playwright/test';
import { bulkActions } from '../services/crm/settings/settings';
import { enterPortal, TANVIR } from './consumer';
import { expect, test } from './fixtures';

/** Compares a page's figures with those at the last `note`. */
function figures(find: (name: string) => Locator) {
  const known = new Map<string, number>();
  const read = async (name: string) => Number((await find(name).textContent())?.match(/\d+/)?.[0]);
  return {
    async note(...names: string[]) {
      for (const name of names) {
        await expect(find(name)).toContainText(/\d/);
        known.set(name, await read(name));
      }
    },
    async expectChange(changes: Record<string, number>) {
      for (const [name, change] of Object.entries(changes)) {
        const wanted = (known.get(name) ?? Number.NaN) + change;
        await expect.poll(() => read(name), name).toBe(wanted);
        known.set(name, wanted);
      }
    },
  };
}

// Skips the animations of menus and dialogs.
test.use({ contextOptions: { reducedMotion: 'reduce' } });

test('a customer can follow an order from its confirmation to payment and partial return', async ({
  page,
  context,
  platform,
  enterCrm,
}) => {
  test.slow();
  platform.store.company(1).get(bulkActions).intermediate_menu_enabled = true;

  const main = page.getByRole('main');
  const menu = page.getByTestId('app-sidebar');
  const button = (name: string) => main.getByRole('button', { name, exact: true });
  const panel = (name: string) => main.getByRole('region', { name, exact: true });
  const status = main.getByRole('status', { name: 'Status' });
  const column = (name: string) =>
    main.getByRole('navigation', { name: 'Status' }).getByTitle(name, { exact: true });
  const row = main.getByRole('row').filter({ hasText: TANVIR });
  const columns = figures(column);
  const home = figures((name) => main.locator('.mantine-Card-root').filter({ hasText: name }));

  const goTo = (name: string) => page.getByRole('banner').getByRole('link', { name }).click();
  async function goHome() {
    await page.mouse.move(4, 300);
    await menu.getByRole('link', { name: 'Dashboard' }).click();
  }
  async function changeStatus(name: string) {
    await panel('Change status').getByRole('button', { name, exact: true }).click();
    await expect(status).toHaveText(name);
  }

  await enterCrm('rahima@honey.example');
  await home.note('Orders today', 'Pending confirmations', "Today's follow-ups");
  await goTo('Approved Orders');
  await columns.note('Approved', 'Delivered', 'Partial Return');
  await goTo('Order Queue');
  await columns.note('Processing', 'Hold');

  await test.step('create the order', async () => {
    await goTo('Create Order');
    await page.getByRole('combobox', { name: 'Source' }).fill('Call');
    await page.keyboard.press('Enter');
    await page.getByLabel('Phone number').fill(TANVIR);
    await expect(page.getByLabel('Ship name')).toHaveValue('Tanvir Ahmed');
    await page.getByRole('combobox', { name: 'Search location' }).fill('Shibchar Bandarkhola');
    await page.keyboard.press('Enter');
    await page.getByRole('textbox', { name: 'Address' }).fill('House 4, beside the school');
    await page.getByRole('combobox', { name: 'Product' }).fill('HNY-SUN-1KG');
    await page.keyboard.press('Enter');
    await button('Add item').click();
    await page.getByRole('combobox', { name: 'Product' }).last().fill('GHE-COW-1KG');
    await page.keyboard.press('Enter');
    await page.getByLabel('Delivery charge').fill('60');
    await page.getByLabel('Amount', { exact: true }).fill('500');
    await button('Save').click();
    await expect(status).toHaveText('Processing');
    await expect(panel('Customer')).toContainText('Bandarkhola');
  });
  const order = page.url();
  await goTo('Order Queue');
  await columns.expectChange({ Processing: 1 });
  await expect(row).toContainText('BDT 2310');

  const portal = await context.newPage();
  await enterPortal(portal, platform, TANVIR);
  await portal.getByRole('link', { name: /INV-/ }).click();
  const latestUpdate = portal.getByTestId('order-timeline').getByRole('listitem').first();
  await expect(latestUpdate).toContainText('Order placed');

  await test.step('the confirmation queue puts the largest order first', async () => {
    await goHome();
    await home.expectChange({ 'Orders today': 1, 'Pending confirmations': 1 });
    await main.getByRole('link', { name: 'Open confirm queue' }).click();
    await button('Claim next call').click();
    await expect(status).toHaveText('Processing');
    await expect(page).toHaveURL(order);
    await button('Complete call').click();
    await expect(button('Complete call')).toBeHidden();
  });

  await test.step('put the order on hold until a date', async () => {
    await main.getByRole('link', { name: 'Back' }).click();
    await expect(button('Claim next call')).toBeVisible();
    await goTo('Order Queue');
    await row.getByRole('checkbox').click();
    await button('Bulk Actions').click();
    await page.getByRole('menuitem', { name: 'Update Status (1)' }).click();
    await page.getByRole('radio', { name: 'Hold', exact: true }).check();
    await page.getByLabel('Follow-up date').fill('2031-01-15');
    await page.getByRole('dialog').getByRole('button', { name: 'Update status' }).click();
    await expect(row).toBeHidden();
    await columns.expectChange({ Processing: -1, Hold: 1 });
    await goHome();
    await home.expectChange({ 'Pending confirmations': -1, "Today's follow-ups": 1 });
    await goTo('Order Queue');
  });

  await test.step('approve the order and book a courier', async () => {
    await column('Hold').click();
    await row.getByRole('link', { name: /^INV-/ }).click();
    await changeStatus('Processing');
    await changeStatus('Approved');
    await expect(latestUpdate).toContainText('Confirmed');
    await goTo('Approved Orders');
    await columns.expectChange({ Approved: 1 });
    await row.getByRole('link', { name: /^INV-/ }).click();
    await expect(page.getByLabel('COD amount')).toHaveValue('2310.00');
    await button('Book & label').press('Enter');
    await expect(status).toHaveText('RTS');
    await expect(button('Book & label')).toBeFocused();
    await expect(latestUpdate).toContainText('Packed');
  });

  await test.step('scan the parcel as shipped and as delivered', async () => {
    const parcel = await panel('Shipping')
      .getByText(/^SF-\d+$/)
      .textContent();
    await page.mouse.move(4, 300);
    await menu.getByRole('button', { name: 'Expand sidebar' }).click();
    await menu.getByRole('button', { name: 'CRM' }).hover();
    await menu.getByRole('link', { name: 'Scanner' }).click();
    await page.getByRole('textbox', { name: 'AWB' }).fill(parcel ?? '');
    await button('Scan 1').click();
    await expect(latestUpdate).toContainText('Handed to courier');
    await page.getByRole('combobox', { name: 'Target status' }).first().selectOption('delivered');
    await button('Scan 1').click();
    await expect(latestUpdate).toContainText('Delivered');
    await panel('Results (1)').getByRole('link').click();
    await expect(status).toHaveText('Delivered');
    await expect(panel('Shipping')).toContainText('Already collected: 2310.');
    await expect(page.getByLabel('COD amount')).toHaveValue('');
    await expect(button('Book & label')).toBeDisabled();
    await page.getByLabel('COD amount').fill('0');
    await expect(button('Book & label')).toBeEnabled();
  });

  await test.step('record the payment and a partial return', async () => {
    await expect(panel('Payments')).toContainText('Under');
    await panel('Payments').getByLabel('Amount').fill('2310');
    await button('Record payment').click();
    await expect(panel('Payments')).toContainText('Exact');

    await panel('Returns (RTO)').getByText('Initiate return').click();
    await button('Start return').click();
    await expect(status).toHaveText('Return Pending');
    await panel('Returns (RTO)')
      .getByRole('button', { name: /^#\d+ · / })
      .first()
      .click();
    await button('Complete inspection').click();
    await expect(status).toHaveText('Partial Return');
    await expect(latestUpdate).toContainText('Returned');
  });

  await goTo('Approved Orders');
  await columns.expectChange({ Approved: -1, Delivered: 0, 'Partial Return': 1 });
  await column('Partial Return').click();
  await expect(row).toContainText('BDT 0');
  await goHome();
  await home.expectChange({ 'Pending confirmations': 0, "Today's follow-ups": -1 });
  await expect(main.getByRole('link', { name: `#${order.split('/').at(-1)}` })).toBeVisible();
});
