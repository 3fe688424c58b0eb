import { enterPortal, TANVIR } from './consumer';
import { expect, test } from './fixtures';

test('a customer asks and an agent answers with an order, each in a browser of their own', async ({
  page: agent,
  browser,
  platform,
  enterCrm,
}) => {
  await enterCrm('arif@honey.example', '/messages/inbox');
  const customer = await (await browser.newContext({ baseURL: platform.origin })).newPage();
  await enterPortal(customer, platform, TANVIR, '/threads');
  await customer.getByRole('link', { name: /Sundarban Honey House/ }).click();
  const message = customer.getByRole('textbox', { name: 'Message' });
  await message.fill('Two packs of chia seeds, please.');
  await customer.getByRole('button', { name: 'Send' }).click();

  await agent.getByRole('link', { name: /Two packs of chia seeds/ }).click();
  await agent.getByRole('button', { name: 'Order from chat' }).click();
  const form = agent.getByRole('complementary', { name: 'Order from chat' });
  await expect(form.getByLabel('Ship phone')).toHaveValue(TANVIR);
  await form.getByRole('combobox', { name: 'Product' }).fill('chia');
  await agent.getByRole('option', { name: /chia/i }).first().click();
  await form.getByRole('textbox', { name: 'Qty' }).fill('2');
  await form.getByRole('button', { name: 'Create order' }).click();
  await expect(form.getByText('Order created')).toBeVisible();
  await agent.getByRole('textbox', { name: 'Write a reply…' }).fill('Done, it leaves today.');
  await agent.keyboard.press('Enter');

  await expect(customer.getByRole('log')).toContainText('Done, it leaves today.');
  await customer.goto('/customer/');
  await customer.getByRole('link', { name: /INV-/ }).first().click();
  await expect(customer.getByRole('main')).toContainText(/chia/i);
  await customer.context().close();
});
