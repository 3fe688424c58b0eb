import { expect, test } from '../../../../../e2e/fixtures';
import { faults } from '../../../../../services/core/faults';

test('ignores input while a payment run is being sent', async ({ page, platform, enterErp }) => {
  await enterErp('rahima@honey.example', '/ap?tab=payments');
  const bills = page.getByRole('checkbox', { name: /^BILL-/ });
  const memo = page.getByLabel('Memo');
  await bills.first().check();
  await memo.fill('Cartons');
  platform.store.get(faults).add({ path: '/erp/api/pay/runs', method: 'POST', delay: 1500 });
  await memo.press('Control+Enter');
  await expect(page.getByRole('button', { name: 'Create and Post Payment Run' })).toBeDisabled();
  await bills.nth(1).press('Space');
  await page.keyboard.type('Tape');
  await page.keyboard.press('Control+Enter');
  await expect(page.getByText(/Payment run #\d+ posted/)).toBeVisible();
  await expect(memo).toHaveValue('');
  await expect(page.getByText(/^Bills ticked/)).toBeHidden();
});
