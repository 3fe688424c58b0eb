import type { Locator, Page } from '@playwright/test';
import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';
import { orders } from '../../../../services/crm/orders/orders';
import { paymentsOf } from '../../../../services/crm/orders/payments';
import { contacts } from '../../../../services/crm/sales/contacts';

const OWNER = 'rahima@honey.example';

/** Moves the focus to a control by Tab. */
async function tabTo(page: Page, control: Locator): Promise<void> {
  const isFocused = () => control.evaluate((element) => element === document.activeElement);
  while (!(await isFocused())) await page.keyboard.press('Tab');
}

async function choose(page: Page, name: string, option: string): Promise<void> {
  await page.getByRole('combobox', { name }).fill(option);
  await page.keyboard.press('Enter');
}

test('an order for a new customer can be created by keyboard', async ({ page, platform, enterCrm }) => {
  await enterCrm(OWNER, '/orders/new');
  const { keyboard } = page;
  const type = async (control: Locator, text: string) => {
    await tabTo(page, control);
    await keyboard.type(text);
  };
  const product = page.getByRole('combobox', { name: 'Product' });

  await expect(page.getByRole('combobox', { name: 'Source' })).toBeFocused();
  await keyboard.type('whats');
  await keyboard.press('Enter');
  await type(page.getByLabel('Phone number'), '+880 1819-555777');
  await expect(page.getByText('New number — will be added as a new customer')).toBeVisible();
  await type(page.getByLabel('Ship name'), 'Mousumi Nazneen');
  await type(page.getByRole('combobox', { name: 'Search location' }), 'bandarkhola');
  await keyboard.press('Enter');
  await type(page.getByRole('textbox', { name: 'Address' }), 'House 4');
  await type(product, '1kg sun');
  await keyboard.press('Enter');
  await type(page.getByLabel('Qty'), '2');
  await tabTo(page, page.getByRole('button', { name: 'Add item' }));
  await keyboard.press('Enter');
  await expect(product.last()).toBeFocused();
  await keyboard.type('Propolis');
  await keyboard.press('Enter');
  const dialog = page.getByRole('dialog');
  await expect(dialog.getByLabel('Product name')).toHaveValue('Propolis');
  await type(dialog.getByLabel('Sell price'), '320.50');
  await keyboard.press('Enter');
  await expect(product.last()).toHaveValue(/^Propolis \(AUTO-\w+\)/);
  await page.getByLabel('Delivery charge').fill('60');
  await expect(page.getByText('2880.5', { exact: true })).toHaveCount(3);
  await keyboard.press('Control+Enter');

  await page.waitForURL(/\/orders\/\d+$/);
  // The customer's cached history is updated, too.
  await expect(page.getByRole('row', { name: 'Brimvale 1 0 0 —' })).toBeVisible();
  const order = platform.store.company(1).get(orders).all.at(-1);
  expect(order).toMatchObject({
    source: 'WHATSAPP',
    order_note: 'Call before delivery',
    receiver: { place: { district: 'Madaripur', thana: 'Shibchar', union: 'Bandarkhola' } },
  });
  await page.goto('/crm/orders?workflow=raw&column=processing');
  await expect(page.getByRole('row', { name: 'Mousumi Nazneen' })).toContainText('2880.5');
});

test('Enter and Tab select the option that matches the typed text, or keep the selected one', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders/new');
  const source = page.getByRole('combobox', { name: 'Source' });
  for (const [typed, key, taken] of [
    ['off', 'Enter', 'Offline'],
    ['Offline', 'Enter', 'Offline'],
    ['', 'Enter', 'Offline'],
    ['what', 'Tab', 'WhatsApp'],
    ['', 'Tab', 'WhatsApp'],
  ] as const) {
    await source.clear();
    await source.pressSequentially(typed);
    await source.press(key);
    await expect(source).toHaveValue(taken);
  }
  // Leaving the field doesn't create an unknown product.
  const product = page.getByRole('combobox', { name: 'Product' });
  await product.fill('Nothing like it');
  await expect(page.getByRole('option', { name: 'Nothing like it' })).toBeVisible();
  await product.press('Tab');
  await expect(product).toHaveAttribute('aria-invalid', 'true');
  await expect(page.getByRole('dialog')).toBeHidden();
});

test('typing replaces the selected option, and Tab moves to the field that the new one adds', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders/new');
  const product = page.getByRole('combobox', { name: 'Product' });
  await product.fill('mustard');
  await product.press('Tab');
  await expect(page.getByRole('button', { name: 'Create product' })).toBeFocused();
  await product.click();
  await page.keyboard.type('chia');
  await expect(product).toHaveValue('chia');

  await page.getByRole('button', { name: /^Show Division/ }).click();
  const district = page.getByRole('combobox', { name: 'District', exact: true });
  await district.fill('madaripur');
  await district.press('Enter');
  await expect(district).toHaveValue('Madaripur');
  await expect(page.getByRole('combobox', { name: 'City Corporation' })).toBeHidden();
  await district.click();
  await page.keyboard.type('gazipur');
  await page.keyboard.press('Tab');
  await expect(district).toHaveValue('Gazipur');
  await expect(page.getByRole('combobox', { name: 'City Corporation' })).toBeFocused();
});

test('an order is not saved until the typed location is selected from the list', async ({
  page,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders/new');
  const addressField = page.getByRole('combobox', { name: 'Search location' });
  await addressField.fill('kapasia');
  await addressField.press('Tab');
  await expect(addressField).toHaveAccessibleDescription('Choose the place from the list');
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(addressField).toBeFocused();
  await page.keyboard.press('Enter');
  await expect(addressField).toHaveValue('Dhaka > Gazipur > Kapasia');
  // Typing replaces the selected location.
  await page.getByLabel('Ship name').click();
  await addressField.click();
  await page.keyboard.type('nowhere');
  await expect(addressField).toHaveValue('nowhere');
  await page.keyboard.press('Control+Enter');
  await expect(addressField).toHaveValue('nowhere');
  await page.keyboard.press('Escape');
  await expect(addressField).toHaveValue('Dhaka > Gazipur > Kapasia');
  await addressField.fill('beanibazar');
  await page.keyboard.press('Control+Enter');
  await expect(addressField).toHaveValue('Sylhet > Sylhet > Beanibazar');
  await expect(page.getByLabel('Phone number')).toBeFocused();
});

test('a phone number fills in its customer, and a late response for another one is ignored', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders/new');
  const phone = page.getByLabel('Phone number');
  const name = page.getByLabel('Ship name');
  const search = '/crm/api/v1/contacts/search/';

  platform.store.get(faults).add({ path: search, delay: 600 });
  const late = page.waitForResponse((response) => response.url().includes(search));
  await Promise.all([
    page.waitForRequest((request) => request.url().includes(search)),
    phone.fill('01711000001'),
  ]);
  await phone.fill('0171100001');
  await (await late).finished();
  await name.fill('Somebody else');
  await expect(page.getByText('Existing customer')).toBeHidden();
  await expect(name).toHaveValue('Somebody else');

  await name.clear();
  await phone.fill('01711000014');
  await expect(name).toHaveValue('Bad Customer');
  await expect(page.getByText('Do not take advance payment', { exact: true })).toBeVisible();
  await expect(page.getByRole('region', { name: 'Fraud check' })).toContainText('HIGH RISK');
  await expect(page.getByRole('region', { name: 'Fraud check' })).toContainText('Sundarban Honey House (7)');
});

test('retrying a failed advance payment does not create the order again', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const customer = company.get(contacts).byPhone('01711000012');
  await enterCrm(OWNER, `/orders/new?contact=${customer?.id}`);
  const before = company.get(orders).all.length;
  const save = page.getByRole('button', { name: 'Save' });

  await expect(page.getByLabel('Phone number')).toHaveValue('01711000012');
  await expect(page.getByLabel('Ship name')).toHaveValue('Good Customer');
  await choose(page, 'Source', 'Call');
  await choose(page, 'Product', 'GHE-COW-1KG');
  // An empty quantity means 1, in the total as well as in the order.
  await page.getByLabel('Qty').fill('');
  await page.getByLabel('Discount').click();
  await expect(page.getByLabel('Qty')).toHaveValue('1');
  await page.getByLabel('Qty').evaluate(async (field: HTMLInputElement) => {
    field.focus();
    field.click();
    // Typed before the page has handled the focus.
    document.execCommand('insertText', false, '1');
    await new Promise((goOn) => setTimeout(goOn, 50));
    // Switches to another window and back.
    for (const event of ['focusout', 'focusin'])
      field.dispatchEvent(new FocusEvent(event, { bubbles: true }));
    document.execCommand('insertText', false, '2');
  });
  await expect(page.getByLabel('Qty')).toHaveValue('12');
  await page.getByLabel('Qty').fill('1');
  await page.getByLabel('Discount').click();
  await page.keyboard.type('1.250,50');
  await save.click();
  await expect(page.getByLabel('Discount')).toBeFocused();
  await expect(page.getByLabel('Discount')).toHaveAccessibleDescription('Write it like 1250.50');
  await page.keyboard.type('1,000');
  await page.getByLabel('Amount', { exact: true }).fill('0');
  await expect(page.getByLabel('Discount')).toHaveValue('1000');
  await save.click();
  await expect(page.getByRole('alert')).toContainText('Enter a valid advance amount');
  await expect(page.getByLabel('Amount', { exact: true })).toBeFocused();

  await page.keyboard.type('500');
  await page.getByLabel('Txn ref').fill('বিকাশ–৭৭১');
  platform.store.get(faults).add({
    path: '/crm/api/v1/payments/',
    method: 'POST',
    status: 503,
    body: { error: { code: 'unavailable', message: 'The cashier is asleep.' } },
  });
  await save.click();
  const order = () => company.get(orders).all.at(-1);
  await expect(page.getByRole('alert')).toContainText('The cashier is asleep.');
  await expect(page.getByRole('alert').getByRole('link')).toHaveAttribute(
    'href',
    `/crm/orders/${order()?.id}`,
  );
  await save.click();
  await page.waitForURL(`**/orders/${order()?.id}`);
  expect(company.get(orders).all).toHaveLength(before + 1);
  expect(paymentsOf(company, order()?.id)).toMatchObject([{ amount: 500, txn_ref: 'বিকাশ–৭৭১' }]);
});

test('a refused order keeps its input, and uses a contact that was created since', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm(OWNER, '/orders/new');
  const company = platform.store.company(1);
  await page.getByLabel('Phone number').fill('01819555778');
  await expect(page.getByText('New number')).toBeVisible();
  await page.getByLabel('Ship name').fill('Kamal Uddin');
  await page.getByRole('textbox', { name: 'Address' }).fill('Village Purbo Para');
  await choose(page, 'Source', 'Offline');
  await choose(page, 'Product', 'HNY-OLD');
  await page.getByRole('combobox', { name: 'Landing column' }).click();
  await page.getByRole('option', { name: 'Skip ahead to Approved' }).click();

  const contact = company.get(contacts).create({ full_name: 'Kamal', primary_phone: '+8801819555778' });
  await page.getByRole('button', { name: 'Save' }).click();
  await expect(page.getByRole('alert').filter({ hasText: 'is no longer sold' })).toBeVisible();
  await expect(page.getByLabel('Ship name')).toHaveValue('Kamal Uddin');
  await choose(page, 'Product', 'HNY-COM');
  await page.getByRole('button', { name: 'Save' }).click();
  await page.waitForURL(/\/orders\/\d+$/);
  expect(company.get(orders).all.at(-1)).toMatchObject({
    contact_id: contact.id,
    status_code: 'confirmed',
    receiver: { name: 'Kamal Uddin', address: 'Village Purbo Para' },
  });
});

test('an order that fails after leaving the page can be reopened without losing the next one', async ({
  page,
  platform,
  enterCrm,
}) => {
  const company = platform.store.company(1);
  const before = company.get(orders).all.length;
  const name = page.getByLabel('Ship name');
  const save = () => page.getByRole('button', { name: 'Save' }).click();
  const notice = (text: string) => page.getByRole('alert').filter({ hasText: text });
  const goBack = (text: string) => notice(text).getByRole('button', { name: 'Back to the order' }).click();
  async function leave() {
    await page.getByRole('link', { name: 'Order Queue' }).first().click();
    await expect(name).toBeHidden();
  }
  await enterCrm(OWNER, '/');
  async function take(customer: string, phone: string) {
    await page.getByRole('link', { name: 'Create Order' }).first().click();
    await choose(page, 'Source', 'Call');
    await page.getByLabel('Phone number').fill(phone);
    await name.fill(customer);
    await page.getByRole('textbox', { name: 'Address' }).fill('House 4');
    await choose(page, 'Product', 'GHE-COW-1KG');
  }

  await take('Kamal Uddin', '01819555781');
  await page.getByLabel('Amount', { exact: true }).fill('100');
  platform.store.get(faults).add({ path: '/crm/api/v1/orders/', method: 'POST', status: 503, delay: 3000 });
  await save();
  await leave();
  await take('Rina Begum', '01819555782');
  await expect(notice('The order for Kamal Uddin is not saved')).toBeVisible();
  await expect(name).toHaveValue('Rina Begum');

  await goBack('Kamal Uddin');
  await expect(name).toHaveValue('Kamal Uddin');
  platform.store.get(faults).add({ path: '/crm/api/v1/payments/', method: 'POST', status: 503, delay: 3000 });
  await save();
  await leave();
  await goBack('Only its advance payment is missing');
  await save();
  await page.waitForURL(/\/orders\/\d+$/);

  await goBack('The order for Rina Begum is not saved');
  await expect(name).toHaveValue('Rina Begum');
  await save();
  await page.waitForURL(/\/orders\/\d+$/);
  await expect(notice('saved')).toHaveCount(0);
  expect(
    company
      .get(orders)
      .all.slice(before)
      .map(({ receiver, advance_paid }) => [receiver.name, advance_paid]),
  ).toEqual([
    ['Kamal Uddin', 100],
    ['Rina Begum', 0],
  ]);
});
