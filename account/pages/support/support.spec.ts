import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { outbox } from '../../../services/core/outbox';

test('a support message includes the page that it was sent from', async ({ page, platform }) => {
  const waiting = platform.store.get(faults);
  waiting.add({ path: '/api/public/support-config', status: 500 });
  await page.goto('/support?from=crm&tenant=42&path=/orders');
  await page.getByRole('button', { name: 'Retry' }).click();
  await expect(page.getByRole('link', { name: '09600 000 000' })).toHaveAttribute(
    'href',
    'tel:+8809600000000',
  );

  await page.getByLabel('Name').fill('Rahima');
  await page.getByLabel('Email').fill('rahima@honey.example');
  await page.getByLabel('Message').fill('The board is empty.');
  waiting.add({ path: '/api/public/contact', status: 429, body: { detail: 'Try again in a minute.' } });
  await page.getByRole('button', { name: 'Send message' }).click();
  await expect(page.getByRole('alert')).toHaveText('Try again in a minute.');
  await expect(page.getByLabel('Message')).toHaveValue('The board is empty.');
  // The button still has the focus.
  await page.keyboard.press('Enter');
  await expect(page.getByText('Message received.')).toBeVisible();
  expect(platform.store.get(outbox).last('support@brimvale.example')?.text).toContain(
    '[from=crm · tenant=42 · path=/orders]\n\nThe board is empty.',
  );
});
