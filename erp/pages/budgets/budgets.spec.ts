import { addMonths, monthStart, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test('imports a monthly budget from a CSV file without its invalid rows', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp('rahima@honey.example', '/budgets');
  await page.getByRole('combobox', { name: 'Fiscal period' }).click();
  // Uses the previous month, as the current one may have just begun and have no expenses.
  await page.getByRole('option', { name: monthStart(addMonths(today(), -1)) }).click();
  const courier = page.getByRole('row', { name: /Courier Charges/ });
  const budget = courier.getByRole('cell', { name: '10', exact: true });
  await expect(courier).toBeVisible();
  await expect(budget).toBeHidden();

  await page.getByRole('button', { name: 'Import' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.locator('input[type=file]').setInputFiles({
    name: 'budget.csv',
    mimeType: 'text/csv',
    buffer: Buffer.from('category,amount\nCourier Charges,10\nNo such thing,5\n'),
  });
  await dialog.getByRole('button', { name: 'Preview' }).click();
  await expect(dialog.getByText(/Row \d+ \(category\)/)).toBeVisible();
  platform.store.get(faults).add({ path: '/erp/api/bud/import/commit', lost: true });
  await dialog.getByRole('button', { name: 'Commit 1 row' }).click();
  await expect(dialog.getByText(/^Imported at your first press/)).toBeVisible();
  await dialog.getByRole('button', { name: 'Close', exact: true }).last().click();
  await expect(budget).toBeVisible();
  await expect(courier.getByText('Over budget')).toBeVisible();
});
