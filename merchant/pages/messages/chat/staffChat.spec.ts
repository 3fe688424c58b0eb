import { expect, test } from '../../../../e2e/fixtures';
import { faults } from '../../../../services/core/faults';

test('a staff message is sent once after a lost response, and a chat can be resolved', async ({
  page,
  platform,
  enterCrm,
}) => {
  await enterCrm('rahima@honey.example', '/messages/chat');
  await page.getByRole('link', { name: /All nine called/ }).click();
  const field = page.getByRole('textbox', { name: 'Write a message…' });
  await field.fill('Thank you!');
  platform.store
    .get(faults)
    .add({ path: '/crm/api/v1/chat/threads/1/messages/', method: 'POST', lost: true });
  await field.press('Enter');
  await expect(field).toHaveValue('');
  await expect(page.getByRole('log').getByText('Thank you!')).toHaveCount(1);

  await page.getByRole('button', { name: 'Resolve' }).click();
  await expect(page.getByRole('button', { name: 'Reopen' })).toBeVisible();
  // The chat is no longer in the list of open ones, but its URL still works.
  await page.reload();
  await expect(page.getByRole('heading', { name: 'Arif Hossain' })).toBeVisible();
  await page.getByRole('link', { name: 'Back to list' }).click();
  await expect(page.getByRole('link', { name: /Thank you!/ })).toHaveCount(0);
  await page.getByText('Resolved').click();
  await expect(page.getByRole('link', { name: /Thank you!/ })).toBeVisible();

  // The last used tab is opened by default.
  await page.goto('/crm/messages');
  await expect(page).toHaveURL(/\/messages\/chat$/);
});
