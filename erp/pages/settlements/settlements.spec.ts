import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';
import { openBooks } from '../../../services/erp/books';
import { entries } from '../../../services/erp/entries';
import { partyName } from '../../../services/erp/parties';
import { tenants } from '../../../services/erp/tenants';

test('calculates, posts and reverses the monthly settlement of an owner', async ({
  page,
  platform,
  enterErp,
}) => {
  const books = openBooks(platform.store.get(tenants)[0]?.store as never, 1);
  const bought = books
    .get(entries)
    .find(({ on_behalf_party }) => partyName(books, on_behalf_party) === 'Rahima Akter');
  if (!bought) throw new Error('Nothing was bought for her');
  // Counts as a personal expense, not as a household one.
  bought.description = 'Shoes';
  const month = bought.entry_date.slice(0, 7);
  await enterErp('rahima@honey.example', '/settlements');
  await page.getByRole('button', { name: 'Settle now: Rahima Akter' }).click();
  await expect(page.getByRole('combobox', { name: 'Party' })).toHaveValue(/Rahima Akter/);
  await page.getByLabel('Month').fill(month);
  // The response gets lost, but the user doesn't have to click again.
  platform.store.get(faults).add({ path: '/erp/api/settlements/', method: 'POST', lost: true });
  await page.getByRole('button', { name: 'Calculate Draft' }).click();
  const run = page.getByRole('row').filter({ hasText: month });
  await expect(run).toContainText('Draft');

  await run.getByRole('button', { name: 'Post' }).click();
  const dialog = page.getByRole('dialog', { name: 'Post Settlement' });
  const salary = dialog.getByLabel('Salary (salary_amount)');
  const share = await salary.inputValue();
  expect(Number(share)).toBeGreaterThan(0);
  await salary.fill('');
  await dialog.getByRole('button', { name: 'Post' }).click();
  await expect(dialog.getByText('Salary amount is required')).toBeVisible();
  await salary.fill('1');
  await dialog.getByRole('button', { name: 'Post' }).click();
  await expect(dialog.getByText('The salary has to cover the owner share.').first()).toBeVisible();
  await salary.fill(share);
  await dialog.getByRole('button', { name: 'Post' }).click();
  await expect(run).toContainText('Posted');

  await run.getByRole('button', { name: 'Reverse' }).click();
  await page.getByRole('dialog').getByRole('button', { name: 'Reverse' }).click();
  await expect(run).toContainText('Reversed');
  await expect(run.getByRole('button')).toHaveCount(0);
  await page.getByLabel('Month').fill('2020-01');
  await expect(page.getByText('No run for the selected month (2020-01)')).toBeVisible();
});
