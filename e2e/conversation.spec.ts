import { orders } from '../services/crm/orders/orders';
import { EMPTY_AREA } from '../services/crm/sales/contacts';
import { enterPortal, NUSRAT } from './consumer';
import { expect, test } from './fixtures';

test('a customer and an agent can chat live, and the agent can create an order from the chat', async ({
  page: agent,
  browser,
  platform,
  enterCrm,
}) => {
  await enterCrm('arif@honey.example', '/messages/inbox');
  await using context = await browser.newContext({ baseURL: platform.origin });
  const customer = await context.newPage();
  await enterPortal(customer, platform, NUSRAT, '/orders/2029001');
  const message = customer.getByRole('textbox', { name: 'Message merchant' });
  await message.fill('Two packs of chia seeds, please.');
  await customer.getByRole('button', { name: 'Send' }).click();

  await agent.getByRole('link', { name: /Two packs of chia seeds/ }).click();
  await agent.getByRole('button', { name: 'Order from chat' }).click();
  const form = agent.getByRole('complementary', { name: 'Order from chat' });
  await expect(form.getByLabel('Ship phone')).toHaveValue(NUSRAT);
  await form.getByRole('combobox', { name: 'Product' }).fill('SED-CHI');
  await agent.getByRole('option', { name: /SED-CHI/ }).click();
  await form.getByRole('textbox', { name: 'Qty' }).fill('2');
  await form.getByLabel('District').fill('Dhaka');
  await form.getByRole('button', { name: 'Create order' }).click();
  await expect(form.getByText('Order created')).toBeVisible();
  // Only the district is set: the thana of her usual address must not be kept.
  const order = platform.store.company(1).get(orders).all.at(-1);
  expect(order?.receiver.place).toEqual({ ...EMPTY_AREA, district: 'Dhaka' });
  await agent.getByRole('textbox', { name: 'Write a reply…' }).fill('Done, it leaves today.');
  await agent.keyboard.press('Enter');

  await expect(customer.getByRole('log')).toContainText('Done, it leaves today.');
  await customer.goto('/customer/');
  await customer.getByRole('link', { name: /INV-/ }).first().click();
  await expect(customer.getByRole('main')).toContainText('চিয়া সিডx2');
});
