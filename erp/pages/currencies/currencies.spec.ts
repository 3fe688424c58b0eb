import { expect, test } from '../../../e2e/fixtures';

test('adds and corrects an exchange rate', async ({ page, enterErp }) => {
  await enterErp('rahima@honey.example', '/currencies');
  const pick = async (label: string, code: string) => {
    await page.getByRole('combobox', { name: label }).click();
    await page.getByRole('option', { name: new RegExp(`^${code}`) }).click();
  };
  await pick('Base currency', 'EUR');
  await pick('Quote currency', 'BDT');
  await page.getByLabel('Rate date').fill('2026-01-05');
  await page.getByRole('textbox', { name: 'Rate', exact: true }).fill('0.0');
  await page.getByRole('button', { name: 'Save rate' }).click();
  await expect(page.getByText('Enter a positive number (e.g. 110.50)')).toBeVisible();
  await page.getByRole('textbox', { name: 'Rate', exact: true }).fill(' 139.5 ');
  await page.getByRole('button', { name: 'Save rate' }).click();
  const row = page.getByRole('row', { name: /EUR \/ BDT/ });
  await expect(row).toContainText('139.5');
  await expect(page.getByRole('textbox', { name: 'Rate', exact: true })).toHaveValue('');

  await row.getByRole('button', { name: /^Edit/ }).click();
  await expect(page.getByRole('textbox', { name: 'Rate', exact: true })).toBeFocused();
  await page.keyboard.type('140.25');
  await page.keyboard.press('Enter');
  await expect(row).toContainText('140.25');
  await expect(row).toHaveCount(1);
  await expect(page.getByRole('combobox', { name: 'Base currency' })).toHaveValue('');

  await pick('Base currency', 'EUR');
  await pick('Quote currency', 'BDT');
  // Ctrl+Enter submits the date that was just typed. With an invalid date, the rate waits in a list.
  const day = page.getByLabel('Rate date');
  await page.getByRole('textbox', { name: 'Rate', exact: true }).fill('141');
  await day.fill('31/11/2026');
  await day.press('Control+Enter');
  const waiting = page.getByRole('listitem').filter({ hasText: 'There is no such day' });
  await waiting.getByRole('button', { name: 'Edit' }).click();
  await expect(day).toHaveValue('31/11/2026');
  await day.fill('06/01/2026');
  await day.press('Control+Enter');
  await expect(page.getByRole('row', { name: /EUR \/ BDT/ })).toContainText(['2026-01-06', '2026-01-05']);

  // "Edit" focuses the missing field, so that typing doesn't overwrite anything.
  await pick('Base currency', 'USD');
  await page.getByRole('textbox', { name: 'Rate', exact: true }).fill('122');
  await page.keyboard.press('Enter');
  await page.getByRole('listitem').filter({ hasText: '122' }).getByRole('button', { name: 'Edit' }).click();
  await expect(page.getByRole('combobox', { name: 'Quote currency' })).toBeFocused();
});
