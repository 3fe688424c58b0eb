import type { Page } from '@playwright/test';
import { enterPortal, NUSRAT, TANVIR } from '../../../e2e/consumer';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { liveSockets } from '../../../services/core/live';
import { logins } from '../../../services/core/logins';
import { conversations } from '../../../services/crm/inbox/conversations';
import { orders } from '../../../services/crm/orders/orders';
import { contacts } from '../../../services/crm/sales/contacts';
import type { Platform } from '../../../services/platform';

const ORDER = '2029001';

/** Actions of the company's owner on a conversation in the CRM's inbox. */
function inbox({ store, origin }: Platform, threadId: number) {
  const owner = { tenant_id: 1, user_id: 1, role: 'owner' };
  const { access_token } = store.get(logins).open('crm', owner, new Request(origin));
  const headers = { Authorization: `Bearer ${access_token}`, 'Content-Type': 'application/json' };
  const post = async (action: string, body?: string) => {
    const address = `${origin}/crm/api/v1/conversations/${Math.floor(threadId / 100)}/${action}/`;
    const answer = await fetch(address, { method: 'POST', headers, ...(body && { body }) });
    if (!answer.ok) throw new Error(await answer.text());
  };
  return {
    read: () => post('read'),
    answer: (text: string) =>
      post('messages', JSON.stringify({ body: text, adapter_code: 'portal', is_internal_note: false })),
  };
}

test('a conversation about an order updates live, also after a lost connection', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT, `/orders/${ORDER}`);
  const first = page.getByRole('textbox', { name: 'Message merchant' });
  await first.fill('When will it arrive?');
  await page.route(
    '**/messages/threads/',
    async (route) => {
      await first.press('End');
      await first.pressSequentially(' And');
      await route.continue();
    },
    { times: 1 },
  );
  await page.getByRole('button', { name: 'Send' }).click();
  await page.waitForURL('**/threads/*');
  // Text typed during the request stays in the field.
  await expect(page.getByRole('textbox', { name: 'Message' })).toHaveValue(' And');
  await expect(page.getByRole('heading', { name: 'Sundarban Honey House' })).toBeVisible();
  await expect(page.getByRole('link', { name: /^Order INV-/ })).toHaveAttribute('href', /\/orders\/2029001$/);
  const messages = page.getByRole('log').getByRole('listitem');
  const staff = inbox(platform, Number(page.url().split('/').at(-1)));
  // The layout and the page have a connection each.
  const connected = () => platform.store.get(liveSockets).channels.size;

  await expect.poll(connected).toBe(2);
  await expect(messages.getByLabel('sent')).toBeVisible();
  await staff.read();
  await expect(messages.getByLabel('seen')).toBeVisible();
  await staff.answer('Tomorrow before noon.');
  await expect(messages.last()).toContainText('Tomorrow before noon.');

  platform.store.get(liveSockets).cut();
  await expect.poll(connected).toBe(0);
  await staff.answer('Will you be at home?');
  await expect(messages.last()).toContainText('Will you be at home?');

  const text = page.getByRole('textbox', { name: 'Message' });
  const refusal = { status: 503, body: { detail: 'Messages cannot be sent right now.' } };
  platform.store.get(faults).add({ path: '/customer/api/v1/messages/', method: 'POST', ...refusal });
  await text.fill('Yes,\nuntil 2 pm');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('alert')).toHaveText(refusal.body.detail);
  await expect(text).toHaveValue('Yes,\nuntil 2 pm');
  // The message is saved, but the response gets lost: it must not be sent twice, also after a double click.
  platform.store.get(faults).add({ path: '/customer/api/v1/messages/', method: 'POST', lost: true });
  await page.getByRole('button', { name: 'Send' }).evaluate((button: HTMLElement) => {
    button.click();
    button.click();
  });
  await expect(messages).toHaveCount(4);
  await expect(text).toHaveValue('');
  await expect(messages.last()).toBeInViewport();
});

test('a conversation stays the consumer’s when staff correct the phone number of their contact', async ({
  page,
  platform,
}) => {
  await enterPortal(page, platform, NUSRAT, `/orders/${ORDER}`);
  await page.getByRole('textbox', { name: 'Message merchant' }).fill('When will it arrive?');
  await page.getByRole('button', { name: 'Send' }).click();
  await page.waitForURL('**/threads/*');
  const book = platform.store.company(1).get(contacts);
  const contact = book.byPhone(NUSRAT);
  if (!contact) throw new Error('The sample consumer has no contact');
  book.change(contact, { primary_phone: '01711999999' });
  await page.reload();
  await expect.poll(() => platform.store.get(liveSockets).channels.size).toBe(2);
  await inbox(platform, Number(page.url().split('/').at(-1))).answer('Tomorrow before noon.');
  await expect(page.getByRole('log').getByRole('listitem')).toContainText([
    'When will it arrive?',
    'Tomorrow',
  ]);
  // The number's owner doesn't get to read it.
  await enterPortal(page, platform, '01711999999', '/threads');
  await expect(page.getByText('No messages yet.')).toBeVisible();
});

test('an answer stays in the conversation that staff began, also without an order', async ({
  page,
  platform,
}) => {
  const company = platform.store.company(1);
  const contact = company.get(contacts).byPhone(TANVIR);
  const conversation = company.get(conversations).find(({ contact_id }) => contact_id === contact?.id);
  if (!conversation) throw new Error('The sample consumer has no conversation');
  conversation.channel_thread_uid = `88${TANVIR}`;
  await enterPortal(page, platform, TANVIR, `/threads/${conversation.id}01`);
  await page.getByRole('textbox', { name: 'Message' }).fill('I am at home today.');
  await page.getByRole('button', { name: 'Send' }).click();
  await expect(page.getByRole('log')).toContainText('I am at home today.');
  expect(conversation.messages.at(-1)?.body).toBe('I am at home today.');
});

test('a message is shown that arrives before the live connection is open', async ({ page, platform }) => {
  let connect = () => {};
  const isAnswered = new Promise<void>((resolve) => {
    connect = resolve;
  });
  await page.routeWebSocket('**/ws/messages/', async (socket) => {
    await isAnswered;
    socket.connectToServer();
  });
  await enterPortal(page, platform, TANVIR, '/threads/401');
  await expect(page.getByRole('log')).toContainText('When will it arrive?');
  await inbox(platform, 401).answer('Tomorrow before noon.');
  connect();
  await expect(page.getByRole('log')).toContainText('Tomorrow before noon.');
});

test('a retried order is placed exactly once, also when another device orders in the meantime', async ({
  page,
  context,
  platform,
}) => {
  const placed = () => platform.store.company(1).get(orders).byPhone(TANVIR).length;
  const lose = (kind: 'lost' | 'cut') =>
    platform.store
      .get(faults)
      .add({ path: '/customer/api/v1/messages/threads/', method: 'POST', [kind]: true, times: 1 });
  await enterPortal(page, platform, TANVIR, '/threads');
  await page.getByRole('link', { name: /Sundarban Honey House/ }).click();
  const dialogOn = (device: Page) => device.getByRole('dialog', { name: 'Order from chat' });
  const placeOn = (device: Page) => dialogOn(device).getByRole('button', { name: 'Place order' });
  const [dialog, place] = [dialogOn(page), placeOn(page)];
  async function fillIn(device = page, quantity = '1', product = 'Chia seeds') {
    await device.getByRole('button', { name: 'Order' }).click();
    await dialogOn(device).getByRole('combobox', { name: 'Product' }).fill(product);
    await device.getByRole('option', { name: product }).first().click();
    await dialogOn(device).getByRole('textbox', { name: 'Quantity' }).fill(quantity);
  }

  await fillIn();
  lose('lost');
  await place.click();
  await expect(dialog.getByRole('status')).toHaveText(/^Order placed — INV-/);
  expect(placed()).toBe(1);
  await dialog.getByRole('button', { name: 'Done' }).click();

  await fillIn();
  lose('cut');
  await place.click();
  await expect(dialog.getByRole('alert')).toContainText('cannot be reached');
  expect(placed()).toBe(1);
  const other = await context.newPage();
  await other.goto(page.url());
  for (const [quantity, product] of [
    ['5', 'Chia seeds'],
    ['1', 'Flax seeds'],
  ]) {
    await fillIn(other, quantity, product);
    await placeOn(other).click();
    await dialogOn(other).getByRole('button', { name: 'Done' }).click();
  }
  await place.click();
  await expect(dialog.getByRole('status')).toBeVisible();
  expect(placed()).toBe(4);
});

test('an order is never placed without the product that is being searched', async ({ page, platform }) => {
  await enterPortal(page, platform, TANVIR, '/threads');
  await page.getByRole('link', { name: /Sundarban Honey House/ }).click();
  await page.getByRole('button', { name: 'Order' }).click();
  const dialog = page.getByRole('dialog', { name: 'Order from chat' });
  const products = dialog.getByRole('combobox', { name: 'Product' });
  // Choosing the same product again keeps it.
  for (const typed of ['chia', 'seeds']) {
    await products.fill(typed);
    await expect(page.getByRole('option').first()).toHaveText('Chia seeds — ৳390.00');
    await products.press('Enter');
  }
  // Typing another product over it drops it, and so does emptying the field.
  for (const typed of ['flax', '']) {
    await products.fill(typed);
    await dialog.getByRole('button', { name: 'Place order' }).click();
    await expect(products).toHaveValue('');
    await expect(dialog.getByRole('button', { name: 'Place order' })).toBeDisabled();
    await products.fill('chia');
    await products.press('Enter');
  }
  await dialog.getByRole('button', { name: 'Add item' }).click();
  await products.last().fill('flaxx');
  await products.last().press('Enter');
  await expect(page.getByText('No products found')).toBeVisible();
  await products.last().fill('flax');
  await dialog.getByRole('button', { name: 'Place order' }).click();
  await expect(products.last()).toBeFocused();
  await products.last().fill('flax');
  await products.last().press('Escape');
  await products.last().press('Enter');
  await products.last().fill('flax seeds');
  await products.last().press('Enter');
  await expect(products.last()).toHaveValue(/^Flax seeds/);
  await products.last().press('Enter');
  await expect(dialog.getByRole('status')).toHaveText(/^Order placed — INV-/);
  const [placed] = platform.store
    .company(1)
    .get(orders)
    .byPhone(TANVIR)
    .toSorted((a, b) => b.id - a.id);
  expect(placed?.items).toHaveLength(2);
});

test('an order from the chat appears in the company’s order queue with its receiver', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterPortal(page, platform, TANVIR, '/threads');
  await page.getByRole('link', { name: /Sundarban Honey House/ }).click();
  await page.getByRole('button', { name: 'Order' }).click();
  const dialog = page.getByRole('dialog', { name: 'Order from chat' });
  const place = dialog.getByRole('button', { name: 'Place order' });
  await expect(dialog.getByLabel('Phone')).toHaveValue(TANVIR);
  await expect(place).toBeDisabled();
  // The product can be found by its Bengali name, which the order shows.
  await dialog.getByRole('combobox', { name: 'Product' }).fill('চিয়া');
  await page.getByRole('option', { name: 'Chia seeds — ৳390.00' }).click();
  await dialog.getByRole('textbox', { name: 'Quantity' }).fill('3');
  // A line without a product is ignored.
  await dialog.getByRole('button', { name: 'Add item' }).click();
  await dialog.getByLabel('Name').fill('Tanvir Hasan');
  await dialog.getByLabel('Address').fill('House 9, Road 4, Khulshi');
  // The browser discards the page in the background.
  await page.reload();
  const phone = dialog.getByLabel('Phone');
  await phone.fill('');
  await phone.pressSequentially('12');
  await expect(phone).toHaveValue('12');
  await place.click();
  await expect(dialog.getByRole('alert')).toContainText('valid mobile number');
  await dialog.getByLabel('Phone').fill(TANVIR);
  await place.click();
  const invoice = /INV-\d+/.exec(await dialog.getByRole('status').innerText())?.[0] ?? '';
  await dialog.getByRole('button', { name: 'Done' }).click();
  await expect(page.getByRole('log').getByRole('link', { name: `Order ${invoice}` })).toBeVisible();

  await enterCrm('rahima@honey.example', `/orders?q=${invoice}`);
  const row = page.getByRole('main').locator('tbody tr:has(input)');
  await expect(row).toContainText('Tanvir Hasan');
  await expect(row).toContainText('House 9, Road 4, Khulshi');
});
