import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

test.describe('on a phone', () => {
  test.use({ viewport: { width: 390, height: 844 } });

  test('notifies the owners of missing cash, and reconciles it with a second count', async ({
    page,
    platform,
    enterErp,
  }) => {
    await enterErp('rahima@honey.example', '/cash-integrity');
    const record = page.getByRole('button', { name: 'Record Count' });
    await expect(record).toBeInViewport();
    await record.click();
    await expect(page.getByText('Select a money account')).toBeVisible();
    await expect(page.getByText('Enter a valid amount')).toBeVisible();
    await page.getByRole('combobox', { name: 'Money Account' }).fill('1000');
    await page.getByRole('option', { name: /^1000 — / }).click();
    await page.getByLabel('Counted Amount').fill('12.');
    await page.getByLabel('Note').fill('গোনা হয়েছে দুবার');
    const notices = page.getByRole('region', { name: 'Reconciliation notifications' });
    await notices
      .getByText(/missing/)
      .first()
      .click();
    const before = await notices.getByRole('status').count();
    await record.click();
    const result = page.getByRole('alert').filter({ hasText: 'Alert created' });
    await expect(result).toBeInViewport({ ratio: 1 });
    await expect(result).toContainText(/Cash short.*Count12.*Book.*Difference−/s);
    await expect(notices.getByRole('status')).toHaveCount(before + 1);

    const text = (await result.getByText(/^Book/).locator('..').innerText()).replace(/[^\d.]/g, '');
    await page.getByLabel('Counted Amount').fill(text);
    platform.store.get(faults).add({ path: '/erp/api/cash-integrity/cash-counts', status: 500 });
    await record.click();
    await expect(page.getByRole('alert').filter({ hasText: /try again|went wrong|error/i })).toBeVisible();
    await expect(result).toBeHidden();
    await record.click();
    await expect(page.getByRole('alert', { name: 'Reconciled' })).toContainText('equals Count');
    await expect(notices.getByRole('status')).toHaveCount(before + 1);
    await page.reload();
    await expect(page.getByLabel('Note')).toHaveValue('গোনা হয়েছে দুবার');
  });
});

test('settles a loan from a money account', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/cash-integrity');
  const loans = page.getByRole('region', { name: 'Open Loans (Rule 8)' });
  await loans.getByRole('button', { name: /^Settle/ }).click();
  const dialog = page.getByRole('dialog', { name: 'Settle Loan' });
  const confirm = dialog.getByRole('button', { name: 'Confirm' });
  await expect(confirm).toBeDisabled();
  await dialog.getByRole('combobox', { name: 'Money Account' }).fill('1100');
  await page.getByRole('option', { name: /^1100 — / }).click();
  await confirm.click();
  await expect(page.getByText('Loan settled')).toBeVisible();
  await expect(loans.getByText('No open loans')).toBeVisible();
});

test('a user without permission for reports can still record a cash count', async ({ page, enterErp }) => {
  await enterErp('shirin@honey.example', '/cash-integrity');
  await expect(page.getByText('The report.view permission is required')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Record Count' })).toBeEnabled();
});
