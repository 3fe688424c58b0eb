import { expect, test } from '../../../e2e/fixtures';
import { sendMessage, type Ticket, tickets } from '../../../services/erp/support';

test('a customer sends a message, and sees the reply without a reload', async ({
  page,
  enterErp,
  platform,
}) => {
  const [question] = platform.store.get(tickets)[0]?.messages ?? [];
  Object.assign(question ?? {}, { created_at: '2025-03-01T09:05:00Z' });
  await enterErp('rahima@honey.example');
  await page.getByRole('button', { name: 'Live chat' }).click();
  const thread = page.getByRole('log');
  await expect(thread.getByRole('time').first()).toHaveText('01/03/2025, 15:05');
  await expect(thread).toContainText('Drafts are not in the books yet');
  await page.getByRole('textbox', { name: 'Type a message' }).fill('Thank you');
  await page.keyboard.press('Enter');
  await expect(thread).toContainText('Thank you');
  sendMessage(platform.store, platform.store.get(tickets)[0] as Ticket, 'Anything else?', false);
  await expect(thread).toContainText('Anything else?', { timeout: 5000 });
});

test('a signed-out user keeps their conversation after a reload', async ({ page }) => {
  await page.goto('/erp/auth');
  await page.getByRole('button', { name: 'Live chat' }).click();
  await page.getByRole('dialog').getByRole('textbox', { name: 'Email' }).fill('lost@honey.example');
  await page.getByRole('button', { name: 'Continue' }).click();
  await page.getByRole('textbox', { name: 'Type a message' }).fill('I cannot sign in');
  await page.getByRole('button', { name: 'Start chat' }).click();
  await expect(page.getByRole('log')).toContainText('I cannot sign in');
  await page.reload();
  await page.getByRole('button', { name: 'Live chat' }).click();
  await expect(page.getByRole('log')).toContainText('I cannot sign in');
});

test('a conversation closed by the staff accepts no more messages', async ({ page, enterErp }) => {
  await enterErp('founder@brimvale.example');
  await page.getByRole('button', { name: 'Live chat' }).click();
  await page.getByRole('tab', { name: 'Inbox' }).click();
  await page.getByRole('button', { name: /draft entries/ }).click();
  await page.getByRole('combobox', { name: 'Status' }).click();
  await page.getByRole('option', { name: 'Closed' }).click();
  await expect(page.getByRole('textbox', { name: 'Type a message' })).toBeHidden();
});

test('a new ticket opens under "My tickets" and stays listed there', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example');
  await page.getByRole('button', { name: 'Live chat' }).click();
  await page.getByRole('tab', { name: 'Tickets', exact: true }).click();
  await page.getByLabel('Subject').fill('The VAT return');
  await page.getByLabel('Description').fill('Which form does it need?');
  await page.getByRole('button', { name: 'Open ticket' }).click();
  await expect(page.getByRole('tab', { name: 'My tickets' })).toHaveAttribute('aria-selected', 'true');
  await page.getByRole('button', { name: 'Back' }).click();
  await expect(page.getByRole('button', { name: /The VAT return/ })).toBeVisible();
});
