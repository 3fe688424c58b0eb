import { addDays, today } from '../../../common/values/days';
import { expect, test } from '../../../e2e/fixtures';
import { faults } from '../../../services/core/faults';

const OWNER = 'rahima@honey.example';

test('creates a loan, posts its interest once a month, repays and closes it', async ({
  page,
  platform,
  enterErp,
}) => {
  await enterErp(OWNER, '/treasury');
  await page.getByRole('button', { name: 'New Loan' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Name').fill('Van loan');
  await dialog.getByRole('combobox', { name: 'Counterparty' }).fill('Shapla');
  await page.getByRole('option', { name: 'Shapla Bank' }).click();
  await dialog.getByLabel('Principal').fill('1000');
  await dialog.getByLabel('Annual Interest Rate').fill('.');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Enter a valid annual interest rate (%)')).toBeVisible();
  await dialog.getByLabel('Annual Interest Rate').fill('12.5');
  await dialog.getByLabel('Start Date').fill('2026-01-01');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(page.getByText('Loan created: Van loan')).toBeVisible();
  await expect(page.getByRole('row', { name: /Van loan.*12\.5%/ })).toBeVisible();

  await page.getByRole('link', { name: 'Van loan' }).click();
  await expect(page.getByRole('heading', { name: 'Van loan' })).toBeVisible();
  const accrue = async (count: number) => {
    await page.getByRole('button', { name: 'Run Interest Accrual' }).click();
    await dialog.getByRole('button', { name: 'Post' }).click();
    await expect(page.getByText(`Interest accrual: ${count} posted`)).toBeVisible();
  };
  await page.getByRole('button', { name: 'Run Interest Accrual' }).click();
  await expect(dialog.getByRole('button', { name: 'Post' })).toBeDisabled();
  await dialog.getByRole('combobox', { name: 'Period' }).click();
  await page.getByRole('option', { name: '[open]' }).first().click();
  // The interest is posted, but the response gets lost.
  platform.store.get(faults).add({ path: '/erp/api/tre/run-accrual/', lost: true });
  await dialog.getByRole('button', { name: 'Post' }).click();
  await expect(page.getByText('All that was due is posted.')).toBeVisible();
  await expect(dialog).toBeHidden();
  await accrue(0);
  await expect(dialog).toBeHidden();
  await expect(page.getByRole('row', { name: /10\.42/ })).toHaveCount(1);

  await page.locator('#root').getByRole('button', { name: 'Close', exact: true }).click();
  await dialog.getByRole('button', { name: 'Close', exact: true }).last().click();
  await expect(dialog.getByRole('alert').filter({ hasText: 'outstanding' })).toBeVisible();
  await dialog.getByRole('button', { name: 'Cancel' }).click();

  await page.getByRole('button', { name: 'Repay' }).click();
  await dialog.getByLabel('Amount').fill('0');
  await page.keyboard.press('Control+Enter');
  await expect(dialog.getByText('Amount is required')).toBeVisible();
  // Typing now replaces the rejected amount.
  await page.keyboard.type('12,5');
  await page.keyboard.press('Enter');
  await expect(dialog.getByLabel('Amount')).toHaveAccessibleDescription(
    /^Amount is required\s+Write it like/,
  );
  await page.keyboard.type('1000');
  await dialog.getByRole('combobox', { name: 'Account' }).click();
  await page.getByRole('option', { name: '1100' }).click();
  await dialog.getByRole('button', { name: 'Post' }).click();
  await expect(page.getByText('Repayment posted')).toBeVisible();
  await page.locator('#root').getByRole('button', { name: 'Close', exact: true }).click();
  await dialog.getByRole('button', { name: 'Close', exact: true }).last().click();
  await expect(page.getByText('Loan closed')).toBeVisible();
  await expect(page.getByRole('button', { name: 'Repay' })).toBeDisabled();
});

test('disables loan management after the first 403', async ({ page, enterErp }) => {
  await enterErp('shirin@honey.example', '/treasury');
  await page.getByRole('button', { name: 'Run Interest Accrual' }).click();
  await page.getByRole('combobox', { name: 'Fiscal period' }).click();
  await page.getByRole('option').first().click();
  await page.getByRole('dialog').getByRole('button', { name: 'Post' }).click();
  await expect(page.getByRole('dialog').getByRole('alert')).toBeVisible();
  await page.getByRole('dialog').getByRole('button', { name: 'Cancel' }).click();
  await expect(page.getByRole('button', { name: 'New Loan' })).toBeHidden();
  await expect(page.getByRole('button', { name: 'Run Interest Accrual' })).toBeDisabled();
});

test('opens, draws and repays a line of credit, and posts its interest once a day', async ({
  page,
  enterErp,
}) => {
  await enterErp(OWNER, '/line-of-credit');
  await page.getByRole('button', { name: 'New LOC' }).click();
  const dialog = page.getByRole('dialog');
  await dialog.getByLabel('Name').fill('Shop credit');
  await dialog.getByLabel('Credit limit').fill('5000');
  await dialog.getByLabel('Annual rate').fill('0.07');
  await expect(dialog.getByText('= 7%')).toBeVisible();
  const pick = async (field: string, text: string) => {
    await dialog.getByRole('combobox', { name: field }).click();
    await page.getByRole('option', { name: text }).first().click();
  };
  await pick('Currency', 'BDT');
  await pick('Cash account', '1100');
  await dialog.getByRole('button', { name: 'Create' }).click();
  await expect(dialog.getByText('Select a liability account')).toBeVisible();
  await pick('LOC liability account', '2250');
  await pick('Interest expense account', '5810');
  await dialog.getByRole('button', { name: 'Create' }).click();
  const row = page.getByRole('row', { name: /Shop credit/ });
  await row.getByRole('button', { name: 'Activate' }).click();
  await row.getByRole('button', { name: 'View' }).click();
  await expect(dialog.getByText('7%')).toBeVisible();

  const move = async (button: string, day: string, amount?: string) => {
    await dialog.getByRole('button', { name: button }).click();
    const form = page.getByRole('dialog').last();
    if (amount) await form.getByLabel('Amount').fill(amount);
    await form.getByLabel('Date').fill(day);
    await form.getByRole('button', { name: 'Run', exact: true }).click();
    await expect(page.getByRole('dialog')).toHaveCount(1);
  };
  // Escape only closes the upper dialog.
  await dialog.getByRole('button', { name: 'Draw' }).press('Enter');
  await expect(page.getByRole('dialog')).toHaveCount(2);
  await expect(page.getByRole('dialog').last().locator(':focus')).toBeVisible();
  await page.keyboard.press('Escape');
  await expect(page.getByRole('dialog')).toHaveCount(1);
  await move('Draw', addDays(today(), -10), '3650');
  await move('Run interest', today());
  await move('Run interest', today());
  await expect(dialog.getByRole('row', { name: /Interest.*7\.0000/ })).toHaveCount(1);
  await move('Repay', today(), '3657');
  await dialog.getByRole('button', { name: 'Close', exact: true }).last().click();
  await expect(page.getByText('Line of credit closed')).toBeVisible();
});
